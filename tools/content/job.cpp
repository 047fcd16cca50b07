/*
 * Loads the sources into memory and stands between them and the makers. Library reads the files
 * once, in its constructor, and collects the characters of their texts; after that it does not
 * change. A Job looks things up through it, noting the fingerprint of what was asked for and the
 * names of the files written, from which main tells later whether the result still holds.
 * readLines and fail serve makers whose sources go line by line.
 */
#include "tools/content/job.h"

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <stdexcept>

#include "engine/base/utf8.h"

namespace fs = std::filesystem;

namespace {

std::string readFile(const fs::path& path) {
    std::ifstream file(path, std::ios::binary);
    return {std::istreambuf_iterator<char>(file), {}};
}

// The first character is not looked at, since readLines asks just about words that begin with #.
// "#3a7bd5" is a colour; "#fff" is too short and begins a comment.
bool isColor(std::string_view word) {
    return (word.size() == 7 || word.size() == 9) &&
           word.find_first_not_of("0123456789abcdefABCDEF", 1) == std::string_view::npos;
}

// One flag for each code point, so doubles vanish and get() yields them in rising order without
// sorting.
class CharacterSet {
public:
    void add(const std::string& text) {
        for (size_t position = 0; position < text.size();) has_[utf8::next(text, position)] = true;
    }
    std::u32string get() const {
        std::u32string all;
        for (size_t code = 0; code < has_.size(); ++code) {
            if (has_[code]) all += static_cast<char32_t>(code);
        }
        return all;
    }

private:
    std::vector<bool> has_ = std::vector<bool>(0x200000);  // all that four bytes can say
};

}  // namespace

Library::Library(const std::string& folder, const std::vector<std::string>& foldersWithTexts) {
    for (auto& entry : fs::recursive_directory_iterator(folder)) {
        std::string name = fs::relative(entry.path(), folder).string();
        if (entry.is_regular_file() && name != "CMakeLists.txt" && name != "README.md")
            files_[name] = readFile(entry.path());
    }
    CharacterSet used, typed;
    for (auto& [name, text] : files_) used.add(text);
    for (const std::string& other : foldersWithTexts) {
        if (!fs::is_directory(other)) continue;
        for (auto& entry : fs::recursive_directory_iterator(other)) {
            if (!entry.is_regular_file()) continue;
            // An entry such as "-names.txt" matches by file name alone, in whatever folder the
            // file lies; its text then counts as typed and not as used.
            bool isList = std::ranges::count(foldersWithTexts, "-" + entry.path().filename().string()) > 0;
            (isList ? typed : used).add(readFile(entry.path()));
        }
    }
    characters_ = used.get();
    typedCharacters_ = typed.get();
}

std::vector<std::string> Library::getNames() const {
    std::vector<std::string> names;
    for (auto& [name, text] : files_) names.push_back(name);
    return names;
}

const std::string& Library::read(const std::string& name) const {
    static const std::string none;
    auto place = files_.find(name);
    return place == files_.end() ? none : place->second;
}

// A missing source has the same fingerprint as an empty one. That of "*.records" changes when such
// a source is added or removed, but not when the content of one changes.
std::string Library::fingerprint(const std::string& name) const {
    if (name == "characters") return std::to_string(std::hash<std::u32string>()(characters_));
    if (name == "typed") return std::to_string(std::hash<std::u32string>()(typedCharacters_));
    std::string text = read(name);
    if (name[0] == '*')
        for (auto& other : getNames())
            if (other.ends_with(name.substr(1))) text += other + "\n";
    return std::to_string(std::hash<std::string>()(text));
}

// Noted even if there is no such source, so that the asker is made anew once one with content
// appears.
const std::string& Job::read(const std::string& name) {
    used_[name] = library_.fingerprint(name);
    return library_.read(name);
}

const std::u32string& Job::getCharacters() {
    used_["characters"] = library_.fingerprint("characters");
    return library_.getCharacters();
}

const std::u32string& Job::getTypedCharacters() {
    used_["typed"] = library_.fingerprint("typed");
    return library_.getTypedCharacters();
}

// Notes the list of names alone. A maker that uses the content of what it finds has to read() each
// one, or changes in them go unnoticed.
std::vector<std::string> Job::find(const std::string& ending) {
    used_["*" + ending] = library_.fingerprint("*" + ending);
    std::vector<std::string> names = library_.getNames();
    std::erase_if(names, [&](auto& name) { return !name.ends_with(ending); });
    return names;
}

void Job::write(const std::string& name, std::string_view bytes) {
    fs::path path = fs::path(outputFolder_) / name;
    fs::create_directories(path.parent_path());
    std::ofstream file(path, std::ios::binary);
    file.write(bytes.data(), static_cast<std::streamsize>(bytes.size()));
    // Some errors show only when the buffer goes out, so the file counts as made after that has
    // worked.
    if (!file.flush()) throw std::runtime_error("cannot write " + path.string());
    made_.push_back(name);
}

std::vector<Line> readLines(const std::string& text) {
    std::vector<Line> lines;
    int number = 0;
    for (size_t begin = 0, end; begin < text.size(); begin = end + 1) {
        end = std::min(text.find('\n', begin), text.size());
        Line line{++number, {}};
        for (size_t i = begin; i < end;) {
            if (text[i] == ' ' || text[i] == '\t' || text[i] == '\r') {
                ++i;
                continue;
            }
            // A quote left open ends with its line, and "" gives an empty word. Inside a word a
            // quote is an ordinary character.
            bool quoted = text[i] == '"';
            size_t close = quoted ? text.find('"', i + 1) : text.find_first_of(" \t\r\n", i);
            close = std::min(close, end);
            std::string word = text.substr(i + quoted, close - i - quoted);
            if (!quoted && word[0] == '#' && !isColor(word)) break;
            line.words.push_back(word);
            i = close + quoted;
        }
        if (!line.words.empty()) lines.push_back(line);
    }
    return lines;
}

void fail(const Line& line, const std::string& message) {
    throw std::runtime_error(std::to_string(line.number) + ": " + message);
}
