/*
 * Defines the OpenGL ES functions that the engine calls, with bodies that only add to one set of
 * counters or return an answer that lets the caller go on. Once startCountingDriver has given the
 * engine a renderer with graphics, its drawing ends here. The totals are not reset, so a
 * measurement takes getDriverCounts before and after the work and subtracts.
 */
#include "tests/bench/counting_driver.h"

#include <GLES2/gl2.h>

#include "engine/platform/view.h"
#include "engine/render/gl.h"
#include "engine/render/renderer.h"
#include "engine/scene/engine.h"

namespace {

// Plain integers without a lock: the counts hold as long as one thread at a time draws.
DriverCounts counts;

// Textures, programs and shaders share one sequence. It begins at 1, because 0 means "no object"
// in OpenGL.
GLuint makeName() {
    static GLuint last = 0;
    return ++last;
}
// One call, however many names it hands out: a request for three textures adds 1 to the calls and
// takes three numbers.
void makeNames(GLsizei count, GLuint* names) {
    ++counts.calls;
    std::generate_n(names, count, makeName);
}

}  // namespace

DriverCounts getDriverCounts() { return counts; }

void startCountingDriver() {
    gl::beginContext();
    Engine::get().setRenderer(std::make_unique<Renderer>(true));
    Size size = View::get()->getFrameSize();
    // With the design as large as the frame, ShowAll has nothing to scale.
    View::get()->setDesignResolution(size.width, size.height, ResolutionPolicy::ShowAll);
}

// The program's own functions come before those of the system's library.
#define COUNTED(name, ...) \
    void name(__VA_ARGS__) { ++counts.calls; }

extern "C" {

// Each line becomes a whole function, such as void glClear(GLbitfield) { ++counts.calls; }. The
// parameter types must agree with the header's declaration, or the file doesn't compile.
COUNTED(glActiveTexture, GLenum)
COUNTED(glAttachShader, GLuint, GLuint)
COUNTED(glBindAttribLocation, GLuint, GLuint, const GLchar*)
COUNTED(glBindTexture, GLenum, GLuint)
COUNTED(glBlendFunc, GLenum, GLenum)
COUNTED(glClear, GLbitfield)
COUNTED(glClearColor, GLfloat, GLfloat, GLfloat, GLfloat)
COUNTED(glClearStencil, GLint)
COUNTED(glColorMask, GLboolean, GLboolean, GLboolean, GLboolean)
COUNTED(glCompileShader, GLuint)
COUNTED(glDeleteProgram, GLuint)
COUNTED(glDeleteShader, GLuint)
COUNTED(glDeleteTextures, GLsizei, const GLuint*)
COUNTED(glDisable, GLenum)
COUNTED(glEnable, GLenum)
COUNTED(glEnableVertexAttribArray, GLuint)
COUNTED(glLinkProgram, GLuint)
COUNTED(glScissor, GLint, GLint, GLsizei, GLsizei)
COUNTED(glShaderSource, GLuint, GLsizei, const GLchar* const*, const GLint*)
COUNTED(glStencilFunc, GLenum, GLint, GLuint)
COUNTED(glStencilMask, GLuint)
COUNTED(glStencilOp, GLenum, GLenum, GLenum)
COUNTED(glTexParameteri, GLenum, GLenum, GLint)
COUNTED(glUniform1f, GLint, GLfloat)
COUNTED(glUniform1i, GLint, GLint)
COUNTED(glUniform2f, GLint, GLfloat, GLfloat)
COUNTED(glUniformMatrix4fv, GLint, GLsizei, GLboolean, const GLfloat*)
COUNTED(glUseProgram, GLuint)
COUNTED(glVertexAttribPointer, GLuint, GLint, GLenum, GLboolean, GLsizei, const void*)
COUNTED(glViewport, GLint, GLint, GLsizei, GLsizei)

void glDrawElements(GLenum, GLsizei, GLenum, const void*) {
    ++counts.calls;
    ++counts.drawCalls;
}
void glTexImage2D(GLenum, GLint, GLint, GLsizei width, GLsizei height, GLint, GLenum, GLenum,
                  const void* pixels) {
    ++counts.calls;
    // Without pixels the call only reserves room, so no texels are counted. The 64-bit 1 comes
    // first so that the whole product is worked out in 64 bits.
    if (pixels) counts.texels += uint64_t{1} * width * height;
}
void glTexSubImage2D(GLenum, GLint, GLint, GLint, GLsizei width, GLsizei height, GLenum, GLenum,
                     const void*) {
    ++counts.calls;
    counts.texels += uint64_t{1} * width * height;
}
void glGenTextures(GLsizei count, GLuint* names) { makeNames(count, names); }
// This and the next three answer without adding to the calls.
GLuint glCreateProgram() { return makeName(); }
GLuint glCreateShader(GLenum) { return makeName(); }
// 0 is a valid place; -1 would mean that the shader has no such uniform.
GLint glGetUniformLocation(GLuint, const GLchar*) { return 0; }
// Whatever is asked gets GL_TRUE, so a check of the link status succeeds.
void glGetProgramiv(GLuint, GLenum, GLint* value) { *value = GL_TRUE; }

}  // extern "C"
