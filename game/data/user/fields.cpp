/*
 * Reads a field from a JSON object as a single value or as a list, which is either an array or a
 * row of numbered keys. A named counter can limit what is read.
 */
#include "game/data/user/fields.h"

Json FieldPlace::Value() const { return !*count || object[count].Count() > 0 ? object[key] : Json(); }

Json FieldPlace::Numbered(size_t i) const {
    if (*count && i >= object[count].Count()) return {};
    std::string_view text = key;
    size_t digits = text.find_last_not_of("0123456789") + 1;
    // Counts on from the number in the key: "s1" with i = 2 reads "s3".
    return object[std::string(text.substr(0, digits)) + std::to_string(std::atoi(key + digits) + i)];
}

std::vector<Json> FieldPlace::List() const {
    std::vector<Json> values;
    if (std::isdigit(static_cast<unsigned char>(std::string_view(key).back()))) {
        // Stops at the first value that tests false, so entries behind a gap are not read.
        for (size_t i = 0; Json value = Numbered(i); ++i) values.push_back(value);
    } else {
        for (Json value : Value()) values.push_back(*entry ? value[entry] : value);
    }
    return values;
}
