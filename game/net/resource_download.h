// The way from one version of the game's resources to a later one. Run works on a thread of its own;
// everything that belongs to the main thread it hands over and waits for.
//
// Each version is a folder on the resource server with the list of the game's files, a list of packs and the
// packs. Files are asked for under the MD5 of their names.
#pragma once

#include <condition_variable>
#include <functional>
#include <memory>
#include <mutex>
#include <string>
#include <vector>

struct tProgressRate {
    int start = 0, target = 0, current = 0;  // versions: the first and last to come, the one on the way
    unsigned filesDone = 0, fileCount = 0;   // packs of the version on the way
    float rate = 0, step = 0;                // the share that is done, and what one pack adds

    // Share of the version on the way, the file in transfer included: 0 to 1.
    float NowRate() const;
    int NumVar() const { return target - start + 1; }
    int NowVar() const { return current - start + 1; }
    void UpdateRate();
};

class ResourceDownload : public std::enable_shared_from_this<ResourceDownload> {
public:
    // Gets the code of the transfer, or -100000 for a file that can't be written or unpacked. The download
    // waits until `close` is called.
    using ErrorCallback = std::function<void(int code, const char* file, const std::function<void()>& close)>;

    unsigned saved = 0, target = 0;             // versions
    std::vector<std::string> excluded;          // files whose names contain one of these stay in their packs
    ErrorCallback onError;                      // on the main thread; without one, failures are silent
    std::function<void(unsigned)> onInstalled;  // likewise, after each version

    void Run();
    // From the main thread; returns when Run has.
    void Stop();
    tProgressRate Progress() const;

private:
    bool Install(unsigned version);
    bool Unpack(const std::string& archive) const;
    // Asks until there is an answer, with a pause after each failure. Nothing once the download is stopped.
    std::string Fetch(const std::string& name);
    // Repeats the step until it succeeds, with a pause after each failure. False once the download is
    // stopped.
    bool Insist(const std::string& file, const std::function<bool()>& step);
    bool Pause();  // false once the download is stopped
    void ReportError(int code, const std::string& file);
    void SetProgress(int version, unsigned filesDone, unsigned fileCount);

    // Waits until `done` is called, by the function or later. False once the download is stopped. The
    // function may outlive the caller and holds no references.
    using Done = std::function<void()>;
    bool OnMainThread(std::function<void(const Done& done)> function);

    std::string folder_;  // of the version on the way

    mutable std::mutex mutex_;  // guards what follows
    std::condition_variable changed_;
    tProgressRate progress_;
    bool running_ = false, stopped_ = false;
};
