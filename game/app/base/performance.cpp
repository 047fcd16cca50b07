/*
 * Adds up the time that numbered sections take within a frame and keeps the last, shortest and
 * longest sum of each. Start and End read the one shared gTimer; Progress closes the frame by
 * setting that timer back and rolling the sums into the records. Start, End and GetTimer reach a
 * section through Find, whose null for an unknown number or before Initialize turns them into
 * no-ops.
 */
#include "game/app/base/performance.h"

#include <chrono>

namespace nsPFW {
namespace {

double now() {
    return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count();
}

}  // namespace

CPerformanceCounter gTimer;

void CPerformanceCounter::Reset() { start_ = now(); }
double CPerformanceCounter::Present() const { return now() - start_; }

// --- One section ---

void CPerf::CObj::Start(const char* section) {
    // The sum of a closed frame stays readable through GetTimer until the section begins again;
    // only that first Start clears it.
    if (!startedInFrame) {
        count = 0;
        accumulated = 0;
    }
    startedInFrame = running = true;
    name = section;
    ++count;
    start = GetMSec();
}

void CPerf::CObj::End() {
    if (!running) return;
    accumulated += GetMSec() - start;
    running = false;
}

void CPerf::CObj::Progress() {
    peaked = false;
    // A section still running at the end of the frame is left out. Its later End does nothing,
    // since `running` is cleared below; its start time belongs to the timer before the reset.
    if (startedInFrame && !running) {
        last = accumulated;
        minimum = std::min(minimum, last);
        if (last > maximum) {
            maximum = last;
            countAtMaximum = count;
            peaked = true;
        }
    }
    startedInFrame = running = false;
}

// --- All of them ---

void CPerf::Initialize(int sections) {
    // Must come first: the constructor of TSingleton overwrites mpInstance, and the old object
    // could no longer be deleted.
    Terminate();
    (new CPerf)->sections_.resize(sections);
    gTimer.Reset();
}

void CPerf::Terminate() { delete mpInstance; }
bool CPerf::IsExist() { return mpInstance && !mpInstance->sections_.empty(); }

void CPerf::Clear() {
    if (IsExist()) mpInstance->sections_.assign(mpInstance->sections_.size(), {});
}

CPerf::CObj* CPerf::Find(int section) {
    bool known = IsExist() && section >= 0 && section < static_cast<int>(mpInstance->sections_.size());
    return known ? &mpInstance->sections_[section] : nullptr;
}

const CPerf::CObj* CPerf::Get(int section) { return Find(section); }

void CPerf::Start(int section, const char* name) {
    if (CObj* found = Find(section)) found->Start(name);
}

void CPerf::End(int section) {
    if (CObj* found = Find(section)) found->End();
}

void CPerf::Progress(int first, int second) {
    if (!IsExist()) return;
    ResetTimer();
    for (CObj& section : mpInstance->sections_) section.Progress();
    const int triggers[] = {first, second};
    for (int i = 0; i < 2; ++i) {
        CObj* trigger = Find(triggers[i]);
        if (!trigger || !trigger->peaked) continue;
        // Runs after every section has closed, so that each `last` is settled. A section that sat
        // this frame out hands over its older figure.
        for (CObj& section : mpInstance->sections_) {
            section.snapshots[i] = section.last;
            section.countSnapshots[i] = section.count;
        }
    }
}

void CPerf::ResetTimer() {
    if (IsExist()) gTimer.Reset();
}

float CPerf::GetMSec() { return IsExist() ? static_cast<float>(gTimer.Present() * 1000) : 0; }

float CPerf::GetTimer(int section) {
    const CObj* found = Get(section);
    return found ? found->accumulated : 0;
}

}  // namespace nsPFW
