/*
 * Lays an image out as one binary string whose records refer to each other by their distance from
 * its beginning. Records are appended zeroed and filled in afterwards, so a field that isn't set
 * reads as zero. The path goes from the header to the data record, the textures, the roots and the
 * item table, then through each composition to its layers, markers and key frames. The string may
 * move when it grows, so places are kept as offsets, not pointers.
 */
#include "tools/content/xae_writer.h"

#include <bit>

namespace {

using nsXAE::tItem;
using nsXAE::tKeyFrame;
using nsXAE::tLayer;

// Good for one image: write moves the bytes out at its end.
class Writer {
public:
    std::string write(const nsXAE::tImage& image) {
        // Has to be the first record, as it lies at 0. So no reference to a text or another record
        // is 0, which leaves 0 free for "none".
        size_t header = add(28);
        set<uint32_t>(header + 12, 0x20150224);
        // References fill the front; the counts at 56, 58 and 60 have 16 bits, so each list may
        // hold 65535 entries at most.
        size_t data = add(64);
        refer(header, data);
        set(data + 56, static_cast<uint16_t>(image.textures.size()));
        set(data + 58, static_cast<uint16_t>(image.items.size()));
        set(data + 60, static_cast<uint16_t>(image.roots.size()));
        writeTextures(data, image);
        refer(data + 24, addAll(image.roots));

        // Layers name the items that they show, so the whole table has its place first.
        items_ = add(image.items.size() * kItemSize);
        refer(data + 16, items_);
        for (size_t i = 0; i < image.items.size(); ++i)
            writeItem(items_ + i * kItemSize, image, image.items[i]);
        return std::move(bytes_);
    }

private:
    // A reference to the body at 0, one to the name at 8, the kind at 16.
    static constexpr size_t kItemSize = 24;

    // Room for a record, filled with zeros. Answers its place.
    size_t add(size_t size) {
        // Rounds up to a multiple of four, since texts end anywhere: after 29 bytes the record
        // begins at 32.
        size_t place = (bytes_.size() + 3) / 4 * 4;
        bytes_.resize(place + size);
        return place;
    }
    // The type of the value decides how many bytes are written, hence the casts at the calls. The
    // room must exist already.
    template <class T>
    void set(size_t place, T value) {
        // Values are copied as they lie in memory, so the machine's byte order becomes the file's.
        static_assert(std::endian::native == std::endian::little);
        bytes_.replace(place, sizeof value, reinterpret_cast<const char*>(&value), sizeof value);
    }
    void refer(size_t reference, size_t place) { set<uint64_t>(reference, place); }
    // Texts aren't aligned and end with a zero byte. An empty one takes no room and leaves its
    // reference 0.
    void addText(size_t reference, const std::string& text) {
        if (text.empty()) return;
        refer(reference, bytes_.size());
        bytes_.append(text.c_str(), text.size() + 1);
    }
    // An empty list still gets a place, where the next record may begin, so readers must go by the
    // count.
    template <class T>
    size_t addAll(const std::vector<T>& values) {
        size_t place = add(values.size() * sizeof(T));
        for (size_t i = 0; i < values.size(); ++i) set(place + i * sizeof(T), values[i]);
        return place;
    }

    void writeTextures(size_t data, const nsXAE::tImage& image) {
        size_t count = image.textures.size();
        // Three parallel tables with the same index: 8 bytes a name reference, 1 a type, 32 a size
        // with its four edges.
        size_t names = add(count * 8), types = add(count), infos = add(count * 32);
        refer(data, names);
        refer(data + 8, types);
        refer(data + 40, infos);
        for (size_t i = 0; i < count; ++i) {
            const nsXAE::tTexture& texture = image.textures[i];
            addText(names + i * 8, texture.name);
            set<uint8_t>(types + i, texture.isPicture ? 0 : 1);
            size_t info = infos + i * 32;
            set(info, texture.width);
            set(info + 2, texture.height);
            set(info + 16, texture.left);
            set(info + 20, texture.top);
            set(info + 24, texture.right);
            set(info + 28, texture.bottom);
        }
    }

