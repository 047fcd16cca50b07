/*
 * Turns the text of a JSON table straight into packed records, led by the table's field
 * descriptions. The parser reports each token to the handler, whose stack of open parts tells
 * where in the text it is. NextValue makes of this the field and address for a value. A record
 * starts as a copy of a blank one with the defaults, so a value that doesn't fit is simply not
 * written. Each object or array pushes a part and its end pops it, unknown ones included, or the
 * stack would no longer match the text.
 */
#include "game/data/master/json_records.h"

#include <rapidjson/reader.h>

namespace {

// Records are raw bytes, so the value is copied in instead of assigned through a cast pointer. The
// type T decides how many bytes are overwritten and must be as wide as the field.
template <class T>
void store(unsigned char* place, T value) {
    memcpy(place, &value, sizeof value);
}

void setDefaults(const std::vector<FieldDescription>& fields, unsigned char* bytes) {
    for (auto& field : fields) {
        if (field.defaultValue) store(bytes + field.offset, field.defaultValue);
        // Offsets of members count from the start of their group, hence the shifted base.
        setDefaults(field.members, bytes + field.offset);
    }
}

// Fills the records while the text is parsed: no document of a whole table ever exists.
class Handler : public rapidjson::BaseReaderHandler<rapidjson::UTF8<>, Handler> {
public:
    Handler(const TableDescription& table, TextPool* pool, RecordBytes* records)
        : table_(table), pool_(pool), records_(records), blank_(table.recordSize) {
        setDefaults(table.fields, blank_.data());
        // This part stays at the bottom, so there is one to look at even after the outermost
        // object has been closed.
        open_.push_back({Kind::Outside});
    }

    bool Null() { return Default(); }
    bool Int(int value) { return Integer(value); }
    bool Uint(unsigned value) { return Integer(value); }
    // Integers beyond 32 bits, such as 5000000000, only reach float fields this way; an integer
    // field keeps its default.
    bool Int64(int64_t value) { return Double(value); }
    bool Uint64(uint64_t value) { return Double(value); }
    bool Double(double value) {
        auto [field, place] = NextValue();
        if (field && field->type == FieldType::Float) store<float>(place, value);
        return true;
    }
    bool String(const char* text, rapidjson::SizeType length, bool) {
        auto [field, place] = NextValue();
        if (field && field->type == FieldType::Text) store(place, pool_->Keep({text, length}));
        return true;
    }
    // What is left: true and false.
    bool Default() {
        // Called for its side effect: in an array it moves on, so [null, 5] leaves element 0 alone
        // and puts 5 into element 1.
        NextValue();
        return true;
    }

    bool Key(const char* text, rapidjson::SizeType length, bool) {
        Part& part = open_.back();
        std::string_view key(text, length);
        // In the root `next` serves as a flag: 1 while the last key was "records".
        if (part.kind == Kind::Root) part.next = key == "records";
        if (part.kind != Kind::Object) return true;
        // Most tables name the members in the order of the description.
        part.field = nullptr;
        // Starts behind the last field found and goes round once at most. With fields a, b, c and
        // keys a, c, the second search tries b, finds c and leaves `next` at 3, which wraps to 0.
        // An unknown key costs a full round.
        for (size_t i = 0, count = part.fields->size(); i < count && !part.field; ++i, ++part.next) {
            if (part.next == count) part.next = 0;
            if ((*part.fields)[part.next].key == key) part.field = &(*part.fields)[part.next];
        }
        return true;
    }

