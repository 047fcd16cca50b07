// The dialog that hurries an egg. Taps on its items only count them up and shorten the countdown; they are
// sent in one request when the player closes it or wants the egg to hatch at once.
#pragma once

#include "game/app/base/time/time.h"
#include "game/data/user/chara/breed.h"
#include "game/ui/dialog/common_dialog.h"

class CTimeCount;

class CShortHatchItemDialog : public CCommonDialog {
public:
    // What it asks of the egg's screen.
    struct tSteps {
        std::function<void(Time newHatchTime)> useItems;  // opens the request
        std::function<void(Time now)> hatchNow;
        Done afterClose;
    };

    // Hidden. The machine is the screen's, which keeps it up to date.
    static CShortHatchItemDialog* create(const tUserBreedMachineData* machine, tSteps steps) {
        return makeRef<CShortHatchItemDialog>(machine, std::move(steps));
    }
    bool init(const tUserBreedMachineData* machine, tSteps steps);
    using CCommonDialog::init;

    void Open(Done done);
    // Queues one more of the item with this index, if there is one left.
    void ButtonCallback(size_t index);
    // Sends what is queued, then closes.
    void SimplePushCloseButton(Done done = nullptr);
    // The screen is on top again: goes on with what has waited for the request.
    void ReInitialize();
    // Hides at once and forgets what has waited.
    void Terminate();

private:
    Time HatchTime() const;
    void Refresh();
    void GreyButtons();
    void AfterSending(Done then);

    const tUserBreedMachineData* machine_ = nullptr;
    tSteps steps_;
    CTimeCount* countdown_ = nullptr;
    Done waiting_;
};
