// The gold that the player's characters earn at home: every interval the home adds what they produce, until
// the spaceship's tank is full.
#pragma once

#include "game/app/base/time/time.h"

class tPiggyBank {
public:
    virtual ~tPiggyBank() = default;

    // Gold at a time, and its share of the limit.
    int Total(Time now);
    float Rate(Time now);
    int Limit();
    int SavingsPace();  // in hundredths of gold
    bool IsCollectable(Time now);
    Time RemainTime();  // until it is full; 0 when it never will be

    // The figures are kept until a reply may have changed them, or all are wanted anew.
    void Refresh(bool force);
    void ResetByNetwork();
    void ResetByMaster();
    bool IsEnableCache_Network() const { return savingsPace && limit && fullTime; }
    bool IsEnableCache_Master() const {
        return collectableTime && addingInterval && maxSteps && savingsPaceLimit;
    }

private:
    void RefreshByNetwork();
    void RefreshByMaster();

    int savingsPace = 0;
    int limit = 0;
    Time fullTime = 0;

    int collectableTime = 0;
    int addingInterval = 0;
    int maxSteps = 0;
    unsigned savingsPaceLimit = 0;
};
