/*
 * Looks up texts and tuning values by key and falls back to an empty text or the caller's default
 * when there is no record. The static functions find the record and then read its field, while the
 * conversions of marks are left to CAppTool.
 */
#include "game/data/master/string_param.h"

#include "engine/base/missing.h"
#include "game/app/base/text/text.h"
#include "game/app/base/text/texts.h"

const tStringParam* tStringParam::Find(const char* base, unsigned number) {
    // Two digits are the least, not the most: 3 gives "_03" and 120 gives "_120".
    return Find(FormatText("%s_%02u", base, number).c_str());
}

std::vector<const char*> tStringParam::Select(const char* base, unsigned count) {
    std::vector<const char*> texts;
    for (unsigned i = 0; i < count; ++i) {
        auto* record = Find(base, i);
        // A gap keeps its place as an empty text, so the list has `count` entries and entry i is
        // number i.
        texts.push_back(record ? record->Value() : "");
    }
    return texts;
}

const char* tStringParam::Value(const char* key) {
    auto* record = Find(key);
    // Only a key without a record is reported; a null key quietly gives "".
    if (!record && key) missing::report("text", key);
    return record ? record->Value() : "";
}

const char* tStringParam::ValueMulti(const char* key, unsigned count) {
    if (count < 2) return Value(key);
    auto* record = Find(key);
    return record ? record->ValueMulti(count) : "";
}

std::string tStringParam::StringConvertByBR(const char* text) {
    return CAppTool::StringConvertByBR(text ? text : "");
}

std::string tStringParam::StringConvertByTilde(const std::string& text) {
    return Replace(text, gCommonText_Tilde_Replace, gCommonText_Tilde);
}

std::string tStringParam::Replace(std::string text, const std::string& from, const std::string& to) {
    return CAppTool::Replace(std::move(text), from, to);
}

std::string tStringParam::ConvertLinks(std::string text) {
    text = CAppTool::StringConvertByHttps(CAppTool::StringConvertByHttp(std::move(text)));
    return CAppTool::StringConvertByBR(std::move(text));
}

unsigned tConstParam::Value(const char* name, unsigned defaultValue) {
    auto* record = Find(name);
    return record ? record->value : defaultValue;
}
