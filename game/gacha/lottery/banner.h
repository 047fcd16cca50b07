// The pages that turn above a gacha's buttons: each advertises the gacha, or presents a character that it may
// bring.
#pragma once

#include <map>

#include "engine/base/ref.h"
#include "game/gacha/lottery/rules.h"

class CCharaMenu;
class CMenuDialogBaseNode;
class Layout;
class UIIndexView;

// On the screen for as long as it lives.
class CGachaBanner {
public:
    // In the place of the layout's "scroll_banner" and "checkbox_1". The first detail names the pages.
    CGachaBanner(CMenuDialogBaseNode* owner, Time now, const tGachaParam& gacha,
                 const CGachaTrait::Details& details);
    CGachaBanner(const CGachaBanner&) = delete;
    ~CGachaBanner();

private:
    struct tPage {
        std::string picture, charaId;
    };
    static std::vector<tPage> CollectResources(const CGachaTrait::Details& details);

    void CreateView(Time now, const tGachaParam& gacha, const std::vector<tPage>& pages);
    void CreateIndex(size_t count);
    void CreateCharacterView(Layout* panel, const tPage& page);
    void CreateModels(const std::vector<tPage>& pages);
    void OnPage(int index);

    CMenuDialogBaseNode* owner_;
    RefPtr<UIIndexView> view_;
    RefPtr<Layout> dots_;
    std::multimap<int, CCharaMenu*> models_;  // by page; each cheers when it comes into view
};
