// Functions under names, for anybody to call.
#pragma once

#include <functional>
#include <map>
#include <string>

#include "game/app/base/singleton.h"

class CAppObserver : public TSingleton<CAppObserver> {
public:
    using Function = std::function<void(void*)>;

    // Replaces an old one of that name.
    void Regist(const std::string& name, Function function) { functions_[name] = std::move(function); }
    void Call(const std::string& name, void* data) const {
        auto found = functions_.find(name);
        if (found == functions_.end()) return;
        if (Function function = found->second) function(data);  // a copy: it may remove itself
    }
    void Remove(const std::string& name) { functions_.erase(name); }
    void RemoveAll() { functions_.clear(); }

private:
    std::map<std::string, Function> functions_;
};
