/*
 * Ties the short keys of a contact to its fields.
 */
#include "game/data/user/people/contact.h"

const Fields<tContactData> tContactData::kFields = {
    {"na", &tContactData::name}, {"it", &tContactData::itemId}, {"itc", &tContactData::itemCount}};
