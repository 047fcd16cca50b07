// Reads the form that skeleton.md describes. What names a missing bone or region is left out and reported.
#include <rapidjson/document.h>

#include <cmath>

#include "engine/base/missing.h"
#include "engine/platform/files.h"
#include "engine/skeleton/skeleton_data.h"

using rapidjson::Value;

namespace {

// Outlives the calls below, since member() hands out references to it.
const Value kNothing;

// A missing key, or a parent that is no object, gives the null value. Lookups can therefore be
// nested without checks, and the helpers below turn the null into a default.
const Value& member(const Value& object, const char* key) {
    if (!object.IsObject()) return kNothing;
    auto found = object.FindMember(key);
    return found == object.MemberEnd() ? kNothing : found->value;
}

// The entries of a list; none of anything else.
rapidjson::Value::ConstArray entries(const Value& value) {
    // Static because the array handed back refers to its value; a local one would be gone by then.
    static const Value empty(rapidjson::kArrayType);
    return (value.IsArray() ? value : empty).GetArray();
}

rapidjson::Value::ConstObject members(const Value& value) {
    static const Value empty(rapidjson::kObjectType);
    return (value.IsObject() ? value : empty).GetObject();
}

std::string text(const Value& value) { return value.IsString() ? value.GetString() : ""; }

// A number written as a string counts as missing too.
float number(const Value& value, float usual = 0) { return value.IsNumber() ? value.GetFloat() : usual; }

// The bounds are checked first, as rapidjson's operator[] must not be given an index past the end.
float item(const Value& list, unsigned index, float usual = 0) {
    return list.IsArray() && index < list.Size() ? number(list[index], usual) : usual;
}

// The halves fall back separately: [5] with a usual of (1, 1) gives (5, 1).
Vec2 pair(const Value& list, Vec2 usual = {}) { return {item(list, 0, usual.x), item(list, 1, usual.y)}; }

}  // namespace

// Fills a SkeletonData in place. Names become indices into its lists while reading, so a list must
// be complete before something refers to it: bones first, then slots, then animations.
class SkeletonReader {
public:
    SkeletonReader(SkeletonData& data, float scale) : data_(data), scale_(scale) {}

    bool read(const Value& file) {
        for (const Value& bone : entries(member(file, "bones")))
            if (!readBone(bone)) return false;
        for (const Value& slot : entries(member(file, "slots"))) readSlot(slot);
        for (auto& animation : members(member(file, "animations")))
            readAnimation(text(animation.name), animation.value);
        // A file without bones counts as failed, whatever else it holds.
        return !data_.bones_.empty();
    }

private:
    // -1 for a missing one.
    template <class List>
    int find(const List& list, const std::string& name, const char* kind) {
        // Of two entries with the same name the first is found.
        for (size_t i = 0; i < list.size(); ++i)
            if (list[i].name == name) return static_cast<int>(i);
        missing::report(kind, name);
        return -1;
    }
    int findBone(const std::string& name) { return find(data_.bones_, name, "bone"); }

    bool readBone(const Value& value) {
        BoneData bone{text(member(value, "name"))};
        if (const Value& parent = member(value, "parent"); parent.IsString()) {
            // Searches the bones read so far, so a parent must stand before its children and has
            // the smaller index. A bone that names itself or a later one makes the whole read
            // fail.
            bone.parent = findBone(text(parent));
            if (bone.parent < 0) return false;
        }
        // The reader's scale applies to lengths, so turn and the bone's own scale stay as written.
        bone.position = pair(member(value, "at")) * scale_;
        bone.turn = number(member(value, "turn"));
        bone.scale = pair(member(value, "scale"), {1, 1});
        data_.bones_.push_back(std::move(bone));
        return true;
    }

    // A slot whose bone is missing is still added, without attachments, so that animations that
    // name it find it.
    void readSlot(const Value& value) {
        SlotData slot{text(member(value, "name"))};
        int bone = findBone(text(member(value, "bone")));
        if (bone >= 0)
            for (const Value& shown : entries(member(value, "shows")))
                slot.attachments.push_back(readAttachment(shown, bone));
        // An index into the attachments, or -1 to start with nothing shown. With "empty" the
        // attachments are there, but wait for a Show key.
        slot.first = slot.attachments.empty() || member(value, "empty").IsTrue() ? -1 : 0;
        data_.slots_.push_back(std::move(slot));
    }

