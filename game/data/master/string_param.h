// The words of the game: texts by key, tuning values by name, and plurals.
#pragma once

#include "game/app/base/text/text_format.h"
#include "game/data/master/master_record.h"

// Every text that the player sees and that isn't compiled in. Unknown keys give "".
struct tStringParam : tMasterRecord<tStringParam> {
    const char* id;
    int8_t enable;
    RecordText value;
    RecordText valueMulti;  // the plural

    using tMasterRecord::Find;
    // Numbered texts: ("Tips", 3) is "Tips_03".
    static const tStringParam* Find(const char* base, unsigned number);
    static std::vector<const char*> Select(const char* base, unsigned count);

    const char* Value() const { return value; }
    static const char* Value(const char* key);
    const char* ValueMulti(unsigned count) const { return valueMulti; }
    // The plain text for 0 and 1, the plural (or "") for more.
    static const char* ValueMulti(const char* key, unsigned count);

    // With [BR], [CM] and [SQ] turned into what they stand for.
    std::string ValueConvertByBR() const { return StringConvertByBR(Value()); }
    static std::string ValueConvertByBR(const char* key) { return StringConvertByBR(Value(key)); }
    [[nodiscard]] static std::string StringConvertByBR(const char* text);

    // The text as a format for the arguments, with the marks converted; see text_format.h.
    template <class... Arguments>
    static std::string ValueWithFormat(const char* key, const Arguments&... arguments) {
        return StringConvertByBR(FormatText(Value(key), arguments...).c_str());
    }
    // ... with link marks turned into the beginnings of links.
    template <class... Arguments>
    static std::string ValueWithFormatAndConvUrl(const char* key, const Arguments&... arguments) {
        return ConvertLinks(FormatText(Value(key), arguments...));
    }
    // ... with only [~] converted.
    template <class... Arguments>
    static std::string ValueWithFormatAndConvTilde(const char* key, const Arguments&... arguments) {
        return StringConvertByTilde(FormatText(Value(key), arguments...));
    }
    [[nodiscard]] static std::string StringConvertByTilde(const std::string& text);
    [[nodiscard]] static std::string Replace(std::string text, const std::string& from,
                                             const std::string& to);

private:
    static std::string ConvertLinks(std::string text);
};

// Tuning values. A missing one silently takes the caller's default.
struct tConstParam : tMasterRecord<tConstParam> {
    const char* id;
    unsigned version;
    uint8_t enable;
    unsigned value;

    unsigned Value() const { return value; }
    static unsigned Value(const char* name, unsigned defaultValue);
};

// English plurals that follow no rule, by the singular in lower case.
struct tIrregularNounsParam : tMasterRecord<tIrregularNounsParam> {
    const char* id;
    RecordText unused;
    RecordText plural;

    const char* Value() const { return plural; }
    static const char* Value(const char* key);
    // The noun for a count: the plural from 2 on, with the capitals of the given noun.
    static std::string GetNumberName(const std::string& noun, int64_t count);
    // Meteors are always many; other nouns stay as they are.
    static std::string GetMultiplyName(const std::string& noun, int64_t count);
    // With a capital or small first letter.
    static std::string TopTransform(const std::string& text, bool upper);

    // Reached by key only, never by time.
    static bool IsEnableData(const tIrregularNounsParam* record, Time now) { return false; }
};
