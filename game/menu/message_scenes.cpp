/*
 * Turns table rows into dialog scenes that share one class. CMessageScenes copies each row into a
 * map and registers its scene name. CMessageScene later finds the row by that name and gives it to
 * a CMessageDialog, which gets its text, caption and action from it.
 */
#include "game/menu/message_scenes.h"

#include <map>

#include "game/data/rules/labels.h"
#include "game/menu/menu_dialog.h"
#include "game/menu/scene_wrappers.h"

namespace {

using TextParam = TMenuDialog<std::string>::CInitParam;

// Made by whoever asks first: the tables register while the program loads, in any order.
std::map<std::string, tMessageScene>& rows() {
    static auto& all = *new std::map<std::string, tMessageScene>;
    return all;
}

class CMessageDialog : public TMenuDialog<> {
public:
    bool Initialize(Ref* param) override {
        // Fetched once and kept, because SetUp runs before each showing, while GivenMessage moves
        // the text out of the parameter.
        text_ = row->text(param);
        return TMenuDialog::Initialize(param);
    }
    const tMessageScene* row = nullptr;

private:
    void SetUp() override {
        auto then = [this] { row->then ? row->then(*this) : PopScene(); };
        Text("txt_main", text_);
        const char* key = row->captionKey;
        Choice(1, key ? CGameTool::Caption(key, row->caption) : row->caption, Se::Decide, then);
        if (row->backKey) BackKeyCloses(then, Se::Decide);
    }
    std::string text_;
};

class CMessageScene : public TScreenScene<CMessageDialog> {
    bool Initialize(Ref* param) override {
        auto* dialog = makeRef<CMessageDialog>();
        // Has to be set before Initialize, which reads it. The address holds when further rows are
        // added, since a std::map doesn't move its elements.
        dialog->row = &rows().at(GetSceneName());
        return dialog->Initialize(param) && Host(dialog);
    }
};

}  // namespace

Ref* MessageParam(const std::string& text) { return TextParam::Create(nullptr, text); }

std::string GivenMessage(Ref* param) {
    return TextParam::Is(param) ? static_cast<TextParam*>(param)->Receive() : "";
}

CMessageScenes::CMessageScenes(std::initializer_list<tMessageScene> table) {
    for (const tMessageScene& row : table) {
        rows()[row.scene] = row;
        CSceneFactoryMethod(row.scene, ISceneFactoryMethod<CMessageScene>, row.paramOfText);
    }
}
