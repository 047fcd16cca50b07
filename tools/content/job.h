// One source under content/ and what is made of it. A maker reads the source, writes files and throws
// std::runtime_error when it does not understand something; the message gets the source's name in front.
#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

// What makers may look up beside their own source. Remembers what was asked for, so that a source is made
// anew when something that it used has changed.
class Library {
public:
    // Sources are named from `folder`. The characters of all text in the other folders count as used too; a
    // file whose name is given with a minus in front lists those that players may type.
    Library(const std::string& folder, const std::vector<std::string>& foldersWithTexts);

    std::vector<std::string> getNames() const;
    const std::string& read(const std::string& name) const;  // empty for none
    // Every character of the texts, sorted.
    const std::u32string& getCharacters() const { return characters_; }
    const std::u32string& getTypedCharacters() const { return typedCharacters_; }
    // Changes with the file; for the names "characters" and "typed" with those, for "*.x" with the list of
    // such files.
    std::string fingerprint(const std::string& name) const;

private:
    std::map<std::string, std::string> files_;
    std::u32string characters_, typedCharacters_;
};

class Job {
public:
    Job(const Library& library, const std::string& name, const std::string& outputFolder)
        : library_(library),
          name_(name),
          outputFolder_(outputFolder),
          used_{{name, library.fingerprint(name)}} {}

    // The source's name, as in "UI/pack.sheet", and the part before the ending.
    const std::string& getName() const { return name_; }
    std::string getStem() const { return name_.substr(0, name_.rfind('.')); }
    std::string getFolder() const { return name_.substr(0, name_.rfind('/') + 1); }
    const std::string& getText() const { return library_.read(name_); }

    // Another source, by its name.
    const std::string& read(const std::string& name);
    const std::u32string& getCharacters();
    const std::u32string& getTypedCharacters();
    // The names of all sources with an ending, as in ".records".
    std::vector<std::string> find(const std::string& ending);

    // Names count from the content folder.
    void write(const std::string& name, std::string_view bytes);

    const std::map<std::string, std::string>& getUsed() const { return used_; }
    const std::vector<std::string>& getMade() const { return made_; }

private:
    const Library& library_;
    std::string name_, outputFolder_;
    std::map<std::string, std::string> used_;
    std::vector<std::string> made_;
};

// The words of each line that has any; "quoted ones" may hold blanks, and # at the start of a word that is no
// colour begins a comment.
struct Line {
    int number;
    std::vector<std::string> words;
};
std::vector<Line> readLines(const std::string& text);
[[noreturn]] void fail(const Line& line, const std::string& message);
