// Sparks, smoke, hearts: many small pictures that a source gives off. particles.md tells what a particle file
// says.
//
// Particles keep their place in the parent's space: they go where the parent goes, but when the system itself
// is moved only the new ones are born there, so a moving system leaves a trail.
#pragma once

#include <random>
#include <string>
#include <vector>

#include "engine/render/texture.h"
#include "engine/render/vertex.h"
#include "engine/scene/node.h"

class ParticleSystem : public Node {
public:
    // Gives off particles at once. Null when the file or its picture is missing.
    static ParticleSystem* create(const std::string& path);
    bool init(const std::string& path);
    using Node::init;

    // Where particles are born, in the system's own space.
    void setSourcePosition(Vec2 position) { source_ = position; }
    // Seconds for which new ones are born; -1 for ever.
    void setDuration(float seconds) { duration_ = seconds; }
    float getDuration() const { return duration_; }
    float getElapsed() const { return elapsed_; }

    // No new ones; those in the air live on.
    void stop() { emitting_ = false; }
    // From the beginning, without the old ones.
    void restart();
    bool isEmitting() const { return emitting_; }
    size_t getParticleCount() const { return particles_.size(); }
    // Nothing is given off any more, and nothing is in the air.
    bool isFinished() const { return !emitting_ && particles_.empty(); }

    void update(float time) override;
    void draw(Renderer* renderer, const Mat4& transform, uint32_t flags) override;

private:
    struct Range {
        float least = 0, most = 0;
    };
    struct Style {
        size_t count = 1;
        float rate = 1;
        Range life, angle, speed, size, endSize, turn, spin;
        Vec2 area, pull;
        float outward = 0, around = 0;
        Color4F color, endColor;
        BlendFunc blend;
    };
    struct Particle {
        Vec2 position, velocity;
        Vec2 home;  // where the system was at the birth
        float age, life, size, endSize, turn, spin;
    };

    bool read(const std::string& path);
    float pick(Range range);
    void emit();

    Style style_;
    RefPtr<Texture2D> texture_;
    std::vector<Particle> particles_;
    std::vector<Vertex> vertices_;
    std::minstd_rand random_;
    Vec2 source_;
    float duration_ = -1, elapsed_ = 0;
    float due_ = 0;  // births that are still owed
    bool emitting_ = true;
};
