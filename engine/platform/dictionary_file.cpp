/*
 * Turns a map of texts into the XML of a property list and back, using pugixml. Writing makes
 * every value a string element, so a number comes back as the same text but no longer as a number
 * element. Files are read and written whole through the plain file calls.
 */
#include "engine/platform/dictionary_file.h"

#include <pugixml.hpp>
#include <sstream>

#include "engine/platform/files.h"

std::map<std::string, std::string> dictionary_file::parse(std::string_view text) {
    std::map<std::string, std::string> values;
    pugi::xml_document document;
    // Line breaks and blanks inside values stay as they are.
    constexpr unsigned kFlags = pugi::parse_escapes | pugi::parse_cdata | pugi::parse_ws_pcdata_single;
    if (!document.load_buffer(text.data(), text.size(), kFlags)) return values;
    // A missing plist or dict gives a null node without children, so the loop has nothing to do
    // and the map stays empty.
    for (auto key : document.child("plist").child("dict").children("key")) {
        auto value = key.next_sibling();
        while (value && value.type() != pugi::node_element) value = value.next_sibling();
        // A key with nothing behind it leaves a null node, whose name is empty, so it is skipped.
        // Of two equal keys the later one wins.
        std::string kind = value.name();
        if (kind == "string" || kind == "integer" || kind == "real")
            values[key.child_value()] = value.child_value();
        else if (kind == "true" || kind == "false")
            values[key.child_value()] = kind;
    }
    return values;
}

std::map<std::string, std::string> dictionary_file::read(const std::string& path) {
    std::vector<unsigned char> data;
    files::read(path, data);
    return parse({reinterpret_cast<const char*>(data.data()), data.size()});
}

bool dictionary_file::write(const std::string& path, const std::map<std::string, std::string>& values) {
    pugi::xml_document document;
    auto list = document.append_child("plist");
    list.append_attribute("version") = "1.0";
    auto dictionary = list.append_child("dict");
    // The map is sorted, so equal maps give equal bytes.
    for (auto& [key, value] : values) {
        dictionary.append_child("key").text() = key.c_str();
        dictionary.append_child("string").text() = value.c_str();
    }
    std::ostringstream text;
    document.save(text, "  ");
    std::string bytes = text.str();
    return files::writeAtomically(path, bytes.data(), bytes.size());
}
