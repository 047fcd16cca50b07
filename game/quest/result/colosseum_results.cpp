// After a match of the colosseum: the medals that it has cost, or those that it has brought and what for.
#include "game/app/base/text/text.h"
#include "game/data/master/chara/chara_param.h"
#include "game/data/master/string_param.h"
#include "game/data/user/quest/colosseum.h"
#include "game/data/user/quest/quest.h"
#include "game/menu/dialog_figures.h"
#include "game/menu/list/menu_selection.h"
#include "game/menu/menu_dialog.h"
#include "game/menu/scene_wrappers.h"
#include "game/ui/layout/string_trait.h"

namespace {

using Keywords = std::map<std::string, std::string>;

// The sign is dropped, so -30 gives "30". Widening to 64 bits comes first, because the lowest
// 32-bit number has no positive counterpart in 32 bits.
std::string medalsOfMatch() { return std::to_string(std::abs(int64_t{tColosseumData::Instance().total})); }

// Of a text with ";" between its wordings.
std::string variant(const char* key, bool last) {
    // For "A;B" this gives "A", or "B" when the last is wanted. A single wording serves both
    // cases, and without any the text is empty.
    auto variants = CAppTool::split(tStringParam::Value(key), ";");
    return variants.empty() ? "" : last ? variants.back() : variants.front();
}

// Keywords are filled in before escaping, so that the inserted values, such as an alien's name,
// are escaped along with the text.
void write(Widget* layout, const char* name, const std::string& text, const Keywords& keywords) {
    CStringTrait::SetValue(CAppUIUtil::GetText(layout, name),
                           CStringTrait::Escape(CStringTrait::Replace(text, keywords)));
}

class CResultColosseumLose : public TMenuDialog<std::string> {
    const char* GetJsonPath() const override { return "UI/event_colosseum_result_lose.json"; }

    void SetUp() override {
        // A total of 0 takes the first wording, any other the last.
        write(GetDialogRoot(), "txt_main",
              variant("Colosseum_LoseMain", tColosseumData::Instance().total != 0),
              {{"${メダル数}", medalsOfMatch()}});
        // The scene is popped only when Close reports that it is done.
        CAppUIUtil::OnTap(GetDialogRoot(), "button_back", Se::Decide,
                          [this] { Close([this] { PopScene(); }); });
    }
};

// Shows one panel for each reward. The panels read rewards_ by index, so CollectRecords must have
// filled it before the first is built.
class CResultColosseumWin : public TMenuSelection<tColosseumReward> {
public:
    CResultColosseumWin() : TMenuSelection(nAnimeMode::Scale, nAnimeMode::Scale) {}

    bool Initialize(Ref*) override {
        Darken();
        return true;
    }

private:
    const char* GetJsonPath() const override { return "UI/event_colosseum_result_win.json"; }
    Ref* CreateReturnParam() override { return makeRef<Node>(); }

    unsigned CollectRecords(Time) override {
        // A copy, so the panels don't depend on later changes to the colosseum's data.
        rewards_ = tColosseumData::Instance().rewards;
        return rewards_.size();
    }

    void BuildOtherLayout(Layout* layout) override {
        write(layout, "txt_main", tStringParam::Value("Colosseum_WinMain"),
              {{"${全メダル数}", medalsOfMatch()}});
        Cheer(layout);
    }

    void BuildProductPanel(Layout* panel, unsigned index) override {
        constexpr unsigned kKinds = 3;
        const tColosseumReward& reward = rewards_[index];
        auto captions = tStringParam::Select("Colosseum_WinCaption", kKinds);
        // A kind without a caption leaves the layout's own text in place.
        if (reward.kind < captions.size())
            write(panel, "txt_caption", captions[reward.kind], CreateKeywordDict(reward));
        int shown = 0;
        // Shows the first frames up to the reward's value: with five frames and a value of 2, two
        // are shown and three hidden. A value above the number of frames shows them all. Matches
        // that aren't layouts are neither counted nor changed.
        for (Node* medal : panel->search("panel_frame_[[:alnum:]]+"))
            if (dynamic_cast<Layout*>(medal)) medal->setVisible(shown++ < reward.value);
    }

    static Keywords CreateKeywordDict(const tColosseumReward& reward) {
        Keywords keywords{{"${メダル数}", std::to_string(reward.value)}};
        if (reward.kind == tColosseumReward::Live) {
            // The reward's text holds the number of survivors here, and an alien's id for a bonus.
            // If 3 survive of 3 that played, the last wording is taken, otherwise the first; the
            // number is formatted into it, and the result becomes a keyword of the caption.
            int survivors = CStringTrait::Convert<int>(reward.text);
            bool areAll = survivors == static_cast<int>(tQuestGameData::Instance().playCount);
            keywords["${エイリアン数}"] =
                FormatText(variant("Colosseum_WinHowToCount", areAll).c_str(), survivors);
        } else if (reward.kind == tColosseumReward::Bonus) {
            // An unknown alien adds no keyword, so the dictionary then holds just the medals.
            if (auto* chara = tCharaParam::Find(reward.text.c_str()))
                keywords["${エイリアン名}"] = chara->name.str();
        }
        return keywords;
    }

    std::vector<tColosseumReward> rewards_;
};

const CSceneFactoryMethod kScenes[] = {
    {"menu_resultcolosseumlose", SceneOf<CResultColosseumLose>},
    {"menu_resultcolosseumwin", SceneOf<CResultColosseumWin>},
};

}  // namespace
