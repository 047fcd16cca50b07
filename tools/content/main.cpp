// content_maker SOURCES OUTPUT [FOLDERS WITH TEXTS...]
//
// Makes the game's files out of the sources. The record beside the output folder says what was made of what,
// so only sources that have changed, or that use something that has, are made anew; what is not made any more
// is deleted.
#include <cstdio>
#include <exception>
#include <filesystem>
#include <fstream>
#include <set>

#include "tools/content/forms.h"

namespace fs = std::filesystem;

namespace {

struct Record {
    std::map<std::string, std::string> used;  // names and their fingerprints
    std::vector<std::string> made;
};
using Records = std::map<std::string, Record>;

Records readRecords(const std::string& path) {
    Records records;
    std::ifstream file(path);
    std::string kind, name;
    Record* record = nullptr;
    while (file >> kind && std::getline(file >> std::ws, name)) {
        if (kind == "source") record = &records[name];
        if (!record) break;
        if (kind == "made") record->made.push_back(name);
        if (kind == "used") record->used[name.substr(name.find(' ') + 1)] = name.substr(0, name.find(' '));
    }
    return records;
}

void writeRecords(const std::string& path, const Records& records) {
    std::ofstream file(path);
    for (auto& [name, record] : records) {
        file << "source " << name << "\n";
        for (auto& [used, fingerprint] : record.used) file << "used " << fingerprint << " " << used << "\n";
        for (auto& made : record.made) file << "made " << made << "\n";
    }
}

bool isFresh(const Record& record, const Library& library, const fs::path& output) {
    for (auto& [name, fingerprint] : record.used) {
        if (library.fingerprint(name) != fingerprint) return false;
    }
    for (auto& name : record.made) {
        if (!fs::exists(output / name)) return false;
    }
    return !record.used.empty();
}

}  // namespace

int main(int count, char** arguments) {
    if (count < 3) return std::fprintf(stderr, "content_maker SOURCES OUTPUT [FOLDERS WITH TEXTS...]\n"), 2;
    std::string sources = arguments[1], output = arguments[2], recordPath = output + ".made";
    Library library(sources, {arguments + 3, arguments + count});

    // Another maker may make other files of the same sources.
    bool sameMaker =
        fs::exists(recordPath) && fs::last_write_time(recordPath) > fs::last_write_time("/proc/self/exe");
    Records old = readRecords(recordPath), records;
    std::set<std::string> made;
    int failures = 0;
    for (const std::string& name : library.getNames()) {
        if (sameMaker && old.contains(name) && isFresh(old[name], library, output)) {
            records[name] = old[name];
        } else {
            Job job(library, name, output);
            try {
                findMaker(name)(job);
                records[name] = {job.getUsed(), job.getMade()};
            } catch (const std::exception& error) {
                std::fprintf(stderr, "%s/%s:%s\n", sources.c_str(), name.c_str(), error.what());
                ++failures;
            }
        }
        made.insert(records[name].made.begin(), records[name].made.end());
    }
    for (auto& [name, record] : old) {
        for (auto& file : record.made) {
            if (!made.contains(file)) fs::remove(fs::path(output) / file);
        }
    }
    writeRecords(recordPath, records);
    return failures ? 1 : 0;
}
