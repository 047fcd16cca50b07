// Makes the tables of the master data out of readable sources: JSON with comments, in which every table that
// a source adds to is an object of records by their ids.
//
//     {
//         "chara_list2": {
//             "*": {"Enable": 1, "AttackCount": 1},   // what the records of this source have in common
//             "cha0001": {"Name": "Pubu", "Hp": 120},
//         },
//         "const_list": {"recoverAP": 300},           // short for {"recoverAP": {"Value": 300}}
//         "curve_list": {"cv_steps": {"Curve": "0:0 50:10 100:100"}},  // straight lines between these points
//     }
//
// The members are those of the table's description in game/data/tables.
#pragma once

#include <map>
#include <string>
#include <vector>

struct TableSource {
    std::string name, text;
};

struct MadeTables {
    std::map<std::string, std::string> files;  // every table, also the empty ones, by its name
    std::string complaints;  // what is wrong with the sources, a line each; then there are no files
};
MadeTables makeTables(const std::vector<TableSource>& sources);
// One table as JSON, whatever its form: {"records": [...]}.
std::string readTable(const std::vector<TableSource>& sources, const std::string& name,
                      std::string* complaints);
