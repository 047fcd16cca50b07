/*
 * Installs one version after another: the file list goes to the storage, then each pack is
 * fetched, written to a temporary archive and unpacked. Run works beside the frames and blocks in
 * OnMainThread for transfers, error reports and the notice of a finished version. Failed steps are
 * repeated after a pause until they succeed or Stop is called. mutex_ guards the progress and the
 * two flags stopped_ and running_, and changed_ wakes whoever waits for a change. A shared_ptr
 * must own the object, since posted work keeps it alive that way.
 */
#include "game/net/resource_download.h"

#include <chrono>

#include "engine/base/side_work.h"
#include "engine/scene/engine.h"
#include "game/app/base/io/files.h"
#include "game/app/base/io/http.h"
#include "game/app/base/io/zip.h"
#include "game/app/base/text/text.h"
#include "game/app/base/text/text_format.h"

namespace {

constexpr int kLocalError = -100000;
constexpr std::chrono::seconds kPause{1};
constexpr unsigned kFirstVersion = 20;  // it holds everything that the versions before it brought

std::vector<std::string> SplitLines(const std::string& text) {
    std::vector<std::string> lines;
    for (size_t begin = 0; begin < text.size();) {
        size_t end = std::min(text.find_first_of("\r\n", begin), text.size());
        // Drops empty pieces, such as the one inside "\r\n"; "a\r\nb" gives a and b.
        if (end > begin) lines.push_back(text.substr(begin, end - begin));
        begin = end + 1;
    }
    return lines;
}

bool Write(const std::string& name, const std::string& data) {
    return CAppTool::WriteStrage(name, data.data(), data.size());
}

}  // namespace

float tProgressRate::NowRate() const {
    float inTransfer = fileCount > 0 ? CAppHttp::ProgressOfFile() : 0;
    // With 4 packs, one done and the next half transferred, this is 0.25 + 0.25 * 0.5 = 0.375.
    return std::clamp(rate + step * inTransfer, 0.0f, 1.0f);
}

void tProgressRate::UpdateRate() {
    step = fileCount > 0 ? 1.0f / fileCount : 0;
    rate = std::min(step * filesDone, 1.0f);
    // Otherwise the transfer of a pack that filesDone now counts would be added a second time.
    CAppHttp::ResetProgressOfFile();
}

void ResourceDownload::Run() {
    // With 0 saved this starts at 20, with 25 saved at 26.
    const unsigned first = std::max(saved + 1, kFirstVersion);
    {
        std::lock_guard lock(mutex_);
        // A Stop that came first is obeyed here, and running_ stays false.
        if (stopped_) return;
        running_ = true;
        progress_.start = progress_.current = first;
        // With 30 saved and 30 wanted, first is 31; the target is raised to it, so that it never
        // lies below the start.
        progress_.target = std::max(first, target);
    }
    for (unsigned version = first; version <= target; ++version)
        if (!Install(version)) break;
    std::lock_guard lock(mutex_);
    running_ = false;
    changed_.notify_all();
}

void ResourceDownload::Stop() {
    std::unique_lock lock(mutex_);
    stopped_ = true;
    changed_.notify_all();
    // Does not return before Run has left its loop. The waits in Pause and OnMainThread look at
    // stopped_ too, so this also ends them.
    changed_.wait(lock, [this] { return !running_; });
}

tProgressRate ResourceDownload::Progress() const {
    std::lock_guard lock(mutex_);
    return progress_;
}

void ResourceDownload::SetProgress(int version, unsigned filesDone, unsigned fileCount) {
    std::lock_guard lock(mutex_);
    progress_.current = version;
    progress_.filesDone = filesDone;
    progress_.fileCount = fileCount;
    progress_.UpdateRate();
}

