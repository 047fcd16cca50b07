/*
 * Holds an emblem's texts and image strings, with helpers that check an id and give the name and
 * icon path. The tImage is held by value, so its four pointers are part of the record.
 */
#pragma once

#include "game/data/master/master_record.h"

struct tEmblemParam : tMasterRecord<tEmblemParam> {
    struct tImage {
        const char* value;
        const char* detail;
        const char* icon;
        const char* background;
    };

    const char* id;    // "emb..."
    const char* name;  // may have coloured parts
    const char* detail;
    const char* packfile;  // the sheet with its images
    const char* message;
    int priority;
    tImage image;

    // Static, so an id can be checked without having a record.
    static bool IsValid(const char* id);
    std::string GetName() const;
    std::string GetIconPath() const;
};
