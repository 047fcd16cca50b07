// The three small screens that change the list of partners. Each gets the value as it is and pops with the
// new one.
#pragma once

#include "game/app/scene/scene_param.h"
#include "game/menu/menu_dialog.h"

namespace nsMenu::nsBreed {

template <class Screen>
class TPartnerChoice : public TMenuDialog<unsigned> {
public:
    struct tResult {
        unsigned value;
    };
    using CResultParam = TSceneParam<tResult>;

protected:
    void Answer(unsigned value) {
        Close([this, value] { PopScene(true, CResultParam::create(value)); });
    }
};

class CBreedOpponentSort : public TPartnerChoice<CBreedOpponentSort> {
public:
    static std::string GetItemName(unsigned sortType);

private:
    const char* GetJsonPath() const override { return "UI/breed_select_sort_dialog.json"; }
    void SetUp() override;
    void OnSwitchedButton(unsigned sortType);
};

// Shows nothing: there is only one other order.
class CBreedOpponentOrder : public TPartnerChoice<CBreedOpponentOrder> {
public:
    static std::string GetItemName(unsigned orderType);

private:
    Unit CreateDialogUnit(Ref* param) override;
};

class CBreedOpponentRefine : public TPartnerChoice<CBreedOpponentRefine> {
public:
    static std::string GetItemName(unsigned word);

private:
    const char* GetJsonPath() const override { return "UI/breed_select_refine_dialog.json"; }
    void SetUp() override;
    void Change(unsigned word);
};

}  // namespace nsMenu::nsBreed
