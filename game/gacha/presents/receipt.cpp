// Receiving one present or all: the request, what came of it, and the spaceships that were among them.
#include "game/app/base/text/texts.h"
#include "game/data/master/string_param.h"
#include "game/data/user/chara/library.h"
#include "game/gacha/observer.h"
#include "game/gacha/presents/presents.h"
#include "game/menu/menu_dialog.h"
#include "game/menu/scene_wrappers.h"
#include "game/net/net_param.h"

namespace {

// What the result hands back.
struct tNewShips {
    std::vector<tSpaceShipClassStatus> ships;
};
using CNewShipsParam = TSceneParam<tNewShips>;

// One row for each refusal, with a text for a single present and one for all. A result without a
// row counts as success, so a new refusal needs a row here or the dialog will report that the
// present was received.
constexpr struct {
    int result;
    const char *ofOne, *ofAll;
} kRefusals[] = {
    {-3, "gPresentMenu_EachTimeout", "gPresentMenu_EeveryTimeout"},
    {-2, "gPresentMenu_EachFull", "gPresentMenu_EeveryFull"},
    {-1, "gPresentMenu_EachAlready", "gPresentMenu_EeveryAlready"},
};

// Gets the present when it was one.
class CPresentResult : public TMenuDialog<tPresentData> {
    Unit CreateDialogUnit(Ref* param) override {
        const tPresentBox& box = tPresentBox::Instance();
        bool isOne = CInitParam::Is(param);
        // For all presents the message starts as the number received, and a refusal below replaces
        // it. For one present it stays empty unless refused, and that emptiness marks success.
        if (!isOne) message_ = tStringParam::ValueWithFormat("gPresentMenu_EeveryReceived", box.resultCount);
        for (auto& refusal : kRefusals) {
            if (refusal.result == box.resultState)
                message_ = tStringParam::Value(isOne ? refusal.ofOne : refusal.ofAll);
        }
        // Must be set before the base builds the dialog, because GetJsonPath and SetUp choose by
        // it.
        showsPresent_ = isOne && message_.empty();
        return TMenuDialog::CreateDialogUnit(param);
    }

    const char* GetJsonPath() const override {
        return showsPresent_ ? "UI/present_detail.json" : TMenuDialog::GetJsonPath();
    }

    void SetUp() override {
        if (showsPresent_) {
            nsPresent::ShowContent(GetDialogRoot(), given_, "txt_icon");
            Text("txt_1", given_.text);
        } else {
            Text("txt_main", message_);
        }
        // The ships leave with the closing dialog, and the observer picks them up in ReInitialize.
        Choice(1, gCommonText_OK, Se::Decide,
               [this] { PopScene(true, CNewShipsParam::create(std::move(ships_))); });
    }

    // Taken at once, so that no other screen shows them first.
    std::vector<tSpaceShipClassStatus> ships_ = std::exchange(tUserLibrary::Instance().classUps, {});
    std::string message_;
    bool showsPresent_ = false;
};

// Goes through up to three steps: it sends the request, shows the new ships if the result handed
// some back, and then closes itself. Each Step takes the first of these that still applies, judged
// by hasAsked_ and ships_.
class CPresentObserver : public CDialogObserver {
public:
    void ReInitialize(Ref* param) override {
        // Stored before the base runs, so that a Step that follows finds them. A param of another
        // kind leaves ships_ as it is.
        if (auto* given = CNewShipsParam::Of(param)) ships_ = given->ships;
        CRelay::ReInitialize(param);
    }

private:
    void Step(Ref* param) override {
        auto* receipt = CPresentReceiptParam::Of(param);
        // The flag is touched only when there is a receipt, and it lets the request out once, even
        // if the same param arrives again.
        if (receipt && !std::exchange(hasAsked_, true)) {
            // Null stands for all; a single present travels along so that CPresentResult can show
            // it.
            Ref* present =
                receipt->all ? nullptr : CPresentResult::CInitParam::Create(this, receipt->present);
            PushScene(receipt->all ? "presentreciveall_t" : "presentrecive_t", false,
                      CNetParam::create(present));
        } else if (!ships_.empty()) {
            // Gives back what CPresentResult took out of the library. Emptying ships_ in the same
            // move makes the next Step close the observer instead of opening the ship dialog
            // again.
            tUserLibrary::Instance().classUps = std::exchange(ships_, {});
            PushScene("menu_spaceship_get_dialog", false);
            FlashFader();
        } else {
            PopScene();
        }
    }

    std::vector<tSpaceShipClassStatus> ships_;
    bool hasAsked_ = false;
};

const CSceneFactoryMethod kScenes[] = {
    {"menu_presentobserver", SceneOf<CPresentObserver>},
    {"menu_presentresult", SceneOf<CPresentResult>},
};

}  // namespace
