// Rules that the features share: what is new to the player, and how long something is still there.
//
//     if (CMenuTrait::IsNewItem("shop", record, idOf)) ...show the badge...
//     CMenuTrait::Memorize("shop", records, idOf);   // the player has seen them
//     CMenuTrait::Save("shop");
//
// `idOf` gives a record's number. Before the tutorials are finished nothing is new.
#pragma once

#include <string>
#include <vector>

#include "game/app/base/time/time.h"

class TextBMFont;
class Widget;
struct tShopVarietyParam;

namespace CMenuTrait {

// Takes every touch of the screen, as a child of whatever must not be touched for a while. Null without its
// layout.
Widget* CreateTouchMask(const std::string& name);

// --- What is new. Null records are passed over. ---
bool HasNewNumber(const std::string& list, const std::vector<int>& numbers);
void MemorizeNumbers(const std::string& list, const std::vector<int>& numbers);
// Answers whether the list had changed and is written now.
bool Save(const std::string& list);

template <class Record, class IdOf>
std::vector<int> NumbersOf(const std::vector<const Record*>& records, const IdOf& idOf) {
    std::vector<int> numbers;
    for (const Record* record : records) {
        if (record) numbers.push_back(idOf(record));
    }
    return numbers;
}
template <class Record, class IdOf>
bool IsNewItem(const std::string& list, const std::vector<const Record*>& records, const IdOf& idOf) {
    return HasNewNumber(list, NumbersOf(records, idOf));
}
template <class Record, class IdOf>
bool IsNewItem(const std::string& list, const Record* record, const IdOf& idOf) {
    return HasNewNumber(list, NumbersOf(std::vector{record}, idOf));
}
template <class Record, class IdOf>
void Memorize(const std::string& list, const std::vector<const Record*>& records, const IdOf& idOf) {
    MemorizeNumbers(list, NumbersOf(records, idOf));
}
template <class Record, class IdOf>
void Memorize(const std::string& list, const Record* record, const IdOf& idOf) {
    MemorizeNumbers(list, NumbersOf(std::vector{record}, idOf));
}

// --- What is there for a limited time ---
bool IsFiniteEvent(const char* eventId);
template <class Record>
bool IsFinite(const Record* record) {
    return IsFiniteEvent(record->eventId);
}
bool IsFinite(const tShopVarietyParam* record);

// Shows the time, or hides the label when it is unlimited. Answers whether a time is shown.
bool ShowRemaining(TextBMFont* label, bool limited, Time remaining);
// `remainingAt` gives the seconds left, from the record and the time.
template <class Record, class RemainingAt>
bool SetDuration(TextBMFont* label, const Record* record, Time now, const RemainingAt& remainingAt) {
    return IsFinite(record) ? ShowRemaining(label, true, remainingAt(record, now))
                            : ShowRemaining(label, false, 0);
}

}  // namespace CMenuTrait
