#include "game/data/user/fields.h"

Json FieldPlace::Numbered(size_t i) const {
    if (!count.empty() && i >= object[count].Count()) return {};
    size_t digits = key.find_last_not_of("0123456789") + 1;
    return object[key.substr(0, digits) + std::to_string(std::stoul(key.substr(digits)) + i)];
}

std::vector<Json> FieldPlace::List() const {
    std::vector<Json> values;
    if (key.back() >= '0' && key.back() <= '9') {
        for (size_t i = 0; Json value = Numbered(i); ++i) values.push_back(value);
    } else {
        for (Json value : Value()) values.push_back(entry.empty() ? value : value[entry]);
    }
    return values;
}
