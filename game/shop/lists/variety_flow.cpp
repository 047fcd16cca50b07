// Around the variety shop: what follows the request for new lineups, the notice that one has run out, and the
// look at a character that is for sale.
#include "game/app/base/text/texts.h"
#include "game/data/device/save_data.h"
#include "game/data/master/chara/chara_param.h"
#include "game/data/master/goods/shop_param.h"
#include "game/data/master/string_param.h"
#include "game/data/user/goods/shop.h"
#include "game/menu/message_scenes.h"
#include "game/menu/relay.h"
#include "game/menu/routes/detail_openers.h"
#include "game/menu/scene_wrappers.h"
#include "game/shop/dialogs/record_param.h"

namespace {

// New lineups bring the next banners.
class CShopVarietyProcess : public CRelay {
    virtual void Transit(Ref* param) = 0;
    void Step(Ref* param) override {
        uint8_t ticks = tSaveData::Instance().GetShopLineupTicks();
        tShop::Instance().lineupTick = ticks;
        tSaveData::Instance().SetShopLineupTicks(static_cast<uint8_t>(ticks + 1));
        Transit(param);
    }
};

class CShopVarietyPreprocess : public CShopVarietyProcess {
    void Transit(Ref* param) override { ReplaceScene("menu_shopvariety", false, param); }
};

class CShopVarietyPostprocess : public CShopVarietyProcess {
    void Transit(Ref*) override { PopScene(); }
};

// Lies between the list and the character's page, so that the list stays as it is when the player comes back.
class CShopVarietyDetail : public CRelay {
public:
    bool Initialize(Ref* param) override {
        CRelay::Initialize(param);
        Darken();
        return true;
    }

private:
    void Step(Ref* param) override {
        const tShopVarietyParam* goods = RecordOf<tShopVarietyParam>(param);
        const tCharaParam* chara = goods ? tCharaParam::Find(goods->productId) : nullptr;
        if (!chara || std::exchange(wasShown_, true)) return Dismiss();
        CGameTool::Scene::PushCharaDetail_Library(*chara, this);
    }
    bool wasShown_ = false;
};

const CSceneFactoryMethod kScenes[] = {
    {"menu_shopvarietypreprocess", SceneOf<CShopVarietyPreprocess>},
    {"menu_shopvarietypostprocess", SceneOf<CShopVarietyPostprocess>},
    {"menu_shopvarietydetail", SceneOf<CShopVarietyDetail>},
};

const CMessageScenes kExpired{{
    .scene = "menu_shopvarietyexpired",
    .text = [](Ref*) { return tStringParam::Value("Shop.Variety.Expired.Notice"); },
    .caption = gCommonText_Yes,
    .then = [](CMenuDialog& notice) { notice.ReplaceScene("shopvarietyrefresh_t", false); },
}};

}  // namespace
