#include "server/api.h"

#include <iostream>

#include "server/cipher.h"
#include "server/json.h"

namespace {

// Opens the requests of devices without an account, and all replies. The game knows it by the same setting.
const char* setting = std::getenv("VEXA_STARTUP_KEY");
const std::string kStartUpKey = setting ? setting : "3141592653589793";

}  // namespace

Api::Api(std::filesystem::path replies, const std::filesystem::path& player, std::function<long()> clock)
    : replies_(std::move(replies)), clock_(std::move(clock)) {
    for (const auto& file : std::filesystem::directory_iterator(player)) {
        picojson::value sections;
        if (readJson(file.path(), sections)) merge(player_, sections);
    }
}

std::string Api::requestKey(const Form& form) const {
    auto id = form.find("uid");
    if (id == form.end()) return kStartUpKey;
    if (id->second == "0") return std::string(16, '0');
    return textAt(player_.get("ut"), "sc").substr(0, 16);
}

Api::Answer Api::answer(const std::string& path, const Form& form) {
    auto contents = form.find("contents");
    std::string body = contents == form.end() ? "" : cipher::openRequest(contents->second, requestKey(form));
    picojson::value request;
    std::string error = picojson::parse(request, body);
    std::cout << path << " " << (error.empty() ? body : "cannot be read") << std::endl;
    if (!error.empty() || !request.is<picojson::object>()) return {400, "a request that cannot be read"};

    picojson::value file{picojson::object()};
    readJson(replies_ / (path + ".json"), file);
    fill(file, request);
    auto& reply = file.get<picojson::object>();
    if (auto changes = reply.extract("player")) merge(player_, changes.mapped());

    Answer answer;
    picojson::value http{picojson::object()};
    if (auto member = reply.extract("http")) http = member.mapped();
    if (http.contains("delay")) answer.delay = http.get("delay").get<double>();
    if (http.contains("code")) answer.code = int(http.get("code").get<double>());
    std::string sealed = textAt(http, "sealed");
    answer.body = sealed.empty() ? textAt(http, "body") : cipher::sealReply(sealed, kStartUpKey);
    if (http.contains("code") || http.contains("body") || !sealed.empty()) return answer;

    for (auto& [name, section] : reply)
        if (section.is<std::string>() && section.get<std::string>() == "player") {
            section = player_.get(name);
            fill(section, request);
        }
    auto& header = reply["statusHeader"];
    if (!header.is<picojson::object>()) header = picojson::value(picojson::object());
    header.get<picojson::object>().emplace("dataStatus", "ok");
    header.get<picojson::object>().emplace("serverts", std::to_string(clock_()));
    answer.body = cipher::sealReply(file.serialize(), kStartUpKey);
    return answer;
}

std::string Api::fill(const std::string& text, const picojson::value& request) const {
    if (text.empty() || text[0] != '$') return text;
    if (text.compare(1, 3, "now") == 0)
        return std::to_string(clock_() + (text.size() > 4 ? std::stol(text.substr(4)) : 0));
    return textAt(request, text.substr(1));
}

void Api::fill(picojson::value& value, const picojson::value& request) const {
    if (value.is<std::string>())
        value = picojson::value(fill(value.get<std::string>(), request));
    else if (value.is<picojson::object>())
        for (auto& [name, member] : value.get<picojson::object>()) fill(member, request);
    else if (value.is<picojson::array>())
        for (auto& element : value.get<picojson::array>()) fill(element, request);
}
