#pragma once

#include <array>

// A character's nature in four values: size, motivation, movement and one more. Food and DNA change it.
class CCharaPersonality {
public:
    static constexpr unsigned kKinds = 4;  // a kind above the last one counts as the last

    CCharaPersonality();
    // Back to nothing; the food limit stays.
    void Reset();

    void Original(unsigned kind, int value) { original_[Clamp(kind)] = value; }
    void Original(const int (&values)[kKinds]);
    int Original(unsigned kind) const { return original_[Clamp(kind)]; }
    void Food(unsigned kind, unsigned value) { food_[Clamp(kind)] = value; }
    unsigned Food(unsigned kind) const { return food_[Clamp(kind)]; }
    unsigned FoodAll() const;
    unsigned FoodLimit() const { return foodLimit_; }
    // What DNA adds, and the share of the sum that counts, in 1/10000.
    void Boost(unsigned kind, int amount, int rate);

    int CalcPersonality(unsigned kind) const;
    // The factor that the value means for the battle and the model.
    float CalcPersonalityAdjustment(unsigned kind) const;

private:
    static unsigned Clamp(unsigned kind) { return kind < kKinds ? kind : kKinds - 1; }

    std::array<int, kKinds> original_{};
    std::array<unsigned, kKinds> food_{};
    std::array<int, kKinds> boost_{};
    std::array<int, kKinds> rate_{};
    unsigned foodLimit_;
};
