// The game's downloaded resources: which version is installed, which files it has, and the way to the next
// one.
#pragma once

#include <unordered_set>

#include "game/app/base/flow/worker.h"
#include "game/app/base/io/http.h"
#include "game/app/base/singleton.h"
#include "game/net/resource_download.h"

class CResourceManager : public TSingleton<CResourceManager> {
public:
    using ErrorCallback = ResourceDownload::ErrorCallback;

    static CResourceManager* create();
    CResourceManager();
    ~CResourceManager();

    // Installs what is missing up to the version and then calls `onDone`. An interrupted download goes on
    // with the first version that is not complete. False, and no call, when there is nothing to do.
    bool DownLoad(unsigned target, std::function<void()> onDone);
    // Every frame.
    void Update();
    tProgressRate ProgressRate() const;
    // Both count for the next download. Without a function for errors it tries again until it succeeds.
    void RegistDownLoadError(ErrorCallback onError) { onError_ = std::move(onError); }
    void SetExcludeExps(const std::vector<const char*>& texts) {
        excluded_.assign(texts.begin(), texts.end());
    }

    // Reads the list of the installed files. False when there is none.
    bool InitializeFileList();
    void TerminateFileList();
    bool IsExistFileList(const char* name) const;
    // Deletes the stored list.
    void Unlink();

    // Where the server has moved to, else the address of this build. An open one of another machine counts as
    // its secure one.
    static std::string BaseURL();
    static void SetRedirectURL(const char* url);

private:
    void End();

    RefPtr<CAppResourceServer> server_;
    std::shared_ptr<ResourceDownload> download_;
    CAppThread worker_;
    std::function<void()> onDone_;
    ErrorCallback onError_;
    std::vector<std::string> excluded_;
    std::unordered_set<std::string> files_;
};
