// What the scripts of animated objects can do with their node (game/quest/map/object_controller.h).
#include "engine/action/actions.h"
#include "engine/ui/widgets.h"
#include "game/app/base/dice.h"
#include "game/app/script/lua_module.h"
#include "game/app/stage/drawing.h"
#include "game/app/stage/nodes.h"
#include "game/app/stage/screen.h"
#include "game/battle/lua/modules.h"
#include "game/quest/map/comet.h"
#include "game/ui/xae/xae.h"

namespace nsObjectController {

// Scripts pass actions on as handles, so all have one type.
using Step = IntervalAction;

// The object a script works with. It holds its node weakly, as the script may outlive it, and
// keeps the shader and the scheduled actions alive between calls.
class CLua {
public:
    static constexpr const char* kScriptName = "CLua";
    explicit CLua(Node* node) : node_(node) {}

    // Never gives null. Once the node has gone, an empty one takes its place, so that scripts can
    // go on setting positions without effect on the screen. It is kept in nobody_ because node_
    // alone would let it die at once, and later calls get the same one.
    Node* node() {
        if (!node_) node_ = (nobody_ = Node::create()).get();
        return node_.get();
    }

    // The sprite that carries the picture of a widget.
    Sprite* FindSprite() {
        auto* widget = dynamic_cast<PictureWidget*>(node());
        return widget ? PictureWidget::spriteOf(widget->getRenderer()) : nullptr;
    }

    void SetGameShader(const char* name) {
        Sprite* sprite = FindSprite();
        Program* program = CAppTool::GLProgram(name ? name : "");
        // On a missing sprite or program the earlier shader stays in place, both on the sprite and
        // in the member.
        if (!sprite || !program) return;
        // Kept so that SetUniformFloat can write to it afterwards.
        shader = ProgramState::shared(program);
        sprite->setProgramState(shader.get());
    }

    // Gives the comet its course and starts it. Positions, durations and delays are passed as
    // functions, not as drawn values, so each call of one draws a new random number.
    void PlayComet(CComet* comet, const char* name, float x, float y, float startX, float startY1,
                   float startY2, float endX, float endY1, float endY2, float duration1, float duration2,
                   float delay1, float delay2, int opacity, bool) {
        if (!comet) return;
        using CAppTool::RandArea;
        // The functions copy the numbers they use, because they are kept beyond this call.
        comet->SetMoveParam({.start =
                                 [=] {
                                     // The start varies only in height; its horizontal place is
                                     // fixed.
                                     return Vec2{startX, RandArea(startY1, startY2)};
                                 },
                             .end =
                                 [=](float y) {
                                     // This y is the function's own argument, not the position set
                                     // below. The end lies lower by the two given amounts: for a y
                                     // of 300 with 50 and 80, it falls between 250 and 220.
                                     return Vec2{endX, RandArea(y - endY1, y - endY2)};
                                 },
                             .duration = [=] { return RandArea(duration1, duration2); },
                             .delay = [=] { return RandArea(delay1, delay2); },
                             .opacity = static_cast<uint8_t>(opacity)});
        // The course is set before this, so that the comet has it when it starts.
        comet->Play(name ? name : "");
        comet->setPosition(x, y);
    }

    // Lists the scheduled actions without emptying the schedule. A script must clear it before it
    // gathers the next group, or the old steps come along again.
    Sequence::Steps Steps() const {
        Sequence::Steps steps;
        for (auto& step : schedule) steps.push_back(step.get());
        return steps;
    }

