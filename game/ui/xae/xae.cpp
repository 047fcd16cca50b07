/*
 * Loads effects by name and plays them as nodes on a screen, one unit at a time, through a
 * CXAEPlayer added as a child. init hooks the player's functions up to this node, so that ends,
 * label stops and markers come back here; a marker can be a command that adds a particle, another
 * effect or a layout, or plays a sound. Colour, loop and shader settings do nothing before there
 * is a unit, and Play makes a new one, so they have to come after it.
 */
#include "game/ui/xae/xae.h"

#include "engine/base/missing.h"
#include "engine/render/program.h"
#include "engine/render/sprite_frame.h"
#include "engine/ui/widgets.h"
#include "game/app/base/io/files.h"
#include "game/app/sound/sound.h"
#include "game/app/stage/particle.h"
#include "game/app/stage/screen.h"

namespace {

constexpr const char* kOutro = "PlayOut";  // the key of what waits for it

std::function<std::string(const std::string&)> fixName;

// What follows a prefix, or nothing.
bool StartsWith(const std::string& text, std::string_view prefix, std::string* rest) {
    if (!text.starts_with(prefix)) return false;
    *rest = text.substr(prefix.size());
    return true;
}

void Place(Node* node, const Mat4& transform) {
    Vec3 place, scale;
    Quaternion rotation;
    transform.decompose(&place, &rotation, &scale);
    node->setPosition(place.x, place.y);
    node->setRotation(rotation);
    node->setScale(scale.x, scale.y);
}

}  // namespace

tXAEImage tXAEImage::Load(const std::string& name) {
    // A name with a dot is taken as a path as it stands; the others go through FixName.
    std::string path = name.find('.') == std::string::npos ? CAppXae::FixName(name) : name;
    uint32_t size = 0;
    CAppTool::Data file = CAppTool::pData(path, &size);
    tXAEImage result;
    if (file) {
        result.image = nsXAE::tImage::Read({file.get(), size});
        if (!result.image) missing::report("effect", path);
    }
    // A file that is absent or can't be read plays as an empty effect, so there is an image to
    // work with below.
    if (!result.image) result.image = nsXAE::tImage::Empty();
    // Without a slash rfind gives npos, npos + 1 wraps to 0 and the folder is empty.
    result.textures = nsXAE::CXAETextureCache::Create(*result.image, path.substr(0, path.rfind('/') + 1));
    return result;
}

std::string CAppXae::FixName(const std::string& name) { return fixName ? fixName(name) : name; }

void CAppXae::SetFixNameFunc(std::function<std::string(const std::string&)> function) {
    fixName = std::move(function);
}

bool CAppXae::init(const tXAEImage& image) {
    player_ = nsXAE::CXAEPlayer::CreatePlayer(image.image, image.textures);
    addChild(player_.get());
    // What is told may take this effect off the screen while the player is still at work.
    WeakPtr self(this);
    player_->onEnd = [self](CUnit*, bool root) {
        if (self) self->OnEnd(root);
    };
    player_->onLabelStop = [self](CUnit*) {
        if (self) callOnce(self->stop_);
    };
    player_->onMarker = [self](const std::string& marker, const Mat4& transform, bool again) {
        if (self) self->OnMarker(marker, transform, again);
    };
    return true;
}

// --- Playing ---

void CAppXae::Play(size_t animation, bool loop) {
    // An outro still waiting from PlayInOut would cut into the new animation.
    unschedule(kOutro);
    // Colour, shaders and label settings of the old unit go with it; exchanged pictures belong to
    // the player and stay.
    player_->DestroyUnit(unit_);
    unit_ = player_->CreateUnit(animation);
    unit_->Play();
    unit_->Loop(loop);
}

void CAppXae::PlayIn() {
    Play(0, true);
    // With loop at 30 and out at 90, it plays from 0 to 90 and then goes back to 30. When a label
    // is missing, the whole animation loops.
    unit_->SetLabelLoop("loop", "out");
}

void CAppXae::PlayOut(const std::string& label) {
    if (!unit_) Play();
    // With the loop of PlayIn still on, a jump to its end would wrap straight back. An unknown
    // label starts from frame 0.
    unit_->Loop(false);
    unit_->CurrentFrame(static_cast<float>(unit_->LabelFrame(label)));
}

void CAppXae::PlayInOut(float seconds, bool addLoopStart) {
    PlayIn();
    if (addLoopStart) seconds += static_cast<float>(LabelFrame("loop")) / 60;
    // The key has to be the text of kOutro, or Play couldn't cancel it.
    scheduleOnce(
        "PlayOut", [this](float) { PlayOut(); }, seconds);
}

void CAppXae::PlayLabel(TextView from, TextView to) {
    // A unit that is there is restarted, not replaced, and so keeps its colour and shaders.
    unit_ ? unit_->Play() : Play();
    if (!from.empty()) PlayOut(from.str());
    // SetLabelStop leaves the old stop in place when its label is missing, so that is cleared
    // first.
    unit_->ResetLabelStop();
    if (!to.empty()) unit_->SetLabelStop(to.str());
}

void CAppXae::Loop(bool loop) {
    if (unit_) unit_->Loop(loop);
}

