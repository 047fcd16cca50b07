// The party has fallen: for a price a quest goes on where it stands, and a colosseum match begins anew. The
// answer goes into the battle's status.
#include <map>

#include "game/battle/rules/status.h"
#include "game/battle/rules/utility.h"
#include "game/data/master/goods/item_ids.h"
#include "game/data/master/goods/item_param.h"
#include "game/data/master/string_param.h"
#include "game/data/rules/menu_data.h"
#include "game/data/user/goods/item.h"
#include "game/data/user/quest/colosseum.h"
#include "game/menu/menu_dialog.h"
#include "game/menu/routes/params/shop/shortage.h"
#include "game/menu/scene_wrappers.h"
#include "game/net/net_param.h"
#include "game/ui/layout/look.h"
#include "game/ui/layout/string_trait.h"
#include "game/ui/layout/text.h"

namespace nsBattle::nsMenu {
namespace {

using Dictionary = std::map<std::string, std::string>;

// One way to pay: an item and how many of it are asked. Held() counts anew at each call, so a
// payment kept by a button's handler still sees what was bought since.
struct tPayment {
    std::string item;
    unsigned count;

    // The count is cut at 0 before it becomes unsigned. A -1 would otherwise turn into 4294967295
    // and pass for enough.
    unsigned Held() const { return std::max(CGameTool::MenuData::NumMergedItem(item), 0); }
};

// The first that the player can afford, else the last one.
std::optional<tPayment> ChoosePayment(const char* useItem) {
    auto all = nsUtility::gGetPayments(useItem);
    // Without this check, back() below would be called on an empty list.
    if (all.empty()) return std::nullopt;
    auto affordable = nsUtility::gFilterPayments(all);
    // With nothing affordable there is still a price to show, and the button can lead to the shop.
    // If 1 of A or 5 of B is asked and the player has neither, the offer is 5 of B.
    auto [item, count] = affordable.empty() ? all.back() : affordable.front();
    return tPayment{item, count};
}

// The words that the texts' placeholders are replaced with. For an item missing from the tables it
// holds the count alone, so a reader must cope with absent keys.
Dictionary CreateReplaceDict(const tPayment& payment) {
    Dictionary words{{"${アイテム数}", std::to_string(payment.count)}};
    const tItemParam* item = tItemParam::Find(payment.item.c_str());
    if (!item) return words;
    // The name is put into the form that fits the count. An item without a name gets an empty
    // text, which the short name below may then fall back to.
    std::string name = item->name ? tIrregularNounsParam::GetNumberName(item->GetName(), payment.count) : "";
    words["${所持数}"] = std::to_string(payment.Held());
    words["${アイテム名}"] = name;
    words["${アイテム略称}"] = item->shortName ? item->shortName.str() : name;
    words["${単位}"] = item->GetUnit();
    return words;
}

// What both offers share: the price, what the player holds, and the way to the shop or to the server.
class CContinueBase : public CMenuDialogBaseNode {
public:
    const char* GetClassName() const override { return "TContinue< T >"; }

    // The derived class's texts are built from here and not from the constructor, where its
    // overrides could not be reached yet. BuildContents() sets what stays the same,
    // RebuildLayout() what depends on the player's items.
    bool init() override {
        Initialize(this, "UI/dialog_common_battle_continue.json", 0, nBackMask::Dark);
        AnimeMode(nAnimeMode::None);
        Show(true);
        OnTap("button_2", Se::Cancel, [this] { Cancel(); });
        OnBackKey([this] { Cancel(); });
        BuildContents();
        ShowWidget("node_count", false);
        RebuildLayout();
        return true;
    }

    // Back from the shop the player may hold more.
    void ReInitialize(Ref*) {
        // Chooses the payment afresh, as another item may have become affordable. An answer left
        // in the status meanwhile closes the dialog.
        RebuildLayout();
        if (CStatus::Result() != CStatus::kNone) PopScene();
    }

protected:
    // The two texts are kept as pointers, not copied, so they must outlive the dialog. `paid` is a
    // plain function without captures; it travels with the request to the server.
    CContinueBase(const char* useItem, const char* request, void (*paid)())
        : useItem_(useItem), request_(request), paid_(paid) {}

    virtual void BuildContents() = 0;
    virtual void RebuildContents(unsigned price, const Dictionary& words) = 0;
    virtual void Cancel() = 0;

