// The server environments: for each the addresses of the API, of the web pages and of the resources. They all
// end in a slash. An unknown environment counts as the first one.
#pragma once

#include <string>
#include <vector>

namespace CURLManager {

// The environment of this build.
std::string GetKeyByDefineParam();
std::vector<std::string> GetKeyList();

std::string GetURL(const std::string& key = GetKeyByDefineParam());
std::string GetWebURL(const std::string& key = GetKeyByDefineParam());
std::string GetResourceURL(const std::string& key = GetKeyByDefineParam());
std::string GetKeyByResourceURL(const std::string& url);

}  // namespace CURLManager
