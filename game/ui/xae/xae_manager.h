// Effects that nobody has to look after: each leaves the screen when it has ended.
#pragma once

#include "game/app/base/singleton.h"
#include "game/ui/xae/xae.h"

struct tXaeSetting {
    enum class nPlay {
        Nothing,
        Once,
        Loop,
        In,     // the intro and the loop
        Out,    // the outro
        InOut,  // all three; the loop for `delay` seconds
        InOutFromLoop,
    };
    Vec2 position;
    float scale = 1;
    int zOrder = 0;
    nPlay play = nPlay::Once;
    float delay = 0;
    std::function<void()> end;
    std::function<void(CAppXae*)> setUp;  // before it plays
};

class CAppXaeManager : public TSingleton<CAppXaeManager>, public Node {
public:
    // Without a parent the effect lies on the manager, under everything that the root shows.
    static CAppXae* Create(const std::string& name, Node* parent, const tXaeSetting& setting = {});

    // Looks after an effect that was made elsewhere, wherever it hangs.
    static void Regist(CAppXae* effect);
    // Off the screen at once.
    static void Remove(CAppXae* effect);
    static void RemoveAllTag(int tag);
    static void RemoveAll();
    static size_t NumPlay();

    bool init() override;
    void update(float time) override;

private:
    template <class Test>
    static void RemoveIf(Test test);

    std::vector<WeakPtr<CAppXae>> effects_;
};
