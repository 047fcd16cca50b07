/*
 * Describes a profile background: its images, the effects before and behind it, and the layout of
 * the house shown on it. The getters that return paths build them from the bare names kept here.
 */
#pragma once

#include "game/data/master/master_record.h"

struct tProfileBackgroundParam : tMasterRecord<tProfileBackgroundParam> {
    const char* id;  // "pbg..."
    int enable;
    RecordText name;
    RecordText imagePath;
    RecordText iconPath;
    RecordText schemePath;  // the layout of the house
    int flag;               // 1: the house casts no shadows
    RecordText keyValues;
    RecordText effectFore;
    RecordText effectBack;

    // The prefix that ids of this kind begin with, the same one that IsValid tests.
    static std::string Identity() { return "pbg"; }
    static bool IsValid(const char* id);
    std::string GetName() const { return name; }
    std::string GetEffectFore() const { return effectFore; }
    std::string GetEffectBack() const { return effectBack; }
    std::string GetIconPath() const;
    std::string GetStandardImagePath() const;
    std::string GetExtensionImagePath() const;
    std::string GetSchemePath() const;
    // One common bit is enough: with flag 1, both 1 and 3 give true, while 0 never does.
    bool IsEnabled(int anyOfFlags) const { return (flag & anyOfFlags) != 0; }
    // "" for no name.
    static std::string MakePath(const char* format, const char* name);
};
