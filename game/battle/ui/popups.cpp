/*
 * Builds and plays the battle's pooled popups. Each object is laid out once in `init`, which the
 * pool brings about, and after that it is only restarted: the caller takes it, gives it a text or
 * value, adds it to a layer and calls `Start`. From then on an effect or a tracer runs the show.
 * Its end callback sets `finished_`, and the next `update` takes the node off its layer, while the
 * pool's reference keeps it alive for the next use.
 */
#include "game/battle/ui/popups.h"

#include "game/app/base/dice.h"
#include "game/app/stage/nodes.h"
#include "game/app/stage/screen.h"
#include "game/battle/ui/null_tracer.h"
#include "game/ui/layout/look.h"
#include "game/ui/widget/number.h"
#include "game/ui/xae/xae.h"

namespace nsBattle::nsUI {
namespace {

constexpr const char* kSheet = "UI/pack_btl.plist";

void Cascade(Node* node) {
    CAppTool::SetCascadeColorEnabled(node, true);
    CAppTool::SetCascadeOpacityEnabled(node, true);
}

// The effect is played before it is added. The parent holds it afterwards, so callers keep only a
// plain pointer.
CAppXae* AddEffect(Node* parent, const char* name) {
    CAppXae* effect = CAppXae::create(CAppXae::FixName(name));
    effect->Play();
    parent->addChild(effect);
    return effect;
}

}  // namespace

// --- Balloons ---

CBalloon* CBalloon::create(const std::string& text) {
    CBalloon* balloon = TPool<CBalloon>::TakeIfThere();
    if (balloon) balloon->SetString(text);
    return balloon;
}

bool CBalloon::init() {
    root_ = CAppTool::pWidgetLayout("UI/battle_hukidashi.json", 0);
    if (root_) {
        frame_ = CAppUIUtil::GetImage(root_, "btl_hukidashi");
        text_ = CAppUIUtil::GetText(root_, "btl_txt_hukidashi");
        root_->setVisible(false);
        addChild(root_);
    }
    motion_ = AddEffect(this, "dna_frm");
    Cascade(this);
    return true;
}

// The frame is widened by the text's left margin on both sides: a text 100 wide at scale 0.5 with
// its left at 12 gives 50 + 24 = 74. The height is that of the text, unscaled.
void CBalloon::SetString(const std::string& text) {
    if (!text_) return;
    text_->setString(text);
    auto [width, height] = text_->getContentSize();
    float margin = text_->getPositionX();
    if (frame_) frame_->setContentSize({width * text_->getScaleX() + 2 * margin, height});
}

void CBalloon::Start(int type) {
    if (root_) {
        root_->setVisible(true);
        // Transparent until `update` first makes it follow the effect's layer, so the balloon
        // doesn't flash up in its old state.
        root_->setOpacity(0);
    }
    motion_->pUnit()->Play();
    motion_->EndDelegate([this] { finished_ = true; });
    if (type == kDna || type == kFieldEffect)
        CAppUIUtil::SetTextureWithPList(frame_, type == kDna ? "btl_frm03.png" : "btl_frm04.png");
    // A reused balloon comes back with this still true from its last run, and `update` would
    // remove it at once.
    finished_ = false;
    scheduleUpdate(1);  // after its effect
}

void CBalloon::update(float) {
    gFollowLayer(root_, *motion_, "dna_frm");
    if (!finished_) return;
    if (root_) root_->setVisible(false);
    removeFromParent(false);
}

// --- Numbers ---

bool CNumber::init() {
    constexpr unsigned kDigits = 5;
    constexpr bool kShowsZeros = false, kClamps = true;
    ImageView* model = ImageView::create();
    // The names come from virtual methods, so one `init` serves all kinds of numbers. That works
    // because the pool calls it on the finished object, not from a constructor.
    CAppUIUtil::SetTextureWithPList(model, NumberTexture(), kSheet);
    digits_ = UINumberWidget::create(model, kDigits, UINumber::kCenter, kShowsZeros, kClamps);
    digits_->SetMargin(-4);
    addChild(digits_);
    tracer_ = CXaeNullTracer::create(TrackingName(), TrackingLayer());
    digits_->addChild(tracer_);
    Cascade(this);
    digits_->setOpacity(0);
    return true;
}

void CNumber::Value(unsigned value) { digits_->SetValue(value); }
unsigned CNumber::Value() const { return digits_->GetValue(); }

void CNumber::Start() {
    digits_->setOpacity(0);
    tracer_->Start();
    tracer_->SetFinishedListener([this] { finished_ = true; });
    finished_ = false;
    scheduleUpdate();
}

void CNumber::update(float) {
    if (finished_) removeFromParent(false);
}

bool CNumberDamage::init() {
    SpriteFrameCache::get().addSheet(kSheet);
    spark_ = AddEffect(this, "ef01_0830");
    for (std::string texture : {"hit01", "hit02a", "hit02b", "hit03"})
        spark_->ChangeTexture(texture, texture + ".png");
    // The base comes last: the sheet must be loaded before it asks for the number texture.
    return CNumber::init();
}

void CNumberDamage::Start() {
    CNumber::Start();
    spark_->pUnit()->Play();
    // Hidden, not removed, because the next `Start` needs the spark again.
    spark_->EndDelegate([this] { spark_->setVisible(false); });
    spark_->setRotation(360 * CAppTool::Rand());
    spark_->setVisible(true);
    spark_->setPosition(Vec2{CAppTool::RandArea(-16, 16), CAppTool::RandArea(-16, 16)});
}

}  // namespace nsBattle::nsUI