    // Fills a slot of the item table; the body is appended behind all that is there.
    void writeItem(size_t at, const nsXAE::tImage& image, const tItem& item) {
        addText(at + 8, item.name);
        set<uint32_t>(at + 16, item.kind);
        if (item.kind == tItem::kComposition) return refer(at, addComposition(image, item));
        // The list of textures at 0; at 8 the colour of a solid, or the number of textures for
        // other kinds.
        size_t body = add(12);
        refer(at, body);
        refer(body, addAll(item.textures));
        if (item.kind == tItem::kSolid)
            setColor(body + 8, item.color);
        else
            set(body + 8, static_cast<uint32_t>(item.textures.size()));
    }

    size_t addComposition(const nsXAE::tImage& image, const tItem& item) {
        size_t body = add(36);
        set(body + 16, static_cast<uint32_t>(item.layers.size()));
        set(body + 24, item.firstFrame);
        set(body + 26, item.numFrames);
        set(body + 28, item.width);
        set(body + 30, item.height);
        set(body + 32, item.frameRate);
        // The reference lies at the very beginning of the body, the count at 20.
        addMarkers(body, body + 20, item.labels);
        // All layer records are reserved together, because writeLayer appends markers and key
        // frames, which would otherwise land between them.
        size_t layers = add(item.layers.size() * 64);
        refer(body + 8, layers);
        for (size_t i = 0; i < item.layers.size(); ++i) writeLayer(layers + i * 64, image, item.layers[i]);
        return body;
    }

    void writeLayer(size_t at, const nsXAE::tImage& image, const tLayer& layer) {
        // A track takes 24 bytes, so this one fills 24 to 47 and the start frame follows at 48.
        addTrack(at + 24, layer.activity);
        set(at + 48, layer.startFrame);
        set(at + 52, static_cast<int16_t>(layer.parent));
        set<uint8_t>(at + 54, layer.isDrawn ? 3 : 0);
        set<uint8_t>(at + 55, layer.updatesWhileInactive);
        addMarkers(at + 16, at + 56, layer.markers);

        size_t option = add(108), transform = add(7 * 24);
        refer(at, option);
        refer(at + 8, transform);
        // The source must point into image.items itself, not into a copy: its distance from the
        // first item is the index. The third item gives items_ + 2 * 24.
        refer(option, items_ + (layer.source - image.items.data()) * kItemSize);
        setColor(option + 40, layer.color);
        set(option + 48, static_cast<uint32_t>(layer.blendMode));
        addTrack(option + 56, layer.opacity);
        addTrack(option + 80, layer.timeRemap);
        // The order is part of the format: anchorX lies at 0 of the transform, rotation at 6 * 24
        // = 144.
        for (auto* track : {&layer.anchorX, &layer.anchorY, &layer.positionX, &layer.positionY, &layer.scaleX,
                            &layer.scaleY, &layer.rotation}) {
            addTrack(transform, *track);
            transform += 24;
        }
    }

    void setColor(size_t at, Color3 color) {
        set(at, color.r);
        set(at + 1, color.g);
        set(at + 2, color.b);
    }

    // The place of the count is passed separately, as compositions and layers keep it at different
    // distances from the reference.
    void addMarkers(size_t reference, size_t count, const std::vector<nsXAE::tMarker>& markers) {
        set(count, static_cast<uint32_t>(markers.size()));
        size_t place = add(markers.size() * 16);
        refer(reference, place);
        for (size_t i = 0; i < markers.size(); ++i) {
            addText(place + i * 16, markers[i].comment);
            set(place + i * 16 + 8, markers[i].frame);
        }
    }

    // Splits the keys into a list of frames and one of values with the same index. Three keys give
    // 6 bytes of frames, and the values begin at the next multiple of four.
    template <class Value>
    void addTrack(size_t at, const tKeyFrame<Value>& track) {
        std::vector<uint16_t> frames;
        std::vector<Value> values;
        for (auto& key : track.keys) {
            frames.push_back(key.frame);
            values.push_back(key.value);
        }
        refer(at, addAll(frames));
        refer(at + 8, addAll(values));
        set(at + 16, static_cast<uint32_t>(frames.size()));
    }

    std::string bytes_;
    // Set before the first item is written, since layers compute their references from it.
    size_t items_ = 0;
};

}  // namespace

std::string writeXae(const nsXAE::tImage& image) { return Writer().write(image); }