    bool StartObject() {
        if (open_.back().kind == Kind::Outside) {
            open_.push_back({Kind::Root});
        } else if (open_.back().kind == Kind::Records) {
            // Growing may move the buffer, so LastRecord is called only afterwards. No record is
            // added while another is open, so the addresses in the parts hold until it ends.
            records_->insert(records_->end(), blank_.begin(), blank_.end());
            open_.push_back({Kind::Object, &table_.fields, nullptr, LastRecord()});
        } else {
            auto [field, place] = NextValue();
            bool known = field && field->type == FieldType::Group;
            open_.push_back(known ? Part{Kind::Object, &field->members, nullptr, place}
                                  : Part{Kind::Unknown});
        }
        return true;
    }
    bool EndObject(rapidjson::SizeType) {
        open_.pop_back();
        // The part below tells a whole record from a group inside one; only the former is
        // finished.
        if (open_.back().kind == Kind::Records && table_.finish) table_.finish(LastRecord());
        return true;
    }

    bool StartArray() {
        Part& part = open_.back();
        if (part.kind == Kind::Root && part.next) {
            open_.push_back({Kind::Records});
        } else if (part.kind == Kind::Object && part.field && part.field->count) {
            open_.push_back({Kind::Array, nullptr, part.field, part.bytes + part.field->offset});
        } else {
            // An array nobody wants still uses up its element: in [[1], 5] the 5 belongs to
            // element 1.
            NextValue();
            open_.push_back({Kind::Unknown});
        }
        return true;
    }
    bool EndArray(rapidjson::SizeType) {
        open_.pop_back();
        return true;
    }

private:
    enum class Kind { Outside, Root, Records, Object, Array, Unknown };
    // An object or array that the text is inside of.
    struct Part {
        Kind kind;
        const std::vector<FieldDescription>* fields = nullptr;  // of an object
        const FieldDescription* field =
            nullptr;  // that the last key names, or whose elements the array holds
        unsigned char* bytes = nullptr;
        size_t next = 0;  // in an array the next element, in an object the field that probably follows
    };

    unsigned char* LastRecord() { return records_->data() + records_->size() - table_.recordSize; }

    // Where the value that has just been read belongs; null when nobody wants it.
    std::pair<const FieldDescription*, unsigned char*> NextValue() {
        Part& part = open_.back();
        // A single value for an array field is passed over, as is an array for a single field.
        if (part.kind == Kind::Object && part.field && !part.field->count)
            return {part.field, part.bytes + part.field->offset};
        // Past the last element `next` stands still and further values are dropped.
        if (part.kind == Kind::Array && part.next < part.field->count)
            return {part.field, part.bytes + part.field->size * part.next++};
        return {};
    }

    // An int64_t holds every int and unsigned. Storing through the unsigned type of the same width
    // gives signed fields the right bytes too: -1 becomes 0xFFFF in an Int16.
    bool Integer(int64_t value) {
        auto [field, place] = NextValue();
        if (!field) return true;
        switch (field->type) {
            case FieldType::Float:
                store<float>(place, value);
                break;
            case FieldType::Int32:
            case FieldType::UInt32:
                store<uint32_t>(place, value);
                break;
            case FieldType::Int16:
            case FieldType::UInt16:
                store<uint16_t>(place, value);
                break;
            case FieldType::Int8:
            case FieldType::UInt8:
                store<uint8_t>(place, value);
                break;
            default:
                break;
        }
        return true;
    }

    const TableDescription& table_;
    TextPool* pool_;
    RecordBytes* records_;
    RecordBytes blank_;
    std::vector<Part> open_;
};

}  // namespace

// The text is taken by value because the parser writes into it. That buffer ends with this call,
// so records point to texts of the pool.
bool ReadJsonRecords(std::string text, const TableDescription& table, TextPool* pool, RecordBytes* records) {
    Handler handler(table, pool, records);
    rapidjson::InsituStringStream stream(text.data());
    rapidjson::Reader reader;
    // Without recursion, since a broken file may be nested a million deep.
    constexpr unsigned kFlags = rapidjson::kParseInsituFlag | rapidjson::kParseIterativeFlag;
    if (reader.Parse<kFlags>(stream, handler)) return true;
    // Drops the records read before the error as well; their texts stay in the pool.
    records->clear();
    return false;
}
