// Makes the tables of the master data out of readable sources: JSON with comments, in which every table that
// a source adds to is an object of records by their ids.
//
//     {
//         "chara_list2": {
//             "*": {"Enable": 1, "AttackCount": 1},   // what the records of this source have in common
//             "cha0001": {"Name": "Pubu", "Hp": 120},
//         },
//         "const_list": {"recoverAP": 300},           // short for {"recoverAP": {"Value": 300}}
//     }
//
// The members are those of the table's description in game/data/tables.
#pragma once

#include <string>
#include <vector>

struct TableSource {
    std::string name, text;
};

// Writes all tables into a folder, also the empty ones. Answers what is wrong with the sources, a line each;
// then nothing is written.
std::string makeTables(const std::vector<TableSource>& sources, const std::string& folder);