    RefPtr<ProgramState> shader;  // the one that was set last
    // Holds a reference to each action, so that it survives from one script call to the next until
    // it is grouped.
    std::vector<RefPtr<Step>> schedule;

private:
    WeakPtr<Node> node_;
    RefPtr<Node> nobody_;  // stands in for a node that has gone
};

// 0 for any other word.
int ToGL(const char* word) {
    // Just these words are known. As a blend factor, the 0 for any other word means GL_ZERO.
    const std::pair<std::string_view, int> kWords[] = {
        {"GL_ONE", 1}, {"GL_SRC_ALPHA", 770}, {"GL_LINEAR", 9729}, {"GL_REPEAT", 10497}};
    // The null check must come first, since comparing a string view with a null pointer is
    // undefined.
    for (auto& [name, value] : kWords)
        if (word && name == word) return value;
    return 0;
}

// The effect belongs to the node as its child; the script gets a handle to pass to Xae_Play.
// Nothing is played yet.
CAppXae* AddXae(CLua* self, const char* name, const char* file) {
    auto* effect = CAppXae::create(file ? file : "");
    effect->setName(name ? name : "");
    self->node()->addChild(effect);
    return effect;
}

// A null handle is ignored. Stretching can only be switched on here: false leaves the player as it
// is.
void PlayXae(CLua*, CAppXae* effect, unsigned animation, bool loop, bool stretch) {
    if (!effect) return;
    effect->Play(animation, loop);
    if (stretch) effect->pPlayer()->SetStretchingTexel(true);
}

void SetTextureParam(CLua*, const char* image, const char* minFilter, const char* magFilter,
                     const char* wrapS, const char* wrapT) {
    // A null image is looked up as an empty name, and if no texture is found nothing is set.
    if (auto* texture = CAppTool::pTexture(image ? image : ""))
        texture->setParameters(ToGL(minFilter), ToGL(magFilter), ToGL(wrapS), ToGL(wrapT));
}

// Adds a comet without a course; PlayComet gives it one and starts it.
CComet* AddComet(CLua* self) {
    auto* comet = CComet::create();
    self->node()->addChild(comet);
    return comet;
}

using nsLua::Call;

// Every entry takes the CLua object first, even those that leave it unnamed because they need
// neither node nor schedule. Xae_Play is listed twice, with and without the stretch argument.
const nsLua::Function kMethods[] = {
    {"SetPosition", Call<+[](CLua* self, float x, float y) { self->node()->setPosition(x, y); }>},
    {"SetRotation", Call<+[](CLua* self, float degrees) { self->node()->setRotation(degrees); }>},
    {"SetScale", Call<+[](CLua* self, float x, float y) { self->node()->setScale(x, y); }>},
    {"SetSpriteFlipped", Call<+[](CLua* self, bool x, bool y) {
         Sprite* sprite = self->FindSprite();
         // Flipping concerns the sprite inside a picture widget, so for other nodes this does
         // nothing.
         if (!sprite) return;
         sprite->setFlippedX(x);
         sprite->setFlippedY(y);
     }>},
    {"SetBlendFunc", Call<+[](CLua* self, const char* source, const char* destination) {
         if (Sprite* sprite = self->FindSprite()) sprite->setBlendFunc({ToGL(source), ToGL(destination)});
     }>},
    {"SetGameShader", Call<&CLua::SetGameShader>},
    {"SetUniformFloat", Call<+[](CLua* self, const char* name, float value) {
         // Has no effect until SetGameShader has succeeded once.
         if (self->shader && name) self->shader->setFloat(name, value);
     }>},
    {"SetTextureParam", Call<&SetTextureParam>},

    {"AddXae", Call<&AddXae>},
    {"Xae_Play", Call<+[](CLua* self, CAppXae* effect, unsigned animation, bool loop) {
         // The shorter form is the longer one without stretching.
         PlayXae(self, effect, animation, loop, false);
     }>},
    {"Xae_Play", Call<&PlayXae>},
    {"AddComet", Call<&AddComet>},
    {"PlayComet", Call<&CLua::PlayComet>},
    {"IsNeedRePlay", Call<+[](CLua*, CComet* comet) { return comet && comet->IsNeedRePlay(); }>},

    {"RunAction", Call<+[](CLua* self, Step* action) {
         // A new action replaces what is running instead of joining it. A null action therefore
         // just stops the node; to run several together, group them with Spawn first.
         self->node()->stopAllActions();
         if (action) self->node()->runAction(action);
     }>},
    {"CreateAction_MoveTo", Call<+[](CLua*, float seconds, float x, float y) -> Step* {
         // Like the other CreateAction entries, this only makes the action; it takes effect when
         // RunAction gets it, alone or within a group. The declared return type turns each kind
         // into the common Step.
         return MoveTo::create(seconds, {x, y});
     }>},
    {"CreateAction_RotateTo",
     Call<+[](CLua*, float seconds, float degrees) -> Step* { return RotateTo::create(seconds, degrees); }>},
    {"CreateAction_ScaleTo", Call<+[](CLua*, float seconds, float x, float y) -> Step* {
         return ScaleTo::create(seconds, {x, y});
     }>},
    {"CreateAction_TintTo",
     Call<+[](CLua*, float seconds, uint8_t red, uint8_t green, uint8_t blue) -> Step* {
         return TintTo::create(seconds, {red, green, blue});
     }>},
    {"CreateAction_FadeTo",
     Call<+[](CLua*, float seconds, uint8_t opacity) -> Step* { return FadeTo::create(seconds, opacity); }>},
    {"CreateAction_BezierTo",
     Call<+[](CLua*, float seconds, float x1, float y1, float x2, float y2, float x, float y) -> Step* {
         // The last pair of coordinates is where the path ends; the two before it shape the curve.
         return BezierTo::create(seconds, {x1, y1}, {x2, y2}, {x, y});
     }>},
    {"CreateAction_Ease", Call<+[](CLua*, unsigned type, Step* action) -> Step* {
         return CAppTool::CreateEaseAction(static_cast<int>(type), action);
     }>},
    {"CreateAction_RepeatForever",
     Call<+[](CLua*, Step* action) -> Step* { return action ? RepeatForever::create(action) : nullptr; }>},
    // What the schedule holds, side by side or one after the other.
    {"ClearActionSchedule", Call<+[](CLua* self) { self->schedule.clear(); }>},
    {"AddActionSchedule", Call<+[](CLua* self, Step* action) {
         // Null actions are dropped, for instance what CreateAction_RepeatForever gives for a null
         // argument, so the groups below never contain one.
         if (action) self->schedule.push_back(action);
     }>},
    {"CreateAction_Spawn", Call<+[](CLua* self) -> Step* { return Spawn::create(self->Steps()); }>},
    {"CreateAction_Sequence", Call<+[](CLua* self) -> Step* { return Sequence::create(self->Steps()); }>},

    {"AppTool_RandArea", Call<+[](CLua*, float from, float to) { return CAppTool::RandArea(from, to); }>},
    {"WinSizeWidth", Call<+[](CLua*) { return CAppTool::WinSize().width; }>},
    {"WinSizeHeight", Call<+[](CLua*) { return CAppTool::WinSize().height; }>},
};

}  // namespace nsObjectController

int tolua_vexaObjectController_open(lua_State* lua) {
    using nsObjectController::CLua;
    // The module has no free functions: scripts make a CLua from the node handle and call
    // everything on it.
    return nsLua::Open(lua, {}, {nsLua::MakeClass<CLua, Node*>(nsObjectController::kMethods)});
}
