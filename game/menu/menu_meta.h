// Places, scales and colours that were found on widgets or come from a table, kept by name and given to other
// widgets later.
#pragma once

#include <map>
#include <string>
#include <tuple>

#include "engine/ui/widget.h"

class CMenuMeta {
public:
    using Scale = std::pair<float, float>;  // in x and y

    // A Vec2 is a place, a Color3 a colour. The first value of a name stays.
    template <class Value>
    void Add(const std::string& name, const Value& value) {
        std::get<Table<Value>>(tables_).emplace(name, value);
    }

    // As in Apply<Color3>(widget, "Shortage"). For an unknown name the place is (0, 0), the scale 1, the
    // colour white.
    template <class Value>
    void Apply(Widget* widget, const std::string& name) const {
        auto& table = std::get<Table<Value>>(tables_);
        auto found = table.find(name);
        if (widget) Put(*widget, found != table.end() ? found->second : Default(Value()));
    }

private:
    template <class Value>
    using Table = std::map<std::string, Value>;

    static Vec2 Default(Vec2) { return {}; }
    static Scale Default(Scale) { return {1, 1}; }
    static Color3 Default(Color3) { return Color3::kWhite; }
    static void Put(Widget& widget, Vec2 place) { widget.setPosition(place); }
    static void Put(Widget& widget, Scale scale) { widget.setScale(scale.first, scale.second); }
    static void Put(Widget& widget, Color3 color) { widget.setColor(color); }

    std::tuple<Table<Vec2>, Table<Scale>, Table<Color3>> tables_;
};
