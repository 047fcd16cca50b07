/*
 * Reads a particle style from a dictionary file and runs the particles made from it. Each update
 * moves the living particles, removes those past their life and then emits new ones at the style's
 * rate, up to its count. What varies between particles is picked once in emit, while colour and
 * size are blended from start to end in draw. Positions are kept in the node's space together with
 * the node's position at birth, which lets draw leave particles behind when the node moves.
 */
#include "engine/render/particles.h"

#include <cmath>
#include <sstream>

#include "engine/base/missing.h"
#include "engine/platform/dictionary_file.h"
#include "engine/platform/files.h"
#include "engine/render/renderer.h"
#include "engine/render/tint.h"

namespace {

constexpr size_t kMostParticles = 2000;

// Reads "1 2 3" into as many places; what is missing or no number leaves the default.
class Entries {
public:
    explicit Entries(const std::string& path)
        : values_(dictionary_file::parse(FileUtils::get().getStringFromFile(path))) {}

    bool empty() const { return values_.empty(); }
    std::string text(const std::string& key) const {
        auto found = values_.find(key);
        return found == values_.end() ? "" : found->second;
    }
    template <class... Places>
    int read(const std::string& key, Places&... places) const {
        // Once a word is no number the stream stays failed, so the places after it keep their
        // defaults too: "1 x 3" sets just the first.
        std::istringstream text(this->text(key));
        int count = 0;
        auto next = [&](float& place) {
            float value;
            if (text >> value && std::isfinite(value)) place = value, ++count;
        };
        (next(places), ...);
        return count;
    }

private:
    std::map<std::string, std::string> values_;
};

}  // namespace

ParticleSystem* ParticleSystem::create(const std::string& path) { return makeRef<ParticleSystem>(path); }

bool ParticleSystem::init(const std::string& path) {
    if (!Node::init() || !read(path)) return false;
    // A running seed gives systems different sequences, which repeat when they are made in the
    // same order in another run.
    static unsigned systems = 0;
    random_.seed(++systems);
    scheduleUpdate();
    return true;
}

bool ParticleSystem::read(const std::string& path) {
    Entries file(path);
    if (file.empty()) return false;
    auto range = [&](const char* key, Range usual) {
        // A single number stands for both ends: "40" gives 40 to 40.
        if (file.read(key, usual.least, usual.most) == 1) usual.most = usual.least;
        return usual;
    };
    // The file counts colours from 0 to 255, the style from 0 to 1. Parts that are missing keep
    // the usual value.
    auto color = [&](const char* key, Color4F usual) {
        float r = usual.r * 255, g = usual.g * 255, b = usual.b * 255, a = usual.a * 255;
        file.read(key, r, g, b, a);
        auto part = [](float value) { return std::clamp(value / 255, 0.0f, 1.0f); };
        return Color4F{part(r), part(g), part(b), part(a)};
    };

    Style& style = style_;
    style.life = range("life", {1, 1});
    // Life must stay above 0, because the rate below and the blending in draw divide by it.
    style.life.least = std::max(style.life.least, 0.01f);
    style.life.most = std::max(style.life.most, style.life.least);
    float count = 50;
    file.read("count", count);
    style.count = static_cast<size_t>(std::clamp<float>(count, 1, kMostParticles));
    // Fills the count within one longest life: 50 particles that live 2 seconds make 25 a second.
    style.rate = style.count / style.life.most;
    file.read("rate", style.rate);
    file.read("duration", duration_);
    style.angle = range("angle", {0, 360});
    style.speed = range("speed", {0, 0});
    style.size = range("size", {16, 16});
    style.endSize = range("endSize", style.size);
    style.turn = range("turn", {0, 0});
    style.spin = range("spin", {0, 0});
    file.read("area", style.area.x, style.area.y);
    file.read("pull", style.pull.x, style.pull.y);
    file.read("outward", style.outward);
    file.read("around", style.around);
    style.color = color("color", {});
    // Without an end colour the particles keep theirs and fade out.
    style.endColor = color("endColor", {style.color.r, style.color.g, style.color.b, 0});
    if (file.text("blend") == "light") style.blend = {1, 1};

    // The picture lies beside the style file. For a path without a slash, npos + 1 wraps to 0 and
    // the folder is empty.
    texture_ = TextureCache::get().load(path.substr(0, path.rfind('/') + 1) + file.text("picture"));
    return texture_.get() != nullptr;
}