    // A region that is not found leaves a null one in the attachment. The attachment itself stays,
    // so the indices that Show keys use do not shift. Without an atlas nothing is looked up or
    // reported.
    Attachment readAttachment(const Value& value, int bone) {
        std::string region = text(member(value, "region"));
        Attachment result{text(member(value, "name"))};
        if (result.name.empty()) result.name = region;
        if (data_.atlas_) {
            result.region = data_.atlas_->find(region);
            if (!result.region) missing::report("region", region);
        }
        if (member(value, "corners").IsArray())
            readMesh(value, bone, result);
        else
            readPicture(value, bone, result);
        return result;
    }

    void readPicture(const Value& value, int bone, Attachment& result) {
        Size usual = result.region ? result.region->rect.size() : Size{};
        // Half the size, because the corners lie at -1 and 1 around the middle: a region of 40 by
        // 20 at scale 0.5 gives (10, 5). With neither size nor region the corners fall together in
        // one point.
        Vec2 half = pair(member(value, "size"), {usual.width, usual.height}) * (scale_ / 2);
        Mat4 place = Mat4::rotationZ(-number(member(value, "turn")));
        Vec2 middle = pair(member(value, "at")) * scale_;
        // Texture coordinates are fractions of the region with y from the top, hence the flip:
        // corner (-1, -1) gets (0, 1) and corner (1, 1) gets (1, 0).
        for (Vec2 corner : {Vec2{-1, -1}, Vec2{1, -1}, Vec2{-1, 1}, Vec2{1, 1}}) {
            Vec2 position = middle + place.apply(Vec2{corner.x * half.x, corner.y * half.y});
            result.corners.push_back({{(corner.x + 1) / 2, (1 - corner.y) / 2}, {{bone, position, 1}}});
        }
        // Both triangles share the diagonal from 1 to 2 and turn the same way round.
        result.triangles = {0, 1, 2, 2, 1, 3};
    }

    // A corner is x, y, u, v and hangs wholly on the slot's bone. With "bend" it is just u, v, and
    // its positions come from the entry of "bend" with the same index.
    void readMesh(const Value& value, int bone, Attachment& result) {
        const Value& bend = member(value, "bend");
        unsigned index = 0;
        for (const Value& corner : entries(member(value, "corners"))) {
            if (!bend.IsArray()) {
                result.corners.push_back(
                    {{item(corner, 2), item(corner, 3)}, {{bone, pair(corner) * scale_, 1}}});
                continue;
            }
            Attachment::Corner bending{pair(corner), {}};
            // A corner beyond the end of "bend" stays without weights.
            if (index < bend.Size()) readWeights(bend[index++], bending);
            result.corners.push_back(std::move(bending));
        }
        for (const Value& corner : entries(member(value, "triangles"))) {
            // What is no unsigned whole number becomes the largest one and so fails the range
            // check. One bad index drops the whole list of triangles, while the corners stay.
            unsigned place = corner.IsUint() ? corner.GetUint() : ~0u;
            if (place >= result.corners.size()) return result.triangles.clear();
            result.triangles.push_back(static_cast<uint16_t>(place));
        }
        // Cuts off an unfinished triangle: 8 indices become 6.
        result.triangles.resize(result.triangles.size() / 3 * 3);
    }

    void readWeights(const Value& list, Attachment::Corner& corner) {
        for (const Value& weight : entries(list)) {
            // A weight is bone name, x, y and share, with the position in that bone's space.
            int bone = weight.IsArray() && !weight.Empty() ? findBone(text(weight[0])) : -1;
            Vec2 position{item(weight, 1), item(weight, 2)};
            if (bone >= 0) corner.weights.push_back({bone, position * scale_, item(weight, 3)});
        }
    }

