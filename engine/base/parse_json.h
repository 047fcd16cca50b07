// Parses texts that may come from anywhere. Only for those who wrap the library: it is heavy.
#pragma once

#include <picojson.h>

#include <stdexcept>
#include <string>
#include <string_view>

// The library itself counts how deep lists lie in each other, but not objects: those would overflow the
// stack.
class JsonContext : public picojson::default_parse_context {
public:
    using default_parse_context::default_parse_context;

    bool parse_object_start() { return default_parse_context::parse_object_start() && depths_-- > 0; }
    template <class Input>
    bool parse_object_item(Input& in, const std::string& name) {
        return parseInside(in, out_->get<picojson::object>()[name]);
    }
    template <class Input>
    bool parse_array_item(Input& in, size_t) {
        return parseInside(in, out_->get<picojson::array>().emplace_back());
    }

private:
    template <class Input>
    bool parseInside(Input& in, picojson::value& value) {
        JsonContext inner(&value, depths_);
        return picojson::_parse(inner, in);
    }
};

// Answers what is wrong with the text; nothing when it is good.
inline std::string parseJson(picojson::value& value, std::string_view text) {
    std::string error;
    JsonContext context(&value);
    try {
        picojson::_parse(context, text.begin(), text.end(), &error);
    } catch (const std::overflow_error&) {  // its way to refuse a number such as 1e999
        error = "a number is too large";
    }
    return error;
}
