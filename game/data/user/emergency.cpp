/*
 * Searches the notice for an event id; a count of 0 means no match, whatever the text.
 */
#include "game/data/user/emergency.h"

bool tEmergency::FindEvent(const std::string& eventId) const {
    return count != 0 && eventText.find(eventId) != std::string::npos;
}
