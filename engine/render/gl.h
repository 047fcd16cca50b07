// The graphics context, for the files that talk to OpenGL.
#pragma once

namespace gl {

// The number of the present context; 0 when there is none. Phones take the context away from a program in the
// background and give it a new one later: what was made in the old one is gone then.
unsigned getContext();
void beginContext();
void endContext();

// The name of an OpenGL object, good for the context in which it was made.
class Name {
public:
    unsigned get() const { return context_ == getContext() ? name_ : 0; }
    void set(unsigned name) {
        name_ = name;
        context_ = getContext();
    }

private:
    unsigned name_ = 0, context_ = 0;
};

}  // namespace gl
