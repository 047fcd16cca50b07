/*
 * Turns JSON sources into the tables of the master data and checks them on the way. A Maker reads
 * the sources one after another and gathers records, owners and complaints; finish() can look up
 * the owners only when all sources are read, and then writes each table as JSON or as an image.
 * Mistakes become lines of text instead of exceptions, so one run can tell several. onlyTable() is
 * the other way out: it gives one table as JSON even when there are complaints.
 */
#include "tools/table_maker/table_maker.h"

#include <rapidjson/document.h>
#include <rapidjson/error/en.h>
#include <rapidjson/stringbuffer.h>
#include <rapidjson/writer.h>

#include <climits>
#include <sstream>

#include "tools/table_maker/record_image_writer.h"

using rapidjson::Value;

namespace {

using Fields = std::vector<FieldDescription>;

// What is wrong with a value; "" when it fits the field.
std::string misfit(const FieldDescription& field, const Value& value);

// Checks only the members that are there, and stops at the first that is wrong. The answers are
// worded to follow a key, so they chain through groups: a bad element of the array B in the group
// A gives "A in B, one is no number".
std::string misfit(const Fields& fields, const Value& object) {
    if (!object.IsObject()) return "is no object";
    for (auto& member : object.GetObject()) {
        std::string key = member.name.GetString();
        auto field = std::find_if(fields.begin(), fields.end(), [&](auto& f) { return f.key == key; });
        if (field == fields.end()) return key + " is no member";
        // A count of 0 means a single value, which may be null. An array itself may not be null,
        // though its elements may.
        if (field->count == 0) {
            if (auto wrong = misfit(*field, member.value); !wrong.empty()) return key + " " + wrong;
            continue;
        }
        if (!member.value.IsArray()) return key + " is no array";
        // Fewer elements are fine: in an image the rest stays zero.
        if (member.value.Size() > field->count) return key + " has more than " + std::to_string(field->count);
        for (auto& element : member.value.GetArray())
            if (auto wrong = misfit(*field, element); !wrong.empty()) return "in " + key + ", one " + wrong;
    }
    return "";
}

std::string misfit(const FieldDescription& field, const Value& value) {
    // Compares as int64_t because the limits of Int32 and UInt32 together fit no 32-bit type. A
    // number written as 1.0 is parsed as a double, so it doesn't fit here.
    auto isWithin = [&](int64_t least, int64_t most) {
        return value.IsInt64() && value.GetInt64() >= least && value.GetInt64() <= most;
    };
    if (value.IsNull()) return "";
    switch (field.type) {
        case FieldType::Group:
            return misfit(field.members, value);
        case FieldType::Text:
            return value.IsString() ? "" : "is no text";
        case FieldType::Float:
            return value.IsNumber() ? "" : "is no number";
        case FieldType::Int32:
            return isWithin(INT_MIN, INT_MAX) ? "" : "is no fitting number";
        case FieldType::UInt32:
            return isWithin(0, UINT_MAX) ? "" : "is no fitting number";
        case FieldType::Int16:
            return isWithin(SHRT_MIN, SHRT_MAX) ? "" : "is no fitting number";
        case FieldType::UInt16:
            return isWithin(0, USHRT_MAX) ? "" : "is no fitting number";
        case FieldType::Int8:
            return isWithin(SCHAR_MIN, SCHAR_MAX) ? "" : "is no fitting number";
        case FieldType::UInt8:
            return isWithin(0, UCHAR_MAX) ? "" : "is no fitting number";
    }
    return "";
}

// Turns "0:5 100:10" into the numbers that lie on straight lines between these points.
void drawCurve(const FieldDescription& field, Value& value, rapidjson::MemoryPoolAllocator<>& allocator) {
    std::istringstream text(value.GetString());
    std::vector<std::pair<unsigned, double>> points;
    unsigned place;
    char colon;
    for (double height; text >> place >> colon >> height;) points.emplace_back(place, height);
    // Without a single point the text stays, and misfit() will then say that it is no array.
    if (points.empty()) return;
    // This drops the text of the value; the stream reads from its own copy.
    value.SetArray();
    // Makes a number for each place from 0 to the last point, but no more than the field holds.
    // The index next only moves forward, so the places must ascend.
    for (size_t next = 0, i = 0; i <= points.back().first && i < field.count; ++i) {
        while (next + 1 < points.size() && points[next].first < i) ++next;
        auto [begin, from] = points[next ? next - 1 : 0];
        auto [end, to] = points[next];
        // For "0:5 100:10" place 50 lies between 0 and 100, so the share is 0.5 and the number
        // 7.5. Up to the first point both ends are that point; the share of 0 then keeps its
        // height and avoids a division by zero.
        double share = i <= begin || begin == end ? 0 : double(i - begin) / (end - begin);
        value.PushBack(from + (to - from) * share, allocator);
    }
}

std::string writeJson(const std::vector<Value>& records) {
    std::string text = "{\"records\":[";
    for (auto& record : records) {
        rapidjson::StringBuffer buffer;
        rapidjson::Writer<rapidjson::StringBuffer> writer(buffer);
        record.Accept(writer);
        // The comma goes before each record but the first, so no records at all still make valid
        // JSON.
        text += &record == &records.front() ? "\n" : ",\n";
        text += buffer.GetString();
    }
    return text + "\n]}\n";
}

std::string writeImage(const TableDescription& table, const std::vector<Value>& records, bool bigEndian) {
    RecordImageWriter writer(table, bigEndian);
    for (auto& record : records) writer.add(record);
    return writer.write();
}

// Serves one set of sources: complaints and records pile up in it from one read() to the next and
// are not cleared.
class Maker {
public:
    // With a name, it minds no other table.
    explicit Maker(std::string only = "") : only_(std::move(only)) {}

