/*
 * Turns shader texts into OpenGL programs and keeps what has been sent to them. Creating a program
 * only stores its texts; getName links it on demand, and a new link throws away the remembered
 * uniform places and values. The setters compare with those values first and write to whichever
 * program is current, so glUseProgram has to come before them. Two tables live beside this:
 * ProgramCache finds programs by name, and the shared states hold one ProgramState for a program,
 * which keeps that program alive in turn.
 */
#include "engine/render/program.h"

#include <GLES2/gl2.h>

#include "engine/base/missing.h"

namespace {

// The sources of one program or shader as OpenGL wants them.
GLuint compile(GLenum kind, const std::string& text) {
    GLuint shader = glCreateShader(kind);
    // A fragment shader has no precision unless it names one; one that does overrules this. Ten bits, which
    // is all that some cards give to mediump, don't reach every pixel of the collage.
    constexpr const char* kPrecision =
        "#ifdef GL_OES_standard_derivatives\n"
        "#extension GL_OES_standard_derivatives : enable\n"
        "#endif\n"
        "#ifdef GL_FRAGMENT_PRECISION_HIGH\n"
        "precision highp float;\n"
        "#else\n"
        "precision mediump float;\n"
        "#endif\n";
    // The prefix has to stand first, because an #extension line must precede the shader's other
    // code. A vertex shader gets an empty string instead, so the count of 2 holds for both kinds.
    const char* sources[] = {kind == GL_FRAGMENT_SHADER ? kPrecision : "", text.c_str()};
    glShaderSource(shader, 2, sources, nullptr);
    glCompileShader(shader);
    return shader;
}

const std::string kPictureFragment = R"(
varying vec4 v_color;
varying vec2 v_texCoord;
uniform sampler2D u_texture0;
void main() { gl_FragColor = v_color * texture2D(u_texture0, v_texCoord); }
)";

// Where the light changes, each pixel goes to the side of the edge that it is nearer to. Without derivatives
// a picture is only enlarged.
const std::string kEnlargedFragment = R"(
varying vec4 v_color;
varying vec2 v_texCoord;
uniform sampler2D u_texture0;
uniform vec2 u_size;
void main() {
    vec4 texel = texture2D(u_texture0, v_texCoord);
#ifdef GL_OES_standard_derivatives
    float light = dot(texel, vec4(0.3, 0.6, 0.1, 0.3));
    vec2 slope = vec2(dFdx(light), dFdy(light));
    float steepness = length(slope);
    vec2 pixel = (dFdx(v_texCoord) * slope.x + dFdy(v_texCoord) * slope.y) / max(steepness, 0.0001);
    float texels = length(pixel * u_size);
    if (steepness > 0.004 && texels < 0.95) {
        vec2 way = pixel * 1.25 / texels;
        vec4 before = texture2D(u_texture0, v_texCoord - way), after = texture2D(u_texture0, v_texCoord + way);
        vec4 least = min(texel, min(before, after)), most = max(texel, max(before, after));
        vec4 share = (texel - least) / (most - least + 0.001);
        texel = mix(least, most, clamp((share - 0.5) / texels + 0.5, 0.0, 1.0));
    }
#endif
    gl_FragColor = v_color * texel;
}
)";

// Made with new and never deleted, so no state is released while the process shuts down. The raw
// pointer can serve as key because the state in the same entry holds a reference to its program.
std::map<Program*, RefPtr<ProgramState>>& sharedStates() {
    static auto& states = *new std::map<Program*, RefPtr<ProgramState>>;
    return states;
}

}  // namespace

Program* Program::create(const std::string& vertexText, const std::string& fragmentText) {
    return makeRef<Program>(vertexText, fragmentText);
}

bool Program::init(const std::string& vertexText, const std::string& fragmentText) {
    vertexText_ = vertexText;
    fragmentText_ = fragmentText;
    return true;
}

Program::~Program() {
    if (GLuint name = name_.get()) glDeleteProgram(name);
}

