#include "server/api.h"

#include <ctime>
#include <fstream>
#include <iostream>

#include "server/cipher.h"
#include "server/json.h"

namespace {

// Opens the requests of devices without an account, and all replies. The game knows it by the same setting.
const char* setting = std::getenv("VEXA_STARTUP_KEY");
const std::string kStartUpKey = setting ? setting : "3141592653589793";

const std::string kPlayerKey = "4f1c09b27ae35d86";

std::string requestKey(const Api::Form& form) {
    auto id = form.find("uid");
    if (id == form.end()) return kStartUpKey;
    return id->second == "0" ? std::string(16, '0') : kPlayerKey;
}

}  // namespace

Api::Api(std::vector<std::filesystem::path> replies, const std::filesystem::path& player,
         std::function<long()> clock)
    : replies_(std::move(replies)), clock_(std::move(clock)) {
    for (const auto& file : std::filesystem::directory_iterator(player)) {
        picojson::value sections;
        if (readJson(file.path(), sections)) merge(player_, sections);
    }
}

void Api::keepPlayer(const std::filesystem::path& file) {
    kept_ = file;
    readJson(kept_, player_);
}

void Api::changePlayer(const picojson::value& changes) {
    merge(player_, changes);
    if (!kept_.empty()) std::ofstream(kept_) << player_.serialize(true);
}

Api::Answer Api::answer(const std::string& path, const Form& form) {
    auto contents = form.find("contents");
    std::string body = contents == form.end() ? "" : cipher::openRequest(contents->second, requestKey(form));
    picojson::value request;
    std::string error = picojson::parse(request, body);
    std::cout << path << " " << (error.empty() ? body : "cannot be read") << std::endl;
    if (!error.empty() || !request.is<picojson::object>()) return {400, "a request that cannot be read"};

    picojson::value file{picojson::object()};
    for (const auto& folder : replies_)
        if (readJson(folder / (path + ".json"), file)) break;
    auto& reply = file.get<picojson::object>();
    if (auto changes = reply.extract("player")) {
        fill(changes.mapped(), request);
        changePlayer(changes.mapped());
    }
    if (reply.erase("*"))
        reply.insert(player_.get<picojson::object>().begin(), player_.get<picojson::object>().end());
    for (auto& [name, section] : reply)
        if (section.is<std::string>() && section.get<std::string>() == "player") section = player_.get(name);
    fill(file, request);

    Answer answer;
    if (auto member = reply.extract("http")) {
        const picojson::value& http = member.mapped();
        if (http.contains("delay")) answer.delay = http.get("delay").get<double>();
        if (http.contains("code")) answer.code = int(http.get("code").get<double>());
        answer.body = textAt(http, "body");
        if (http.contains("sealed")) answer.body = cipher::sealReply(textAt(http, "sealed"), kStartUpKey);
        if (http.contains("code") || http.contains("body") || http.contains("sealed")) return answer;
    }
    auto& header = reply["statusHeader"];
    if (!header.is<picojson::object>()) header = picojson::value(picojson::object());
    header.get<picojson::object>().emplace("dataStatus", "ok");
    header.get<picojson::object>().emplace("serverts", std::to_string(clock_()));
    answer.body = cipher::sealReply(file.serialize(), kStartUpKey);
    return answer;
}

picojson::value Api::valueOf(const std::string& text, const picojson::value& request) const {
    if (!text.starts_with('$')) return picojson::value(text);
    if (text == "$key") return picojson::value(kPlayerKey);
    const std::time_t now = clock_();
    if (text == "$date") {
        char date[32];
        std::strftime(date, sizeof date, "%Y-%m-%d %H:%M:%S", std::gmtime(&now));
        return picojson::value(date);
    }
    if (text.starts_with("$now")) return picojson::value(std::to_string(now + std::atol(text.c_str() + 4)));
    if (text.starts_with("$#")) return picojson::value(std::atof(textAt(request, text.substr(2)).c_str()));
    return picojson::value(textAt(request, text.substr(1)));
}

void Api::fill(picojson::value& value, const picojson::value& request) const {
    if (value.is<std::string>())
        value = valueOf(value.get<std::string>(), request);
    else if (value.is<picojson::object>())
        for (auto& [name, member] : value.get<picojson::object>()) fill(member, request);
    else if (value.is<picojson::array>())
        for (auto& element : value.get<picojson::array>()) fill(element, request);
}
