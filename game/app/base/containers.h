// Small holders of bits, pointers and named values.
#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <vector>

#include "engine/base/ref.h"
#include "game/app/base/bits.h"

// As many bits as anybody asks for.
class CAppBit {
public:
    void Initialize(unsigned words) { words_.reserve(words); }
    void Set(unsigned bit, bool on) {
        reup(bit);
        CAppTool::SetBit(words_.data(), bit, on);
    }
    bool Is(unsigned bit) {
        reup(bit);
        return CAppTool::IsBit(words_.data(), bit);
    }
    void Clear() { std::fill(words_.begin(), words_.end(), 0); }

private:
    void reup(unsigned bit) { words_.resize(std::max<size_t>(words_.size(), bit / 32 + 1)); }
    std::vector<uint32_t> words_;
};

// Carries any pointer where a parameter object is expected. The maker owns one reference, which the reader
// may give up.
class CAppRef : public Ref {
public:
    static CAppRef* create(void* pointer) {
        auto* box = makeRef<CAppRef>(pointer);
        box->retain();
        return box;
    }
    bool init(void* pointer) {
        pointer_ = pointer;
        return true;
    }
    void* getRef(bool release) {
        if (release) releaseLater();
        return pointer_;
    }
    // Null for any other object.
    static void* get(Ref* object, bool release) {
        auto* box = dynamic_cast<CAppRef*>(object);
        return box ? box->getRef(release) : nullptr;
    }

private:
    void* pointer_ = nullptr;
};

// Remembers every value that was pushed under a name; all of them show the newest.
class CAppStateCache {
public:
    struct tState {
        std::string name;
        int value;
    };

    void Push(const std::string& name, int value) {
        for (tState& state : states_)
            if (state.name == name) state.value = value;
        states_.push_back({name, value});
    }
    const tState* Find(const std::string& name) const {
        for (const tState& state : states_)
            if (state.name == name) return &state;
        return nullptr;
    }
    size_t Size() const { return states_.size(); }
    void Foreach(const std::function<void(const tState&)>& function) const {
        for (const tState& state : states_) function(state);
    }
    void Clear() { states_.clear(); }

private:
    std::vector<tState> states_;
};