// A failure is remembered together with its context, so broken texts are compiled and reported
// once instead of at each draw. Another context gets a new attempt.
bool Program::link() {
    if (!gl::getContext()) return true;
    if (name_.get()) return true;
    if (failedContext_ == gl::getContext()) return false;
    GLuint name = glCreateProgram();
    for (auto [kind, text] :
         {std::pair{GL_VERTEX_SHADER, &vertexText_}, {GL_FRAGMENT_SHADER, &fragmentText_}}) {
        GLuint shader = compile(kind, *text);
        glAttachShader(name, shader);
        glDeleteShader(shader);  // lives on with the program
    }
    // Slots take effect only at the next glLinkProgram, so they are bound before it. The renderer
    // passes its vertex arrays under the same numbers.
    glBindAttribLocation(name, Position, "a_position");
    glBindAttribLocation(name, Color, "a_color");
    glBindAttribLocation(name, TexCoord, "a_texCoord");
    glLinkProgram(name);
    GLint linked = GL_FALSE;
    glGetProgramiv(name, GL_LINK_STATUS, &linked);
    if (!linked) {
        char reason[200] = "";
        glGetProgramInfoLog(name, sizeof reason, nullptr, reason);
        missing::report("shader program that links", reason);
        glDeleteProgram(name);
        failedContext_ = gl::getContext();
        return false;
    }
    name_.set(name);
    // Places and values belonged to the former program object. If they stayed, a setter would take
    // an equal value for already sent, and the new program would keep its initial zero.
    uniforms_.clear();
    matrix_.reset();
    size_.reset();
    return true;
}

unsigned Program::getName() {
    link();
    return name_.get();
}

// Asks OpenGL for a place once per name and link. A missing uniform is remembered too, with -1,
// which the glUniform calls ignore. The value starts empty, so the first one set is sent whatever
// it is.
Program::Uniform& Program::find(const std::string& name) {
    auto [place, added] = uniforms_.try_emplace(name);
    if (added) place->second.place = glGetUniformLocation(name_.get(), name.c_str());
    return place->second;
}

void Program::setMatrix(const Mat4& matrix) {
    if (matrix_ == matrix) return;
    matrix_ = matrix;
    glUniformMatrix4fv(find("u_matrix").place, 1, GL_FALSE, matrix.m);
}

void Program::setSize(Size size) {
    if (size_ == size) return;
    size_ = size;
    glUniform2f(find("u_size").place, size.width, size.height);
}

void Program::setFloat(const std::string& name, float value) {
    Uniform& uniform = find(name);
    if (uniform.value == value) return;
    uniform.value = value;
    glUniform1f(uniform.place, value);
}

// Units share the float that setFloat compares; small whole numbers such as 3 are exact in it.
void Program::setTextureUnit(const std::string& name, int unit) {
    Uniform& uniform = find(name);
    if (uniform.value == unit) return;
    uniform.value = unit;
    glUniform1i(uniform.place, unit);
}

ProgramCache& ProgramCache::get() {
    static ProgramCache& cache = *new ProgramCache;
    return cache;
}

ProgramCache::ProgramCache() {
    add(kPicture, Program::create(pictureVertexText(), kPictureFragment));
    add(kEnlarged, Program::create(pictureVertexText(), kEnlargedFragment));
}

ProgramCache::~ProgramCache() = default;

const std::string& ProgramCache::pictureVertexText() {
    static const std::string text = R"(
attribute vec2 a_position;
attribute vec4 a_color;
attribute vec2 a_texCoord;
uniform mat4 u_matrix;
varying vec4 v_color;
varying vec2 v_texCoord;
void main() {
    gl_Position = u_matrix * vec4(a_position, 0.0, 1.0);
    v_color = a_color;
    v_texCoord = a_texCoord;
}
)";
    return text;
}

Program* ProgramCache::find(const std::string& name) {
    auto place = programs_.find(name);
    if (place != programs_.end()) return place->second.get();
    missing::report("shader program", name);
    return nullptr;
}

// Holders of the replaced program keep it. The renderer takes its two built-in ones at
// construction, so a later replacement under their names does not reach it.
void ProgramCache::add(const std::string& name, Program* program) { programs_[name] = program; }

ProgramState* ProgramState::create(Program* program) { return makeRef<ProgramState>(program); }

bool ProgramState::init(Program* program) {
    program_ = program;
    return program != nullptr;
}

ProgramState* ProgramState::shared(Program* program) {
    if (!program) return nullptr;
    RefPtr<ProgramState>& state = sharedStates()[program];
    if (!state) state = create(program);
    return state.get();
}

void ProgramState::dropUnused() {
    // A count of 1 is the table's own reference. Whoever wants to keep what shared returned must
    // therefore hold a reference himself.
    std::erase_if(sharedStates(), [](auto& entry) { return entry.second->getReferenceCount() == 1; });
}
