/*
 * Builds a table of server environments from two settings and looks up a row by one of its fields.
 * The public getters tell Find which member to compare and return another member of the row it
 * finds. The table is made anew for each lookup, so nothing is shared between calls.
 */
#include "game/net/url_manager.h"

#include "game/app/base/settings.h"

namespace {

struct tURLData {
    std::string key, resource, web, api;
};

std::string folder(const std::string& address) { return address.ends_with('/') ? address : address + '/'; }

// This build has one set of addresses for all environments: the settings SERVER and RESOURCES.
std::vector<tURLData> URLDataArray() {
    std::string server = folder(settings::get("SERVER", "http://127.0.0.1:8080/"));
    // `server` already ends in a slash here, so the default is the folder app/ directly below it.
    std::string resources = folder(settings::get("RESOURCES", server + "app/"));
    std::vector<tURLData> environments;
    for (const char* key : {"Development", "Alpha", "developer1", "developer2", "webdesign", "pub", "intro",
                            "program", "pre-staging", "pre-staging2", "staging", "production"})
        environments.push_back({key, resources, server, server});
    return environments;
}

// Returns a copy, as the table ends with the call. The fallback needs at least one row.
tURLData Find(std::string tURLData::*field, const std::string& value) {
    std::vector<tURLData> environments = URLDataArray();
    for (const tURLData& environment : environments)
        if (environment.*field == value) return environment;
    return environments[0];
}

}  // namespace

namespace CURLManager {

std::string GetKeyByDefineParam() { return "production"; }

std::vector<std::string> GetKeyList() {
    std::vector<std::string> keys;
    for (const tURLData& environment : URLDataArray()) keys.push_back(environment.key);
    return keys;
}

std::string GetURL(const std::string& key) { return Find(&tURLData::key, key).api; }
std::string GetWebURL(const std::string& key) { return Find(&tURLData::key, key).web; }
std::string GetResourceURL(const std::string& key) { return Find(&tURLData::key, key).resource; }
// The rows share one resource address, so the first key, Development, is the answer for a match
// and a miss alike.
std::string GetKeyByResourceURL(const std::string& url) { return Find(&tURLData::resource, url).key; }

}  // namespace CURLManager