    void read(const TableSource& source) {
        // Spares the parsing of a source that doesn't contain the name at all. The empty name is
        // found in every text, so then all sources are read.
        if (source.text.find(only_) == std::string::npos) return;
        rapidjson::Document document(&allocator_);
        constexpr unsigned kFlags = rapidjson::kParseCommentsFlag | rapidjson::kParseTrailingCommasFlag;
        if (document.Parse<kFlags>(source.text.c_str()).HasParseError()) {
            auto line =
                1 + std::count(source.text.begin(), source.text.begin() + document.GetErrorOffset(), '\n');
            // The line is one more than the line breaks before the place where the parser stopped.
            complain(source.name + ":" + std::to_string(line), GetParseError_En(document.GetParseError()));
        } else if (!document.IsObject()) {
            complain(source.name, "is no object of tables");
        } else {
            for (auto& table : document.GetObject())
                if (only_.empty() || only_ == table.name.GetString())
                    readTable(source.name, table.name.GetString(), table.value);
        }
    }

    MadeTables finish() {
        for (auto& [place, table, id] : owners_) {
            // A table without any record is taken as left out, and then no id in it is missed.
            auto& known = tables_[table].sources;  // a test may do without
            if (!known.empty() && !known.contains(id))
                complain(place, id + " is not in " + TableDescription::Get(table).name);
        }
        MadeTables made;
        made.complaints = complaints_;
        // A single complaint, also one from the loop above, keeps this loop from starting, so
        // there are either all files or none.
        for (int i = 0; i < RecordTypes::kCount && complaints_.empty(); ++i) {
            auto& table = TableDescription::Get(i);
            auto& records = tables_[i].records;
            // Every other image has the other byte order, so that the game never forgets how to read it.
            if (table.form == TableForm::Json)
                made.files[table.name + ".json"] = writeJson(records);
            else
                made.files[table.name + ".xtb"] = writeImage(table, records, i % 2);
        }
        return made;
    }

    // Leaves owners_ unchecked, because the tables that they point into were not read.
    std::string onlyTable(std::string* complaints) const {
        *complaints = complaints_;
        for (int i = 0; i < RecordTypes::kCount; ++i)
            if (TableDescription::Get(i).name == only_) return writeJson(tables_[i].records);
        *complaints += "there is no table " + only_ + "\n";
        return "";
    }

private:
    // What an offer belongs to. While that is missing the server lets nobody in, and can't tell whose it is.
    static constexpr std::pair<const char*, int> kOwners[] = {{"EventId", kTableOf<tEventParam>},
                                                              {"GachaId", kTableOf<tGachaParam>}};
    // Noted while reading and looked up in finish(), since the owner may stand in a later source.
    struct Owner {
        std::string place;  // of the record that names it
        int table;
        std::string id;
    };
    struct MadeTable {
        std::map<std::string, std::string> sources;  // of each record, by its id
        std::vector<Value> records;
    };

