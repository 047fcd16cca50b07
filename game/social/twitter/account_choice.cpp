// Which of the phone's Twitter accounts to log in with.
#include "game/menu/list/menu_selection.h"
#include "game/menu/routes/params/social/tweet.h"
#include "game/menu/routes/params/social/twitter_account.h"
#include "game/menu/routes/twitter_login.h"
#include "game/menu/scene_wrappers.h"
#include "game/ui/layout/text.h"

namespace {

// Shows the accounts from the scene's parameter and keeps the index of the picked one in
// selected_. A tap on a row just moves the mark; Decide carries the choice on to the login.
class CTwitterAccount : public TMenuSelection<nsTwitter::tAccount> {
public:
    bool Initialize(Ref* param) override {
        Darken();
        if (auto* given = CTwitterAccountParam::Of(param)) given_ = *given;
        auto inUse = std::ranges::find_if(given_.accounts, &nsTwitter::tAccount::flag);
        // Starts at the account flagged as in use; with none flagged the first row stays picked.
        if (inUse != given_.accounts.end()) selected_ = inUse - given_.accounts.begin();
        return true;
    }

private:
    const char* GetJsonPath() const override { return "UI/others_select_twitter_account.json"; }
    unsigned CollectRecords(Time) override { return given_.accounts.size(); }
    Ref* CreateReturnParam() override { return makeRef<Node>(); }

    void BuildProductPanel(Layout* panel, unsigned index) override {
        using namespace CAppUIUtil;
        const nsTwitter::tAccount& account = given_.accounts[index];
        CAppUIUtil::SetText(panel, "txt_name_1", account.name, true);
        CAppUIUtil::SetText(panel, "txt_id_1", account.screenName, true);
        // The badge stays with the flagged account, while the window follows the taps.
        SetVisible(panel, "img_bdg_select", account.flag);
        SetVisible(panel, "img_window_on", index == selected_);
        SetVisible(panel, "img_window_off", index != selected_);
        CAppUIUtil::OnTap(panel, Se::Tap, [this, index] {
            selected_ = index;
            RefreshProductPanel();
        });
    }

    void BuildOtherLayout(Layout*) override {
        ShowWidget("img_txtfrm", given_.accounts.empty());
        // Decide reads accounts[selected_], which needs at least one account, so an empty list
        // disables the button.
        if (Widget* button = OnTap(1, Se::Decide, [this] { Decide(); }))
            button->setEnabled(!given_.accounts.empty());
    }

    void Decide() {
        using Tweet = CTweetScene::CInitParam;
        // A tweet already waiting behind the login is reused with its account changed, so its
        // other contents are kept. Otherwise a plain one is made to carry the id, which
        // CTwitterAuthMenu reads from nextParam.
        auto* login = CTwitterAuthParam::Of(given_.next.get());
        auto* tweet = login ? dynamic_cast<Tweet*>(login->nextParam.get()) : nullptr;
        if (!tweet) tweet = Tweet::create(Tweet::Plain, 0);
        tweet->twitterId = given_.accounts[selected_].id;
        // Without a next step the scene name is null, and CTwitterAuthMenu::Finish then pops with
        // the tweet instead of opening the dialog.
        const char* nextScene = given_.next ? "menu_tweet_dialog" : nullptr;
        ReplaceScene("twitter_auth", true, CTwitterAuthParam::create(nextScene, tweet));
    }

    tTwitterAccounts given_;
    unsigned selected_ = 0;
};

const CSceneFactoryMethod kScene("twitter_account", SceneOf<CTwitterAccount>);

}  // namespace