bool ResourceDownload::Install(unsigned version) {
    folder_ = FormatText("%05d/", version);
    SetProgress(version, 0, 0);
    std::string fileList = FormatText("filelist%d.xtb", version);
    if (!Insist(fileList, [&] { return Write(fileList, Fetch(fileList)); })) return false;

    // Empty for a version without packs, but also after a stop; in that case OnMainThread below
    // answers false and the version is not reported as installed.
    std::vector<std::string> packs = SplitLines(Fetch(FormatText("%05d.txt", version)));
    for (unsigned i = 0; i < packs.size(); ++i) {
        SetProgress(version, i, packs.size());
        // A pack that cannot be unpacked may have been damaged on its way, so it is fetched again.
        const std::string archive = "_tmp_/a.zip";
        if (!Insist(packs[i], [&] { return Write(archive, Fetch(packs[i])) && Unpack(archive); }))
            return false;
    }
    return OnMainThread([this, version](const Done& done) {
        onInstalled(version);
        done();
    });
}

bool ResourceDownload::Unpack(const std::string& archive) const {
    std::string storage = CAppTool::StragePath();
    return CAppZip::UnzipFileToDir(storage + archive, storage, [this](const std::string& name) {
        // All resources are enciphered copies, one beside the other. The account and other files of the
        // device lie in the same folder, and no pack is to replace them or to get in their way.
        if (!name.ends_with(".e") || name.find('/') != name.npos) return false;
        auto isPartOfName = [&](const std::string& text) { return name.find(text) != name.npos; };
        return std::none_of(excluded.begin(), excluded.end(), isPartOfName);
    });
}

std::string ResourceDownload::Fetch(const std::string& name) {
    struct Answer {
        int code = 0;
        std::string body;
    };
    // Files are asked for by the MD5 of their name, in the version's folder, which Install has to
    // set first.
    std::string path = folder_ + CAppTool::md5string(name);
    for (;;) {
        // Shared with the callback and new for each attempt, so an answer that arrives after a
        // stop still has somewhere to go.
        auto answer = std::make_shared<Answer>();
        bool answered = OnMainThread([path, answer](const Done& done) {
            CAppResourceServer::Instance()->Get(path, [=](const char* data, size_t size, int code, auto) {
                *answer = {code, std::string(data ? data : "", size)};
                done();
            });
        });
        if (!answered) return "";
        if (answer->code == 200) return std::move(answer->body);
        ReportError(answer->code, path);
        if (!Pause()) return "";
    }
}

bool ResourceDownload::Insist(const std::string& file, const std::function<bool()>& step) {
    while (!step()) {
        ReportError(kLocalError, file);
        if (!Pause()) return false;
    }
    return true;
}

bool ResourceDownload::Pause() {
    std::unique_lock lock(mutex_);
    // A quiet second leaves stopped_ false, and the caller may try again; a stop ends the wait
    // early and gives false.
    return !changed_.wait_for(lock, kPause, [this] { return stopped_; });
}

void ResourceDownload::ReportError(int code, const std::string& file) {
    // Waits until the listener calls close, so the next attempt does not begin before that.
    if (onError) OnMainThread([=, this](const Done& close) { onError(code, file.c_str(), close); });
}

bool ResourceDownload::OnMainThread(std::function<void(const Done& done)> function) {
    // Shared because `done` may be called after a stop has already let this method return.
    auto isDone = std::make_shared<bool>(false);
    auto self = shared_from_this();  // keeps what the function uses
    Done done = [self, isDone] {
        std::lock_guard lock(self->mutex_);
        // Only the first call counts. After a stop the waiting side takes its turn back itself, so
        // side_work::begin runs once on either way.
        if (self->stopped_ || std::exchange(*isDone, true)) return;
        side_work::begin();
        self->changed_.notify_all();
    };
    Engine::get().post([self, function = std::move(function), done] {
        {
            // The lock is released before the function runs, because `done` takes the same mutex
            // and may be called from inside it.
            std::lock_guard lock(self->mutex_);
            if (self->stopped_) return;
        }
        function(done);
    });
    side_work::end();  // it is the frames' turn until `done`
    std::unique_lock lock(mutex_);
    changed_.wait(lock, [&] { return *isDone || stopped_; });
    if (!*isDone) side_work::begin();
    return *isDone;
}
