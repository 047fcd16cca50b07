// Measures how long named sections of each frame take. Nobody does in the finished game: without Initialize
// every call does nothing and answers 0.
//
//     nsPFW::CPerf::Start(kDrawing, "drawing");
//     ...
//     nsPFW::CPerf::End(kDrawing);
//     nsPFW::CPerf::Progress(kDrawing, -1);  // at the end of the frame
#pragma once

#include <vector>

#include "game/app/base/singleton.h"

namespace nsPFW {

// A stopwatch.
class CPerformanceCounter {
public:
    CPerformanceCounter() { Reset(); }
    void Reset();
    double Present() const;  // seconds

private:
    double start_ = 0;
};

extern CPerformanceCounter gTimer;

class CPerf : public TSingleton<CPerf> {
public:
    // One section. Times are in milliseconds.
    struct CObj {
        const char* name = "";
        float start = 0;
        float accumulated = 0;  // in the current frame
        float last = 0;         // in the last frame that began and ended it
        float minimum = 10000, maximum = 0;
        int count = 0;  // how often it began in the current frame
        int countAtMaximum = 0;
        float snapshots[2] = {};
        int countSnapshots[2] = {};
        bool startedInFrame = false, running = false, peaked = false;

        void Start(const char* section);
        void End();
        void Progress();
    };

    static void Initialize(int sections);
    static void Terminate();
    static bool IsExist();
    static void Clear();

    static void Start(int section, const char* name);
    static void End(int section);
    // Closes the frame. When the first or second section has taken longer than ever before, all sections keep
    // what they took in this frame as their first or second snapshot; -1 keeps none.
    static void Progress(int first, int second);

    static void ResetTimer();
    static float GetMSec();
    static float GetTimer(int section);
    // Null without such a section.
    static const CObj* Get(int section);

private:
    static CObj* Find(int section);
    std::vector<CObj> sections_;
};

}  // namespace nsPFW
