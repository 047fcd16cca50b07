/*
 * Starts downloads of resource versions on a worker, records each finished version in the save
 * data and keeps the names of the installed files for lookups. DownLoad fills in a
 * ResourceDownload and gives its Run to the worker. Update has to be called every frame to drive
 * that worker, and End reads the file list anew before it reports to the caller.
 */
#include "game/net/resource_manager.h"

#include "engine/platform/files.h"
#include "game/app/base/io/files.h"
#include "game/app/base/io/http.h"
#include "game/app/base/settings.h"
#include "game/app/base/text/text.h"
#include "game/data/device/save_data.h"
#include "game/data/master/record_image.h"
#include "game/net/url_manager.h"

namespace {

std::string redirected;  // for the rest of the run

// Scripts are among the resources, so nobody on the way may change them. Only this machine and, by a setting,
// one's own network may do without.
std::string Secured(const std::string& url) {
    const size_t scheme = url.find("://"), begin = scheme == url.npos ? 0 : scheme + 3;
    std::string host = url.substr(begin, url.find_first_of("/?#", begin) - begin);
    if (host.find('@') == host.npos) host = host.substr(0, host.find(':'));
    const bool isHere = host == "127.0.0.1" || host == "localhost";
    const bool isSecure = CAppTool::ToLower(url).starts_with("https://");
    if (isSecure || isHere || settings::get("PLAIN_HTTP", "0") != "0") return url;
    return "https://" + url.substr(begin);
}

std::string FileListName() {
    return "filelist" + std::to_string(tSaveData::Instance().GetResourceVersion()) + ".xtb";
}

}  // namespace

CResourceManager* CResourceManager::create() {
    // It goes before the transfers and files that its worker uses.
    CAppHttp::ResetProgressOfFile();
    FileUtils::get();
    static std::unique_ptr<CResourceManager> manager;
    // A second call builds the new manager first and then destroys the old one, which stops its
    // download. Pointers from the earlier call are dead after that.
    manager = std::make_unique<CResourceManager>();
    return manager.get();
}

CResourceManager::CResourceManager() : server_(CAppResourceServer::create(BaseURL())) {}

CResourceManager::~CResourceManager() {
    if (download_) download_->Stop();
}

bool CResourceManager::DownLoad(unsigned target, std::function<void()> onDone) {
    unsigned saved = tSaveData::Instance().GetResourceVersion();
    if (saved >= target) return false;
    onDone_ = std::move(onDone);
    download_ = std::make_shared<ResourceDownload>();
    download_->saved = saved;
    download_->target = target;
    download_->excluded = excluded_;
    download_->onError = onError_;
    // Written after each version and not once at the end, because the next DownLoad takes this
    // number as its starting point.
    download_->onInstalled = [](unsigned version) {
        tSaveData::Instance().SetResourceVersion(version);
        CSaveData::mpInstance->Write(true);
    };
    // The first function shares ownership, so the download lives until Run returns. The second
    // holds a bare `this`.
    return worker_.Initialize([download = download_] { download->Run(); }, [this] { End(); });
}

void CResourceManager::Update() { worker_.Update(); }

void CResourceManager::End() {
    // Comes before the callback, which can then already ask for the new files.
    InitializeFileList();
    callOnce(onDone_);  // it may start the next download
}

tProgressRate CResourceManager::ProgressRate() const {
    return download_ ? download_->Progress() : tProgressRate();
}

bool CResourceManager::InitializeFileList() {
    // Cleared first, so a failed read leaves no names of an earlier version behind.
    TerminateFileList();
    uint32_t size = 0;
    CAppTool::Data data;
    if (tSaveData::Instance().GetResourceVersion() != 0) data = CAppTool::pReadStrage(FileListName(), &size);
    if (!data) return false;
    RParserImage image;
    image.Init(data.get(), size);

    // The records lie one after the other and begin with the address of a name in the data.
    const char* begin = reinterpret_cast<char*>(data.get());
    unsigned recordSize = 0;
    auto record = static_cast<const char*>(image.GetStruct("tFL", 0, &recordSize));
    unsigned count = recordSize >= sizeof(uintptr_t) ? image.NumStruct("tFL") : 0;
    for (; count > 0 && record + recordSize <= begin + size; --count, record += recordSize) {
        uintptr_t name;
        memcpy(&name, record, sizeof name);
        // An address before the data wraps around to a huge offset, so the one comparison with
        // `size` rejects both sides. strnlen stops at the end of the data if a name has no
        // terminator.
        size_t offset = name - reinterpret_cast<uintptr_t>(begin);
        if (offset < size) files_.emplace(begin + offset, strnlen(begin + offset, size - offset));
    }
    return true;
}

void CResourceManager::TerminateFileList() { files_.clear(); }

bool CResourceManager::IsExistFileList(const char* name) const { return name && files_.count(name) > 0; }

void CResourceManager::Unlink() {
    if (tSaveData::Instance().GetResourceVersion() != 0) CAppTool::UnlinkStrage(FileListName());
}

std::string CResourceManager::BaseURL() {
    return Secured(redirected.empty() ? CURLManager::GetResourceURL() : redirected);
}

void CResourceManager::SetRedirectURL(const char* url) { redirected = url ? url : ""; }
