/*
 * Builds the fragment programs from a table, each body behind one common head, and files them by
 * name in the program cache. Users of a program can leave a callback under a number. On the return
 * to the foreground ResetShader builds the programs again and then runs the callbacks, so that
 * each user can set the new one.
 */
#include "game/ui/effect/shader.h"

#include <map>

#include "engine/render/program.h"
#include "game/app/base/flow/background.h"
#include "game/ui/chara/spine_cache.h"

namespace {

struct tShader {
    const char* name;
    const char* body;
};

constexpr const char* kHead = R"(
#ifdef GL_FRAGMENT_PRECISION_HIGH
precision highp float;
#else
precision mediump float;
#endif
varying vec4 v_color;
varying vec2 v_texCoord;
uniform sampler2D u_texture0;
uniform float u_timer;
)";

// Scales first, so (0.6, 0.8) becomes (1, 1), then turns about the corner (0, 0) of the texture,
// not about its middle.
constexpr const char* kGalaxy = R"(
void main() {
    vec2 place = v_texCoord / vec2(0.6, 0.8);
    float s = sin(u_timer), c = cos(u_timer);
    gl_FragColor = texture2D(u_texture0, vec2(place.x * c - place.y * s, place.x * s + place.y * c));
})";

const tShader kShaders[] = {
    {"CustomShader", R"(
void main() {
    vec4 texel = texture2D(u_texture0, v_texCoord);
    gl_FragColor = vec4(texel.rgb * (1.0 - v_color.a) + v_color.rgb * texel.a, texel.a);
})"},
    {"GalaxyShader", kGalaxy},
    {"GalaxyShader2", kGalaxy},
    {"WaveShader", R"(
void main() {
    vec2 place = v_texCoord;
    place.x += 0.05 * sin((v_texCoord.y + u_timer) * 20.0) * 0.025;
    place.y += 0.2 * sin((v_texCoord.x + u_timer) * 15.0) * 0.02;
    gl_FragColor = texture2D(u_texture0, place);
})"},
    {"SolidColor", R"(
void main() {
    gl_FragColor = v_color * texture2D(u_texture0, v_texCoord).a;
})"},
};

std::map<unsigned, std::function<void()>> targets;
unsigned lastTarget = 0;

}  // namespace

void CGameShader::Initialize() {
    for (const tShader& shader : kShaders) {
        Program* program =
            Program::create(ProgramCache::pictureVertexText(), std::string(kHead) + shader.body);
        program->link();
        ProgramCache::get().add(shader.name, program);
    }
}

unsigned CGameTool::RegistResetShaderTarget(std::function<void()> callback) {
    if (!callback) return 0;
    targets[++lastTarget] = std::move(callback);
    return lastTarget;
}

void CGameTool::UnRegistResetShaderTarget(unsigned handle) { targets.erase(handle); }

// Has to run before anybody registers: it forgets all callbacks and numbers from 1 again, so an
// older handle could then name somebody else's callback.
void CGameTool::StartUpResetShader() {
    targets.clear();
    lastTarget = 0;
    CAppDelegateST::RegistWillEnterForegroundUpdate(ResetShader);
}

void CGameTool::ResetShader() {
    if (CVexaSpineCacheManager::mpInstance) CVexaSpineCacheManager::mpInstance->ResumeAllShader();
    CGameShader::Initialize();
    // Walks a copy, because a callback may register or unregister. The check skips those removed
    // during the pass; those added meanwhile wait for the next reset.
    auto now = targets;
    for (auto& [handle, callback] : now)
        if (targets.contains(handle)) callback();
    ProgramState::dropUnused();
}
