/*
 * Expands a script recursively: it copies the text up to each require, puts in the module's own
 * expanded text and goes on at the end of that line. A stack of the names being expanded ends
 * cycles with an empty text.
 */
#include "game/app/script/script_text.h"

#include <algorithm>
#include <vector>

namespace {

struct Inliner {
    const std::function<std::string(const std::string&)>& read;
    std::vector<std::string> onTheWay = {};

    std::string module(const std::string& name) {
        if (std::find(onTheWay.begin(), onTheWay.end(), name) != onTheWay.end()) return "";
        std::string text = read(name + ".lua");
        text.resize(std::min(text.find('\0'), text.size()));
        // Inside the joined text the interpreter would not skip a byte order mark but stumble over
        // it.
        if (text.starts_with("\xEF\xBB\xBF")) text.erase(0, 3);
        onTheWay.push_back(name);
        text = inlined(text);
        onTheWay.pop_back();
        return text;
    }

    std::string inlined(std::string_view text) {
        std::string result;
        for (;;) {
            size_t word = text.find("require");
            if (word == std::string_view::npos) return result.append(text);
            std::string_view line = text.substr(word, text.find('\n', word) - word);
            size_t open = line.find('"'), close = line.find('"', open + 1);
            if (open < close && close != std::string_view::npos) {
                result.append(text.substr(0, word));
                // From `require("lua/common") -- x` the name is lua/common; the bracket and the
                // remark go with the line.
                result += module(std::string(line.substr(open + 1, close - open - 1)));
            } else {
                result.append(text.substr(0, word + line.size()));  // only a word that looks like it
            }
            text.remove_prefix(word + line.size());
        }
    }
};

}  // namespace

std::string InlineModules(std::string_view script,
                          const std::function<std::string(const std::string&)>& read) {
    return Inliner{read}.inlined(script);
}
