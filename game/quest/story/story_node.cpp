/*
 * Shows one member of a story's stage and moves it. The id decides which picture init creates;
 * picture and balloon are children, to which colour and opacity are handed down. Run starts an
 * action and keeps what it should come to, and Stop uses that to bring the node there at once when
 * the action is cut short.
 */
#include "game/quest/story/story_node.h"

#include "engine/ui/widgets.h"
#include "game/app/stage/screen.h"
#include "game/ui/chara/vexa_spine.h"
#include "game/ui/xae/xae.h"

namespace {

// Effects keep their variants between the labels "start1" and "end1", "start2" and "end2", and so on.
std::string label(const char* word, int64_t number) { return word + std::to_string(number); }

}  // namespace

bool CStoryNode::init(const std::string& id) {
    setName(id);
    picture_ = CreatePicture(id);
    if (picture_) addChild(picture_, 0, "chara");
    if (id.ends_with("_ae")) ShowExpression(0);

    balloon_ = CAppXae::create("emo_icon_ae");
    addChild(balloon_, 1, "icon");
    balloon_->setVisible(false);
    balloon_->setPosition(id.ends_with("_sp") ? Vec2{-60, 440} : Vec2{-40, 180});
    // Comes after both children are added, as it is passed on to those present. The node begins
    // unseen until its opacity is raised.
    setOpacity(0);
    return true;
}

Node* CStoryNode::CreatePicture(const std::string& id) {
    if (id.ends_with("_sp")) {
        auto* skeleton = CVexaOutlineSpine::create();
        skeleton->createWithFile("motion/" + id + ".json", "motion/" + id + ".atlas",
                                 "motion/" + id + "_l.png");
        skeleton->SetShader(CVexaSpine::kNormal, /*force=*/true);
        skeleton->Play(0, /*loop=*/true, 0);
        return skeleton;
    }
    if (id.ends_with("_ae")) {
        // Moves the node itself, not just the picture, so the balloon shifts along with it.
        setPosition(CAppTool::WidgetResolutionOffsetVecForX(1));
        return CAppXae::create(id);
    }
    if (id.starts_with("sty")) {
        ImageView* background = ImageView::create();
        background->setPosition(CAppTool::WinCenter());
        // A texture that fails to load leaves the node without a picture, and then it is neither
        // background nor figure.
        return background->loadTexture("story/" + id + ".png") ? background : nullptr;
    }
    if (!id.starts_with("spr")) return nullptr;
    if (SpriteFrameCache::get().contains(id + ".png")) return Sprite::createWithFrameName(id + ".png");
    return Sprite::create("story/" + id + ".png");
}

// Only "sty" ids get an ImageView, so the type tells. Another kind of picture derived from it
// would count as a background too.
bool CStoryNode::IsBackground() const { return dynamic_cast<ImageView*>(picture_); }

void CStoryNode::setColor(Color3 color) {
    Node::setColor(color);
    for (auto& child : getChildren()) child->setColor(color);
}

void CStoryNode::setOpacity(uint8_t opacity) {
    Node::setOpacity(opacity);
    for (auto& child : getChildren()) child->setOpacity(opacity);
    setVisible(opacity > 0);  // who has left the stage isn't drawn
}

void CStoryNode::ShowExpression(int number) {
    if (auto* skeleton = dynamic_cast<CVexaSpine*>(picture_)) skeleton->Play(number, /*loop=*/false, 0);
    if (auto* effect = dynamic_cast<CAppXae*>(picture_)) {
        effect->Play(0, /*loop=*/true);
        effect->SetLabelLoop(label("start", number + 1ll), label("end", number + 1ll));
        effect->CurrentFrame(effect->LabelFrame(label("start", number + 1ll)));
    }
}

// Each feeling is drawn twice, for either side, and is not mirrored with its figure.
void CStoryNode::ShowBalloon(int feeling) {
    if (!picture_) return;
    // Feeling 2 gives 5 while the scale is positive and 6 otherwise.
    int64_t variant = 2ll * feeling + (getScaleX() > 0 ? 1 : 2);
    balloon_->setVisible(true);
    // Scales of parent and child multiply: -1 times -1 is 1, which undoes the mirroring.
    balloon_->setScaleX(getScaleX());
    balloon_->PlayLabel(label("start", variant), label("end", variant));
}

void CStoryNode::Run(Action* action, std::function<void()> finish) {
    // The values are copied now, before the action changes them: a shake begun at x 100 and
    // stopped at 104 goes back to 100.
    auto restore = [this, place = getPosition(), turn = getRotation(), x = getScaleX(), y = getScaleY()] {
        setPosition(place);
        setRotation(turn);
        setScale(x, y);
    };
    // There is room for one end only. A second Run replaces that of the first without calling it.
    finish_ = finish ? std::move(finish) : restore;
    runAction(action);
}

void CStoryNode::Stop() {
    if (!stops_) return;
    // What has come to its end by itself may have been moved on since.
    if (getNumberOfRunningActions() == 0) finish_ = nullptr;
    // The action has to be gone before its end is applied, or it could move the node away again.
    stopAllActions();
    callOnce(finish_);
}
