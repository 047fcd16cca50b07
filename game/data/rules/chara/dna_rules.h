// Rules on DNA ids such as "dna_jp_000103": the last piece holds four digits of type and two of level.
#pragma once

#include <functional>
#include <string>
#include <vector>

struct tDNAParam;
struct tRareParam;

namespace nsChara::DNA {

// Awakening raises the first `count` traits by a level, where that level exists.
std::vector<std::string> AwakeLpUpDNA(size_t count, std::vector<std::string> ids);

void PickOutDNATypeAndLevel(const std::string& id, std::string* type, unsigned* level);

// Whether a trait can rise no further. Fixed ones are the character's own, the others are inherited.
bool CheckDNAMaxLevel(const std::string& id, bool fixed, bool awake);
// The fixed ones' part of it, over the records of the trait's levels.
bool CheckFixLvMax(unsigned level, const std::vector<const tDNAParam*>& records, bool awake);

// A test for records of any other type.
std::function<bool(const tDNAParam*)> GetSearchDNAFunc(const std::string& type);

unsigned CheckFrameNum(const tRareParam& rarity);

// Knows which traits are a character's own.
class CDNAFixChecker {
public:
    void Clear() { ids_.clear(); }
    void Regist(const std::string& id);
    // Also for a trait that awakening has raised.
    bool IsFix(const std::string& id) const;

private:
    std::vector<std::string> ids_;
};

}  // namespace nsChara::DNA
