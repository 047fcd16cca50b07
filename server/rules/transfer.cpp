// An account moves to another device, or is removed.
#include "server/frame/verbs.h"
#include "server/sample/players.h"

namespace server {
namespace {

enum CodeState { kUsable = 0, kNone = 1 };
// In seconds: a code lasts a day, and the next can be had after five minutes.
constexpr long kGoodFor = kDay, kWaitForNext = 5 * 60;

const Value kNoCode = {{"co", ""}, {"lt", "0"}, {"ct", "0"}, {"st", int(kNone)}};

// A code that has run out is cleared before it is shown. At the very second "lt" it is already
// gone, just as in `checkCode`.
const Rule viewCode("transview", [](Call& call) {
    if (call.player["trc"]["lt"].number() <= call.now) call.player["trc"] = kNoCode;
    call.send("trc");
});

const Rule issueCode("trans", [](Call& call) {
    Value& transfer = call.player["trc"];
    // A code issued at 1000 blocks another one until 1300. From then on a new code replaces it,
    // even if it is still good.
    require(transfer["st"].number() == kNone || transfer["ct"].number() <= call.now,
            "the last one is too fresh");
    std::string code;
    while (code.size() < 9) code += std::to_string(roll(10));
    transfer = {{"co", code},
                {"lt", digits(call.now + kGoodFor)},
                {"ct", digits(call.now + kWaitForNext)},
                {"st", int(kUsable)}};
});

// An empty stored code fits nothing, whatever the request says.
void checkCode(Call& call) {
    const Value& transfer = call.before["trc"];
    const bool fits = call.request["eid"] == call.status()["id"] && call.request["co"] == transfer["co"];
    require(fits && !transfer["co"].text().empty(), "id and code don't fit", kWrongTransferCode);
    require(call.now < transfer["lt"].number(), "the code has run out", kTransferCodeTooOld);
}

const Rule checkTransfer("transcheck", [](Call& call) {
    checkCode(call);
    call.send("status");
});

// Clears the code, so it works once; `checkTransfer` leaves it as it is.
const Rule transfer("transbuild", [](Call& call) {
    checkCode(call);
    call.player["trc"] = kNoCode;
    call.send("*");
});

// The whole player is replaced first; what outlasts the removal has to be copied back from
// `before` afterwards.
const Rule removeAccount("status/remove", [](Call& call) {
    call.player = samplePlayer("new", call.now);
    call.player["ver"] = call.before["ver"];  // the resources are the world's
    call.notes("season") = call.before["notes"]["season"];
});

}  // namespace
}  // namespace server
