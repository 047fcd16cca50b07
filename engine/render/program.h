// Shader programs, by name, and the values that a drawable gives one.
//
// Vertices come in world space, already through the transforms of their nodes. The built-in vertex program
// hands a fragment text these names:
//     varying vec4 v_color;      premultiplied vertex colour
//     varying vec2 v_texCoord;
//     uniform sampler2D u_texture0;
// and reads the attributes a_position (0), a_color (1), a_texCoord (2) and the uniform mat4 u_matrix. A
// sampler of any other name shows the drawable's texture too, unless the program state gives it one of its
// own.
#pragma once

#include <map>
#include <memory>
#include <optional>
#include <string>

#include "engine/render/texture.h"

class Program : public Ref {
public:
    enum Attribute { Position = 0, Color = 1, TexCoord = 2 };

    static Program* create(const std::string& vertexText, const std::string& fragmentText);
    bool init(const std::string& vertexText, const std::string& fragmentText);
    ~Program() override;

    // False when the texts do not compile or link. True without a graphics context.
    bool link();

    // The OpenGL name, made at the first use and anew after a lost context; 0 when it does not link.
    unsigned getName();

    // Of the program that is in use. Only what has changed is sent.
    void setMatrix(const Mat4& matrix);
    void setSize(Size size);  // of the texture, in pixels; only that for enlarged pictures wants to know it
    void setFloat(const std::string& name, float value);
    void setTextureUnit(const std::string& name, int unit);

private:
    struct Uniform {
        int place;  // -1 for one that the program does not have
        std::optional<float> value;
    };
    Uniform& find(const std::string& name);

    std::string vertexText_, fragmentText_;
    std::map<std::string, Uniform> uniforms_;
    std::optional<Mat4> matrix_;
    std::optional<Size> size_;
    gl::Name name_;
    unsigned failedContext_ = 0;
};

class ProgramCache {
public:
    static ProgramCache& get();

    // The names of the built-in ones. The second keeps the edges of enlarged pictures sharp.
    static constexpr const char *kPicture = "picture", *kEnlarged = "enlarged picture";

    // The vertex text that goes with own fragment texts for pictures.
    static const std::string& pictureVertexText();

    // Null for an unknown name.
    Program* find(const std::string& name);
    // Replaces an old one of that name.
    void add(const std::string& name, Program* program);

private:
    ProgramCache();
    ~ProgramCache();
    std::map<std::string, RefPtr<Program>> programs_;
};

// Uniform values for one program. Drawables that share a state can be drawn together; they show the values
// that it has at the end of the frame's walk through the tree.
class ProgramState : public Ref {
public:
    static ProgramState* create(Program* program);
    // One for all users of the program.
    static ProgramState* shared(Program* program);
    // Lets go of shared states that nobody uses.
    static void dropUnused();
    bool init(Program* program);

    Program* getProgram() const { return program_.get(); }
    void setFloat(const std::string& name, float value) { floats_[name] = value; }
    void setTexture(const std::string& name, Texture2D* texture) { textures_[name] = texture; }
    const std::map<std::string, float>& getFloats() const { return floats_; }
    const std::map<std::string, RefPtr<Texture2D>>& getTextures() const { return textures_; }

private:
    RefPtr<Program> program_;
    std::map<std::string, float> floats_;
    std::map<std::string, RefPtr<Texture2D>> textures_;
};