    // Shows one of the layout's two titles; answers the text in it.
    TextBMFont* ShowTitle(const char* shown, const char* hidden) {
        ShowWidget(hidden, false);
        ShowWidget(shown, true);
        return CAppUIUtil::GetText(GetLayout(shown), "txt_mtittle");
    }
    static void BuildText(TextBMFont* text, const std::string& markup) {
        CAppUIUtil::SetTextTag(text, CStringTrait::Escape(markup));
    }
    // Placeholders are filled in first and the result is escaped afterwards, so item names that
    // were put in go through Escape() as well.
    void BuildText(const char* widget, const std::string& markup, const Dictionary& words = {}) {
        BuildText(CAppUIUtil::GetText(GetRoot(), widget), CStringTrait::Replace(markup, words));
    }

private:
    // Runs at the start and at each return to the dialog. It may be repeated freely: texts,
    // picture and the button's handler are set again from the new choice.
    void RebuildLayout() {
        std::optional<tPayment> payment = ChoosePayment(useItem_);
        CAppUIUtil::SetButtonState(GetButton("button_1"), payment.has_value());
        if (!payment) return;  // nothing to offer: only giving up is left

        Dictionary words = CreateReplaceDict(*payment);
        RebuildContents(payment->count, words);
        // Looking up a key that is absent adds it with an empty text, so an unknown item leaves
        // these two widgets blank.
        BuildText("txt_stone_num", words["${所持数}"]);
        BuildText("txt_ko", words["${単位}"]);
        if (const tItemParam* item = tItemParam::Find(payment->item.c_str()))
            CAppUIUtil::SetTextureWithFile(GetImage("img_item_stone"), item->GetImagePath(/*size=*/1));
        // The payment is captured by value, since the local one is gone by the time of the tap.
        OnTap("button_1", Se::Decide, [this, payment] { Decide(*payment); });
    }

    // Either asks the server or opens the shop. At a price of 5 with 3 held, the shop is told that
    // 2 are lacking; with 5 held, the request goes out.
    void Decide(const tPayment& payment) {
        if (payment.Held() < payment.count) return OpenShortage(payment);
        tItemList& items = tItemList::Instance();
        // The request takes no arguments for these, so the item list carries them. They must be
        // set before the request's scene is pushed.
        items.sendAct = useItem_;
        items.sendItem = payment.item;
        items.sendItemNum = static_cast<int>(payment.count);
        PushScene(request_, /*animated=*/false, CNetParam::create(nullptr, paid_));
    }

    // Gems and gold have a shortage page. For another item the tap ends here without effect.
    void OpenShortage(const tPayment& payment) {
        const char* item = payment.item.c_str();
        if (!tItemParam::IsGem(item) && !tItemParam::IsGold(item)) return;
        // The subtraction is unsigned. It can't wrap around, because Decide() comes here just when
        // less is held than asked. The dialog passes itself along as the page's owner.
        PushScene(tItemParam::IsGem(item) ? "menu_shopgemshortage" : "menu_shopgoldshortage",
                  /*animated=*/false,
                  CShortageParam::Create(this, {payment.item, payment.count - payment.Held()}));
    }

    const char *useItem_, *request_;
    void (*paid_)();
};

// The offer for a quest, titled with the names of its world and stage. If it is paid,
// CStatus::Revive is the answer.
class CContinue : public CContinueBase {
public:
    static CContinue* create(Ref*) { return makeRef<CContinue>(); }
    CContinue() : CContinueBase(nsUseItemId::kBattleContinue, "battle_continue_t", CStatus::Revive) {}

private:
    void BuildContents() override {
        BuildText(ShowTitle("node_title_continue", "node_title_retry"), CStatus::CWorld::Name());
        BuildText("txt_stage_1", CStatus::CStage::Name());
    }
    void RebuildContents(unsigned price, const Dictionary& words) override {
        // The price goes into this text twice: as an argument of the lookup, and as a word for the
        // placeholders.
        BuildText("txt_main", tStringParam::ValueMulti("BattleContinueBody", price), words);
        BuildText("txt_stone", tStringParam::Value("BattleContinueItem"), words);
    }
    // Declining leads to a second question first. This dialog stays below it, and ReInitialize()
    // closes it once an answer is there.
    void Cancel() override { PushScene("battle_menu_giveup"); }
};

// The offer for a colosseum match. Unlike CContinue it gives up at once when declined, without
// asking again.
class CRetry : public CContinueBase {
public:
    static CRetry* create(Ref*) { return makeRef<CRetry>(); }
    CRetry() : CContinueBase(nsUseItemId::kBattleRetry, "battle_retry_t", CStatus::Retry) {}

private:
    // Chooses between two sets of title and body. It is read at each use, so a rebuilt body
    // follows a changed value while the title stays.
    static bool IsAgain() { return tColosseumData::Instance().reValue; }

    void BuildContents() override {
        BuildText(ShowTitle("node_title_retry", "node_title_continue"),
                  tStringParam::Value(IsAgain() ? "BattleRetryAgainTitle" : "BattleRetryTitle"));
        ShowWidget("img_title", false);
    }
    void RebuildContents(unsigned, const Dictionary& words) override {
        BuildText("txt_main", tStringParam::Value(IsAgain() ? "BattleRetryAgainBody" : "BattleRetryBody"),
                  words);
        BuildText("txt_stone", tStringParam::Value("BattleRetryItem"), words);
    }
    void Cancel() override {
        // The answer has to be in the status before the scene is popped, since the battle reads it
        // when it is on top again.
        CStatus::Giveup();
        PopScene();
    }
};

const CSceneFactoryMethod kScenes[] = {
    {"battle_menu_continue", SceneOf<CContinue>},
    {"battle_menu_retry", SceneOf<CRetry>},
};

}  // namespace
}  // namespace nsBattle::nsMenu
