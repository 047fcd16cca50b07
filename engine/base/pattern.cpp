/*
 * Compiles a POSIX regular expression once and tests texts against it.
 */
#include "engine/base/pattern.h"

#include <regex.h>

struct Pattern::Compiled {
    regex_t expression;
    bool valid;
};

Pattern::Pattern(std::string_view expression) : compiled_(std::make_unique<Compiled>()) {
    // The group keeps both anchors on the whole expression: without it, `a|b` would become `^a|b$`
    // and also match "ax".
    std::string whole = "^(" + std::string(expression) + ")$";
    compiled_->valid = regcomp(&compiled_->expression, whole.c_str(), REG_EXTENDED | REG_NOSUB) == 0;
}

Pattern::~Pattern() {
    if (compiled_->valid) regfree(&compiled_->expression);
}

bool Pattern::matches(const std::string& text) const {
    return compiled_->valid && regexec(&compiled_->expression, text.c_str(), 0, nullptr, 0) == 0;
}
