// The button that leads to a family tree. The tree that was fetched last opens at once; another one may be
// fetched only so often, and until then the button is grey and counts the seconds in its text "txt_kkz_num".
#pragma once

#include <functional>
#include <string>

class Button;
struct tUserBreedMachineData;
struct tUserCharaOne;
struct tUserTree;

namespace nsCharaHelper {

// Whose tree it is.
struct tTreeSceneParam {
    std::string userId;
    int slotId = 0;
    std::string charaId;  // or that of the egg
    std::string uniqueId;
    bool isChara = false;  // else an egg

    static tTreeSceneParam Of(const tUserCharaOne& chara, const std::string& userId);
    static tTreeSceneParam Of(const tUserBreedMachineData& egg);
};

// Whether it is the tree that was fetched last.
bool CompMatch(const tTreeSceneParam& param, const tUserTree& tree);
void PushTreeScene(const tTreeSceneParam& param);
void PushTreeScene(const tUserCharaOne& chara, const std::string& userId);

void SetTreeTimer(const tTreeSceneParam& param, Button* button);
// `onTap` is to call PushTreeScene, when the screen has done what must come first.
void InitTreeButton(const tTreeSceneParam& param, Button* button, std::function<void()> onTap);
void InitTreeButton_Chara(const tUserCharaOne& chara, const std::string& userId, Button* button,
                          std::function<void()> onTap);
void InitTreeButton_Egg(const tUserBreedMachineData& egg, Button* button);

}  // namespace nsCharaHelper