    void readAnimation(const std::string& name, const Value& value) {
        using Kind = Animation::Line::Kind;
        Animation animation{name};
        // Adds one line of keys and stretches the animation to its last key, which is the latest
        // because readKeys() keeps times rising. Missing or empty lists leave no line behind.
        auto add = [&](const Value& of, const char* key, Kind kind, int target) {
            Animation::Line line{kind, target, readKeys(member(of, key), kind, target)};
            if (line.keys.empty()) return;
            animation.length = std::max(animation.length, line.keys.back().time);
            animation.lines.push_back(std::move(line));
        };
        for (auto& bone : members(member(value, "bones"))) {
            int target = findBone(text(bone.name));
            if (target < 0) continue;
            add(bone.value, "turn", Kind::Turn, target);
            add(bone.value, "move", Kind::Move, target);
            add(bone.value, "scale", Kind::Scale, target);
        }
        for (auto& slot : members(member(value, "slots"))) {
            int target = find(data_.slots_, text(slot.name), "slot");
            if (target < 0) continue;
            add(slot.value, "color", Kind::Color, target);
            add(slot.value, "show", Kind::Show, target);
        }
        for (const Value& event : entries(member(value, "events"))) {
            if (!event.IsArray() || event.Size() < 2) continue;
            animation.events.push_back({text(event[1]), std::max(item(event, 0), 0.0f)});
            animation.length = std::max(animation.length, animation.events.back().time);
        }
        // Stable, so that events at the same time keep the order of the file.
        std::ranges::stable_sort(animation.events, {}, &spEvent::time);
        // A length in the file wins over the computed one, whether it is longer or shorter.
        animation.length = number(member(value, "length"), animation.length);
        if (animation.length < 0.001f) animation.length = 0;  // a pose
        data_.animations_.push_back(std::move(animation));
    }

    // A key is a list: time, values, and an optional word for the ease at its end.
    std::vector<Animation::Key> readKeys(const Value& list, Animation::Line::Kind kind, int target) {
        using Kind = Animation::Line::Kind;
        using Ease = Animation::Ease;
        std::vector<Animation::Key> keys;
        for (const Value& value : entries(list)) {
            if (!value.IsArray() || value.Size() < 2) continue;
            Animation::Key key{item(value, 0), {}, Ease::Smooth};
            if (kind == Kind::Show) {
                std::string name = text(value[1]);
                auto& shown = data_.slots_[target].attachments;
                // The attachment's index travels as a float in r; -1 shows nothing. An empty name
                // asks for that on purpose, so it is not reported. Hold keeps indices from being
                // blended: halfway from 1 to 3 would be 2, another attachment.
                key.value.r = static_cast<float>(name.empty() ? -1 : find(shown, name, "attachment"));
                key.ease = Ease::Hold;
            } else {
                // Where the last item is a number, the word is empty and the ease stays Smooth.
                std::string ease = text(value[value.Size() - 1]);
                if (ease == "even") key.ease = Ease::Even;
                if (ease == "hold") key.ease = Ease::Hold;
                float first = item(value, 1);
                // One number scales both ways: [0.5, 2] gives (2, 2). A colour without a fourth
                // number gets alpha 1.
                key.value = {first, item(value, 2, kind == Kind::Scale ? first : 0), item(value, 3, 1),
                             item(value, 4, 1)};
                if (kind == Kind::Move) key.value.r *= scale_, key.value.g *= scale_;
            }
            // Times must rise strictly, so a key no later than the last one kept is dropped: of 0,
            // 0.5, 0.5, 1 the second 0.5 goes.
            if (keys.empty() || key.time > keys.back().time) keys.push_back(key);
        }
        return keys;
    }

    SkeletonData& data_;
    float scale_;
};

bool SkeletonData::init(const std::string& path, Atlas* atlas, float scale) {
    // Set before reading, because readAttachment() looks up regions in it. It may be null.
    atlas_ = atlas;
    // Iterative parsing keeps deep nesting off the call stack; the other flag ignores what follows
    // the first complete value.
    constexpr unsigned kFlags = rapidjson::kParseIterativeFlag | rapidjson::kParseStopWhenDoneFlag;
    rapidjson::Document file;
    file.Parse<kFlags>(FileUtils::get().getStringFromFile(path).c_str());
    // An empty text is a parse error, so it fails here. When read() fails, what it had added by
    // then stays in the data.
    return !file.HasParseError() && SkeletonReader(*this, scale).read(file);
}
