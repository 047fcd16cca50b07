/*
 * Turns an enciphered request into an enciphered reply and keeps what it changed in the game.
 * Api::answer opens and parses the form, replyTo finds the answer in a file or a rule, and
 * conclude compares the player with his former state to choose the sections to send. Work is done
 * on a copy of the player in Call, and the shared `game` is replaced only as the last step of
 * conclude. A refusal thrown anywhere before that leaves the saved game as it was.
 */
#include "server/api.h"

#include <filesystem>
#include <iostream>

#include "server/cipher.h"
#include "server/frame/rulebook.h"
#include "server/frame/tables.h"
#include "server/sample/players.h"

namespace server {
namespace {

// Opens the requests of devices without an account, and all replies. The game knows it by the same setting.
const char* setting = std::getenv("VEXA_STARTUP_KEY");
// Must stand below `setting`: within one file such variables are initialised from top to bottom.
// The environment is read once, so a later change to it has no effect.
const std::string kStartUpKey = setting ? setting : "3141592653589793";

std::string requestKey(const Api::Form& form) {
    auto id = form.find("uid");
    if (id == form.end()) return kStartUpKey;
    return id->second == "0" ? std::string(16, '0') : kPlayerKey;
}

// Answers false without touching the call when there is no folder or no readable file, so that the
// caller can try the next source.
bool answerFromFile(const std::string& folder, const std::string& path, Call& call) {
    auto file = folder.empty() ? std::nullopt : readJson(folder + "/" + path + ".json");
    if (!file) return false;
    fillIn(*file, call.now, call.request);
    for (auto& [name, section] : file->members()) {
        if (name == "player")
            call.player.merge(section);
        else if (section == "player")
            call.send(name);
        else
            call.reply[name] = section;
    }
    return true;
}

// The length of a section's list stands beside it.
void countLists(Value& sections) {
    // A section whose "li" has three entries gets "ct" 3. If it has several of these lists, the
    // last one named here decides.
    for (auto& [name, section] : sections.members())
        for (const char* list : {"li", "cl", "ql", "bml", "rl"})
            if (std::as_const(section)[list].isList()) section["ct"] = section[list].size();
}

}  // namespace

Api::Answer Api::answer(const std::string& path, const Form& form) {
    auto contents = form.find("contents");
    std::string body = contents == form.end() ? "" : cipher::openRequest(contents->second, requestKey(form));
    auto request = Value::parse(body);
    std::cout << path << " " << (request ? body : "cannot be read") << std::endl;
    if (!request || !request->isObject()) return {400, "a request that cannot be read"};

    if (auto version = form.find("rve"); version != form.end()) (*request)["rve"] = version->second;
    const long now = clock(*request);
    Value reply = replyTo(path, *request, now);
    // Looked up after replyTo, so the game has already moved on. A repeat with the same "aid" then
    // finds its answer in lastReply.
    if (!oddReplies.empty() && std::filesystem::exists(oddReplies + "/lost")) return {503};
    // Taken out of the reply, or it would be sent to the game as a section.
    const Value http = std::exchange(reply["http"], Value());
    Answer answer{http["code"] ? int(http["code"].number()) : 200, http["body"].text(), http["delay"].real()};
    if (http["sealed"]) answer.body = cipher::sealReply(http["sealed"].text(), kStartUpKey);
    // A file that gives only a "delay" goes on to the usual reply, and the delay stays in the
    // answer.
    if (http["code"] || http["body"] || http["sealed"]) return answer;

    Value header = {{"dataStatus", "ok"}, {"serverts", digits(now)}};
    // Merged over the defaults, so the "ng" of a refusal replaces "ok" while "serverts" remains.
    if (reply["statusHeader"]) header.merge(reply["statusHeader"]);
    reply["statusHeader"] = header;
    answer.body = cipher::sealReply(reply.json(), kStartUpKey);
    return answer;
}

Value Api::replyTo(const std::string& path, const Value& request, long now) {
    // Must come before the Call, which copies the player: what this changes in the game would
    // otherwise be missing from the copy.
    if (onEntering && std::ranges::count(split(kEnterGame, ' '), path)) onEntering(now);
    Call call{request, now, game.player, game.player};
    const std::string id = path + " " + request["aid"].text();
    try {
        // Concluded without an id, so an odd reply is neither remembered nor given again from
        // lastReply.
        if (answerFromFile(oddReplies, path, call)) return conclude(call);
        // A repeated request gets the same sections again and its rule does not run twice, so
        // nothing is paid or won a second time.
        if (id == game.lastRequest) return game.lastReply;
        if (!runRules(path, call) && !answerFromFile(ownFile("replies"), path, call))
            refuse(kBadRequest, "there is neither a rule nor a file for it");
        countLists(call.reply);
        return conclude(call, id);
    } catch (const Refusal& refusal) {
        std::cout << "# " << path << " is refused with " << refusal.code << ": " << refusal.reason
                  << std::endl;
        return {{"statusHeader",
                 {{"dataStatus", "ng"}, {"errorCode", refusal.code}, {"errorMessage", refusal.reason}}}};
    }
}

Value Api::conclude(Call& call, const std::string& id) {
    auto isAsked = [&](const std::string& name) { return std::ranges::count(call.sent, name) > 0; };
    Value sections;
    // A section that was removed no longer turns up in the loop below; only the smaller count
    // shows it.
    bool hasChanged = call.player.members().size() < game.player.members().size();
    for (auto& [name, section] : call.player.members()) {
        const Value& old = std::as_const(game.player)[name];
        // A section that the player did not have and that is still empty is no change.
        bool isNew = old ? section != old : section && section.json() != "{}";
        hasChanged |= isNew;
        // Changed notes still count for hasChanged, so they are saved though not sent.
        if (name != "notes" && (isNew || isAsked(name) || isAsked("*"))) sections[name] = section;
    }
    countLists(sections);
    // These come after the player's sections and replace those of the same name.
    for (auto& [name, section] : call.reply.members())
        if (section) sections[name] = section;

    SavedGame next = game;
    next.player = call.player;
    if (!id.empty()) {
        next.lastRequest = id;
        next.lastReply = sections;
    }
    // `keep` is asked about the copy, before `game` is replaced. When nothing but the last request
    // is new, it is not called.
    if (hasChanged && keep && !keep(next))
        refuse(kNotSaved, "Your game can't be saved.[BR]Is there room on the disk?");
    game = std::move(next);
    return sections;
}

}  // namespace server
