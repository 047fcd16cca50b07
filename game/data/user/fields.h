// The fields of the player's state, each named once.
//
// Replies carry the state under short keys. A row joins a key with the member behind it; the member's type
// says how the value travels, its initialiser what a missing or unreadable one counts as:
//
//     const Fields<tUserCharaOne> tUserCharaOne::kFields = {
//         {"so", &tUserCharaOne::slotId},
//         {"d1", &tUserCharaOne::dnaIds},  // several values under a key with a digit: "d1", "d2" ... "d5"
//     };
//     // An int is read from a number, a uint32_t or uint64_t from a text of digits, a bool from 0 or 1.
//
//     {"cl", &tUserChara::charas, "ct"}          // a list of such records, unless the count under "ct" is 0
//     {"cl", &tUserStatus::emblems, "ct", "id"}  // a list of texts: the "id" of each entry
//
//     ReadFields(json, {{"pa", &tShop::paymentTotal}, {"ti", &tShop::paymentTime}}, shop);
//
// The files of replies/ hold the rows of every section of a reply. Requests name their values in game/net.
#pragma once

#include <array>
#include <bit>
#include <map>
#include <memory>
#include <set>
#include <string>
#include <vector>

#include "game/data/json.h"

template <class T>
class StateField;
template <class T>
using Fields = std::vector<StateField<T>>;

template <class T>
void ReadFields(Json object, const Fields<T>& fields, T& record) {
    for (const StateField<T>& field : fields) field.Read(object, record);
}

// Reads a record by its own table.
template <class Record>
Record ReadRecord(Json object) {
    Record record;
    ReadFields(object, Record::kFields, record);
    return record;
}

// Where a field lies in a reply.
struct FieldPlace {
    Json object;
    const char* key;
    const char* count;  // key of a list's announced length; empty when none is announced
    const char* entry;  // key of the value inside the entries of a list

    // Nothing when it is announced as empty.
    Json Value() const;
    // The value under the key counted up by `i`; nothing from the announced length on.
    Json Numbered(size_t i) const;
    // The values of a list, which ends with its data whatever length is announced.
    std::vector<Json> List() const;
};

inline void ReadValue(Json value, int& out) { out = value.Int(out); }
inline void ReadValue(Json value, uint32_t& out) { out = value.U32(out); }
inline void ReadValue(Json value, uint64_t& out) { out = value.U64(out); }
inline void ReadValue(Json value, bool& out) { out = value.Flag(out); }
inline void ReadValue(Json value, std::string& out) { out = value.Text(std::move(out)); }
template <class Record>
requires requires { Record::kFields; }
void ReadValue(Json value, Record& out) { ReadFields(value, Record::kFields, out); }
template <class Record>
void ReadValue(Json value, std::shared_ptr<Record>& out) {
    out = std::make_shared<Record>();
    ReadValue(value, *out);
}

template <class T>
void ReadMember(const FieldPlace& place, T& member) {
    ReadValue(place.Value(), member);
}
template <class T, size_t N>
void ReadMember(const FieldPlace& place, std::array<T, N>& member) {
    for (size_t i = 0; i < N; ++i) ReadValue(place.Numbered(i), member[i]);
}
template <class T>
void ReadMember(const FieldPlace& place, std::vector<T>& member) {
    for (Json value : place.List()) ReadValue(value, member.emplace_back());
}
template <class T>
void ReadMember(const FieldPlace& place, std::set<T>& member) {
    for (Json value : place.List()) {
        T read{};
        ReadValue(value, read);
        member.insert(std::move(read));
    }
}

// Lists begin empty, everything else as its initialiser says.
template <class T>
void TakeDefault(T& member, const T& fresh) {
    member = fresh;
}
template <class T>
void TakeDefault(std::vector<T>& member, const std::vector<T>&) {
    member.clear();
}

template <class T>
class StateField {
public:
    template <class Owner, class Member>
    StateField(const char* key, Member Owner::*member, const char* count = "", const char* entry = "")
        : key_(key),
          count_(count),
          entry_(entry),
          member_(std::bit_cast<MemberBits>(static_cast<Member T::*>(member))),
          read_(ReadInto<Member>) {}

    void Read(Json object, T& record) const { read_(*this, object, record); }

private:
    // A pointer to a member of any type, turned back by the function that knows the type. Rows stay plain
    // data, which compiles quickly in long tables.
    using MemberBits = std::array<char, sizeof(int T::*)>;

    template <class Member>
    static void ReadInto(const StateField& field, Json object, T& record) {
        static const T fresh{};
        auto member = std::bit_cast<Member T::*>(field.member_);
        TakeDefault(record.*member, fresh.*member);
        ReadMember({object, field.key_, field.count_, field.entry_}, record.*member);
    }

    const char* key_;
    const char* count_;
    const char* entry_;
    MemberBits member_;
    void (*read_)(const StateField&, Json, T&);
};
