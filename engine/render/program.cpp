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
        "#ifdef GL_FRAGMENT_PRECISION_HIGH\n"
        "precision highp float;\n"
        "#else\n"
        "precision mediump float;\n"
        "#endif\n";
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
    uniforms_.clear();
    matrix_.reset();
    return true;
}

unsigned Program::getName() {
    link();
    return name_.get();
}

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

void Program::setFloat(const std::string& name, float value) {
    Uniform& uniform = find(name);
    if (uniform.value == value) return;
    uniform.value = value;
    glUniform1f(uniform.place, value);
}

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

ProgramCache::ProgramCache() { add(kPicture, Program::create(pictureVertexText(), kPictureFragment)); }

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
    std::erase_if(sharedStates(), [](auto& entry) { return entry.second->getReferenceCount() == 1; });
}
