#pragma once

#include "game/data/master/master_record.h"

struct tEmblemParam : tMasterRecord<tEmblemParam> {
    struct tImage {
        RecordText value;
        RecordText detail;
        RecordText icon;
        RecordText background;
    };

    const char* id;   // "emb..."
    RecordText name;  // may have coloured parts
    RecordText detail;
    RecordText packfile;  // the sheet with its images
    RecordText message;
    int priority;
    tImage image;

    static bool IsValid(const char* id);
    std::string GetName() const;
    std::string GetIconPath() const;
};