void ParticleSystem::restart() {
    particles_.clear();
    elapsed_ = due_ = 0;
    emitting_ = true;
}

float ParticleSystem::pick(Range range) {
    return std::uniform_real_distribution(0.0f, 1.0f)(random_) * (range.most - range.least) + range.least;
}

void ParticleSystem::emit() {
    float angle = toRadians(pick(style_.angle)), speed = pick(style_.speed);
    Vec2 place{pick({-style_.area.x / 2, style_.area.x / 2}), pick({-style_.area.y / 2, style_.area.y / 2})};
    particles_.push_back({source_ + place, Vec2{std::cos(angle), std::sin(angle)} * speed, getPosition(), 0,
                          pick(style_.life), pick(style_.size), pick(style_.endSize), pick(style_.turn),
                          pick(style_.spin)});
}

void ParticleSystem::update(float time) {
    for (Particle& particle : particles_) {
        particle.age += time;
        Vec2 away = (particle.position - source_).normalized();
        // The last part is the outward direction turned by a quarter, which drives particles
        // around the source.
        Vec2 push = style_.pull + away * style_.outward + Vec2{-away.y, away.x} * style_.around;
        particle.velocity += push * time;
        particle.position += particle.velocity * time;
    }
    // Goes before emitting, so that the places of the dead can be filled in the same update.
    std::erase_if(particles_, [](const Particle& particle) { return particle.age >= particle.life; });

    if (!emitting_) return;
    elapsed_ += time;
    // The cap matters after a long step: at 25 a second and a count of 50, ten seconds make 50 due
    // instead of 250.
    due_ = std::min(due_ + style_.rate * time, static_cast<float>(style_.count));
    // The fraction waits for the next update: 2.6 due handles two and leaves 0.6. What is due
    // while the system is full is dropped, not put off.
    for (; due_ >= 1; --due_)
        if (particles_.size() < style_.count) emit();
    // A negative duration never ends the emission here.
    if (duration_ >= 0 && elapsed_ >= duration_) stop();
}

void ParticleSystem::draw(Renderer* renderer, const Mat4& transform, uint32_t) {
    if (particles_.empty()) return;
    Mat4 parent = transform * getTransform().inverted();
    // Applies a matrix without its translation, as is right for directions and distances.
    auto inWorld = [](const Mat4& space, Vec2 step) {
        return Vec2{space.m[0] * step.x + space.m[4] * step.y, space.m[1] * step.x + space.m[5] * step.y};
    };
    vertices_.clear();
    for (const Particle& particle : particles_) {
        float t = particle.age / particle.life;
        auto now = [t](float from, float to) { return from + (to - from) * t; };
        // Undoes the node's movement since the birth: born at x 100 with the node now at 130, a
        // particle is shifted by -30 in the parent's space.
        Vec2 center = transform.apply(particle.position) + inWorld(parent, particle.home - getPosition());
        float turn = toRadians(particle.turn + particle.spin * particle.age);
        float half = now(particle.size, particle.endSize) / 2;
        // Half the sides of the turned square, so that the corners are sums and differences with
        // the center.
        Vec2 right = inWorld(transform, Vec2{std::cos(turn), std::sin(turn)} * half);
        Vec2 up = inWorld(transform, Vec2{-std::sin(turn), std::cos(turn)} * half);
        const Color4F &from = style_.color, &to = style_.endColor;
        Color4 color =
            tinted({now(from.r, to.r), now(from.g, to.g), now(from.b, to.b), now(from.a, to.a)}, *this);
        vertices_.push_back({center - right - up, color, {0, 1}});
        vertices_.push_back({center + right - up, color, {1, 1}});
        vertices_.push_back({center - right + up, color, {0, 0}});
        vertices_.push_back({center + right + up, color, {1, 0}});
    }
    renderer->drawQuads(getGlobalZOrder(), {texture_.get(), getProgramState(), style_.blend}, vertices_);
}
