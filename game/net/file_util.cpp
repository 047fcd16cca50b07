/*
 * A name first becomes a tPlace, which tells its path, whether it is on the download list and
 * whether the archive holds it; the existence test and the reader both work from that. zipMode
 * sets the order in which archive and file are tried, and the source that delivers decides whether
 * the bytes are deciphered. Create has to run before the mode or the decipher switch is touched,
 * since both live in the installed instance. The JSON files of the storage go past all this and
 * are read and deciphered directly.
 */
#include "game/net/file_util.h"

#include "engine/base/missing.h"
#include "engine/platform/zip.h"
#include "game/app/base/io/files.h"
#include "game/app/base/settings.h"
#include "game/data/codec/blowfish.h"
#include "game/data/json.h"
#include "game/net/resource_manager.h"

namespace {

// Bytes behind the last whole block stay as they are.
void Decipher(std::vector<unsigned char>& data) {
    std::string key = settings::get("FILE_KEY", "QTWMZRPK");
    CBlowfish cipher;
    cipher.Initialize(reinterpret_cast<const unsigned char*>(key.data()), key.size(), false);
    // Works in place: the same buffer is input and output.
    cipher.Decode(data.data(), data.data(), data.size());
}

// Without a separator npos + 1 wraps to 0 and the whole name is kept; "ui/a.png" gives "a.png".
std::string BaseName(const std::string& name) { return name.substr(name.find_last_of("/\\") + 1); }

}  // namespace

void CCFileUtilZip::ZipFirst() {
    path_.clear();
    // When this gives up, path_ stays empty and Contains answers false for every entry.
    if (!CAppTool::IsFileExist("resident.zip") || !CAppTool::MoveStrage("resident.zip")) return;
    path_ = CAppTool::StragePath() + "resident.zip";
    entries_ = zip::listEntries(path_);
    // Contains searches by halving, which needs this order.
    std::sort(entries_.begin(), entries_.end());
}

bool CCFileUtilZip::Contains(const std::string& entry) const {
    return !path_.empty() && std::binary_search(entries_.begin(), entries_.end(), entry);
}

bool CCFileUtilZip::Read(const std::string& entry, std::vector<unsigned char>& data) const {
    return zip::readEntry(path_, entry, data) && !data.empty();
}

bool CCFileUtilsApp::init() {
    writablePath_ = FileUtils::getWritablePath();
    return true;
}

std::string CCFileUtilsApp::fullPathForFilename(const std::string& name) const {
    return name.starts_with('/') ? name : getPackagePath() + name;
}

CCFileUtilsApp::tPlace CCFileUtilsApp::FixName(const std::string& name) const {
    std::string baseName = BaseName(name);
    auto* resources = CResourceManager::Instance();
    bool isDownloaded = resources && resources->IsExistFileList(baseName.c_str());
    // A listed "ui/a.png" lies at "a.png.e" in the writable folder; an unlisted one keeps its
    // folder under the package path.
    return {isDownloaded ? writablePath_ + baseName + ".e" : fullPathForFilename(name), baseName,
            isDownloaded, zipMode != 0 && archive.Contains(baseName)};
}

bool CCFileUtilsApp::isFileExist(const std::string& name) const {
    tPlace place = FixName(name);
    return place.isInArchive || files::isFile(place.path);
}

unsigned char* CCFileUtilsApp::getFileData(const std::string& name, const char*, size_t* size) const {
    tPlace place = FixName(name);
    std::vector<unsigned char> data;
    bool isEnciphered = false;
    auto readFile = [&] {
        // Both readers set the flag anew, so after a miss in one source and a hit in the other it
        // speaks for the one that was found.
        isEnciphered = place.isDownloaded;
        return files::read(place.path, data) && !data.empty();
    };
    auto readArchive = [&] {
        isEnciphered = true;
        return place.isInArchive && archive.Read(place.baseName, data);
    };
    // With mode 0 the archive is still asked after the file, but FixName has left isInArchive
    // false, so that fails at once.
    bool found = zipMode == 1 ? readArchive() || readFile() : readFile() || readArchive();
    if (size) *size = found ? data.size() : 0;
    if (!found) {
        missing::report("file", name);
        return nullptr;
    }
    if (isEnciphered && !isDecipherDisabled) Decipher(data);
    // The array passes to the caller, who has to free it.
    auto* buffer = new unsigned char[data.size()];
    std::copy(data.begin(), data.end(), buffer);
    return buffer;
}

void CFileUtilEx::Create() {
    if (!FileUtils::install(std::make_unique<CCFileUtilsApp>())) return;
    CCFileUtilsApp::Instance()->archive.ZipFirst();
    ZipMode(1);
}

bool CFileUtilEx::IsFileExist(const char* name) { return FileUtils::get().isFileExist(name); }

CFileUtilEx::nZipMode CFileUtilEx::ZipMode(nZipMode mode) {
    return std::exchange(CCFileUtilsApp::Instance()->zipMode, mode);
}

void CFileUtilEx::DisableEncrtpt(bool disabled) { CCFileUtilsApp::Instance()->isDecipherDisabled = disabled; }

std::string CFileUtilEx::GetStringJsonEData(const std::string& storageName) {
    std::vector<unsigned char> data;
    if (!files::read(CAppTool::StragePath() + storageName, data)) return "";
    Decipher(data);
    // The zero counts in the length: a file of 10 bytes gives a string of 11.
    data.push_back(0);
    return {data.begin(), data.end()};
}

std::string CFileUtilEx::GetCountryPrice(const std::string& country, const std::string& productId) {
    if (country == "JP") return "";
    return JsonText(GetStringJsonEData("country_price_android.json.e")).Root()[country][productId].Text();
}