bool CAppXae::SetLabelLoop(const std::string& start, const std::string& end) {
    return unit_ && unit_->SetLabelLoop(start, end);
}

void CAppXae::ResetLabelLoop() {
    if (unit_) unit_->ResetLabelLoop();
}

void CAppXae::CurrentFrame(float frame) {
    if (unit_) unit_->CurrentFrame(frame);
}

// --- What is told ---

void CAppXae::EndDelegate(std::function<void()> function, bool rootOnly) {
    end_ = std::move(function);
    endOfRootOnly_ = rootOnly;
}

void CAppXae::OnEnd(bool root) {
    if (root || !endOfRootOnly_) callOnce(end_);
}

void CAppXae::OnMarker(const std::string& marker, const Mat4& transform, bool again) {
    // The function may remove this effect, which has to live until the end of this call.
    RefPtr<Node> held(this);
    // The function hears repeats as well and returns true to keep the marker for itself; the
    // commands below run only on the first telling.
    if (marker_(this, marker, transform) || again) return;
    std::string name;
    if (StartsWith(marker, "pe:", &name)) {
        CAppParticle* particle = CAppParticle::create(name);
        particle->AutoRelease(true);
        Place(particle, transform);
        addChild(particle);
    } else if (StartsWith(marker, "ae:", &name)) {
        AddEffect(marker, name, transform);
    } else if (StartsWith(marker, "se:", &name)) {
        gPlaySE(name);
    } else if (StartsWith(marker, "jin:", &name)) {
        gPlayEnvironment(name.c_str(), false);
    } else if (StartsWith(marker, "ui:", &name)) {
        Node* layout =
            IsThere(marker, transform) ? nullptr : CAppTool::pWidgetLayout(CAppTool::FixNameUI(name), 1);
        if (!layout) return;
        layout->setName(marker);
        Place(layout, transform);
        addChild(layout);
    }
}

// What stays for good comes only once to a place, however often a loop passes its marker.
bool CAppXae::IsThere(const std::string& marker, const Mat4& transform) const {
    // Compared exactly: if the marker's layer has moved since, it is another place.
    Vec2 place{transform.m[12], transform.m[13]};
    return std::ranges::any_of(getChildren(), [&](const RefPtr<Node>& child) {
        return child->getName() == marker && child->getPosition() == place;
    });
}

void CAppXae::AddEffect(const std::string& marker, const std::string& name, const Mat4& transform) {
    // What has ended shows its last frame until its marker comes again.
    const Children before = getChildren();
    // Goes through a copy, since removing an effect changes the list of children.
    for (auto& child : before) {
        auto* effect = dynamic_cast<CAppXae*>(child.get());
        if (effect && effect->getName() == marker && effect->IsFinished()) effect->removeFromParent();
    }
    std::string looping;
    bool loops = StartsWith(name, "loop:", &looping);
    if (loops && IsThere(marker, transform)) return;
    CAppXae* effect = create(loops ? looping : name);
    // The whole marker is the name, because the searches for ended and present effects go by it.
    effect->setName(marker);
    effect->Play();
    // Has to follow Play, which makes the unit; it turns looping on by itself.
    if (loops) effect->SetLabelLoop("loop", "loop_end");
    Place(effect, transform);
    addChild(effect);
}

// --- Looks ---

void CAppXae::Color(const Color4F& color) {
    if (unit_) unit_->Color(color);
}

void CAppXae::Color(uint8_t red, uint8_t green, uint8_t blue) {
    if (unit_) Color({red / 255.0f, green / 255.0f, blue / 255.0f, unit_->Color().a});
}

void CAppXae::OpacityF(float opacity) {
    if (!unit_) return;
    Color4F color = unit_->Color();
    color.a = opacity;
    Color(color);
}

void CAppXae::setColor(Color3 color) {
    Node::setColor(color);
    Color(color.r, color.g, color.b);
}

void CAppXae::setOpacity(uint8_t opacity) {
    Node::setOpacity(opacity);
    Opacity(opacity);
}

void CAppXae::ChangeTexture(const std::string& texture, const std::string& image) {
    int index = player_->TextureIndex(texture);
    if (index < 0) return;
    if (SpriteFrameCache::get().contains(image)) {
        SpriteFrame* frame = SpriteFrameCache::get().find(image);
        // A sprite frame is a part of its texture, so the rectangle and its turn are told right
        // after.
        player_->ChangeTexture(frame->getTexture(), index, false);
        player_->ChangeTextureCoordinate(frame->getRect(), index, frame->isRotated());
    } else if (Texture2D* picture = TextureCache::get().load(image)) {
        player_->ChangeTexture(picture, index, true);
    }
}

void CAppXae::ChangeShader(TextView program, int layer) {
    if (!unit_) return;
    Program* found = program.empty() ? nullptr : ProgramCache::get().find(program.str());
    auto count = static_cast<int>(unit_->NumLayer());
    // Below 0 means all layers, otherwise just one: 2 of 5 runs from 2 up to 3, and 7 of 5 not at
    // all.
    for (int i = std::max(layer, 0); i < (layer < 0 ? count : std::min(layer + 1, count)); ++i)
        unit_->LayerChangeShader(i, found);
}
