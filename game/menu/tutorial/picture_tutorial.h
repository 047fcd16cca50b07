// Help that is one picture over the darkened screen. A tap on the picture closes it.
#pragma once

#include "game/app/scene/scene_param.h"
#include "game/data/user/goods/login_bonus.h"
#include "game/menu/tutorial/tutorial_widget.h"

class CPictureTutorial : public CTutorialWidget {
protected:
    // Opens with AnimeIn. False when the layout has no place for the picture.
    bool ShowPicture(Node* parent, int resolutionType, const std::string& picture);
    void Start() override;
    virtual void Callback_OK() { AnimeOut(nullptr); }

private:
    RefPtr<Widget> picture_;
};

// The help of one feature, by the tutorial's number.
class COnePictureTutorial : public CPictureTutorial {
public:
    void TutorialNo(eTutorialNo number, Done closing) override;
    // Where the server keeps what was seen, it is told first.
    void AnimeOut(Done done) override;
};

// What a special login bonus is about, shown over its own screen.
class CLoginBonusSpecialTutorial : public CPictureTutorial {
public:
    using CInitParam = TSceneParam<tLoginEventData>;

    bool Initialize(Ref* param);

protected:
    void Callback_OK() override;
};