    // Completes each record in a fixed order: the short form is widened, the common members are
    // added, curves are drawn, and only then the whole is checked. A record with a mistake is kept
    // all the same; its complaint holds back the files.
    void readTable(const std::string& source, const std::string& name, Value& records) {
        int i = 0;
        while (i < RecordTypes::kCount && TableDescription::Get(i).name != name) ++i;
        if (i == RecordTypes::kCount) return complain(source, "there is no table " + name);
        if (!records.IsObject()) return complain(source, name + " is no object of records");
        // Starts empty for each table of each source. A "*" counts for the records after it, and a
        // second one replaces the first as a whole.
        Value common(rapidjson::kObjectType);
        for (auto& record : records.GetObject()) {
            std::string id = record.name.GetString(), place = source + ": " + name + ": " + id;
            if (!record.value.IsObject()) {
                Value value(rapidjson::kObjectType);
                // Swaps the value into a null placeholder, so 300 becomes {"Value": 300} without a
                // copy.
                record.value.Swap(value.AddMember("Value", Value(), allocator_)["Value"]);
                record.value = value;
            }
            if (id == "*") {
                // Assignment in rapidjson moves, which leaves record.value null.
                common = record.value;
                continue;
            }
            // emplace() keeps the first source when the id is there already, and the complaint
            // names that one.
            auto [first, isNew] = tables_[i].sources.emplace(id, source);
            if (!isNew) complain(place, "is in " + first->second + " already");
            Value whole(rapidjson::kObjectType);
            // AddMember() takes the name away from the record, which is why id was copied before.
            whole.AddMember("Id", record.name, allocator_);
            for (auto& member : record.value.GetObject())
                whole.AddMember(member.name, member.value, allocator_);
            // Comes after the record's own members so that these win: with a common Enable of 1, a
            // record's own 0 stays, and so does its own null. Name and value are copied here,
            // because the next records need them too.
            for (auto& member : common.GetObject())
                if (!whole.HasMember(member.name))
                    whole.AddMember(Value(member.name, allocator_), Value(member.value, allocator_),
                                    allocator_);
            // Runs after the merging so that a curve under "*" is drawn too, and before misfit(),
            // which wants an array.
            for (auto& field : TableDescription::Get(i).fields) {
                auto curve = whole.FindMember(field.key.c_str());
                if (field.type == FieldType::Float && field.count && curve != whole.MemberEnd() &&
                    curve->value.IsString())
                    drawCurve(field, curve->value, allocator_);
            }
            std::string wrong = misfit(TableDescription::Get(i).fields, whole);
            if (!wrong.empty()) complain(place, wrong);
            for (auto [member, table] : kOwners) {
                if (i == kTableOf<tTelopParam>) continue;  // it runs always when its event is not there
                auto owner = whole.FindMember(member);
                // An empty text means no owner. The type is asked again because a record that
                // misfits gets here too.
                if (owner != whole.MemberEnd() && owner->value.IsString() && owner->value.GetStringLength())
                    owners_.push_back({place, table, owner->value.GetString()});
            }
            tables_[i].records.push_back(std::move(whole));
        }
    }

    void complain(const std::string& place, const std::string& what) {
        complaints_ += place + ": " + what + "\n";
    }

    std::string only_;
    // All documents and records draw on this one pool, so the records stay valid when the Document
    // that parsed them is gone.
    rapidjson::MemoryPoolAllocator<> allocator_;
    // Indexed like TableDescription::Get().
    std::array<MadeTable, RecordTypes::kCount> tables_;
    std::vector<Owner> owners_;
    std::string complaints_;
};

}  // namespace

MadeTables makeTables(const std::vector<TableSource>& sources) {
    Maker maker;
    for (auto& source : sources) maker.read(source);
    return maker.finish();
}

std::string readTable(const std::vector<TableSource>& sources, const std::string& name,
                      std::string* complaints) {
    Maker maker(name);
    for (auto& source : sources) maker.read(source);
    return maker.onlyTable(complaints);
}
