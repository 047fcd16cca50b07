// The file is one block of records that name each other by their distance from its start.
#include <algorithm>
#include <array>
#include <cstring>

#include "game/ui/xae/image.h"

namespace nsXAE {
namespace {

constexpr uint32_t kVersion = 0x20150224;
// Compositions inside compositions multiply; no effect comes near these.
constexpr int kMostLayers = 10000, kMostDepth = 50;

// Thrown at the first thing that does not fit, however deep in the reading. tImage::Read catches
// it and returns null, so the functions between need not pass errors on.
struct Broken {};

// Access to the bytes of the file by their distance from its start. Get tests the bounds of each
// number it reads, and Check also charges whole runs of records against a budget, room_.
class Reader {
public:
    // The budget is sixteen times the file: one of 1000 bytes may unfold to 16000 bytes of records
    // and texts.
    explicit Reader(std::span<const unsigned char> file) : file_(file), room_(file.size() * 16) {
        // Files come from either kind of machine.
        swaps_ = Get<uint8_t>(24) != 0;
    }

    // A number, in the byte order of this machine.
    template <class T>
    T Get(uint64_t place) const {
        // Subtracts instead of adding, since place + sizeof(T) could wrap around for a huge place.
        // In a file of 100 bytes a number of four bytes starts at 96 at the latest.
        if (place > file_.size() || file_.size() - place < sizeof(T)) throw Broken();
        std::array<unsigned char, sizeof(T)> bytes;
        // Copied because the place need not be aligned for T.
        std::memcpy(bytes.data(), &file_[place], sizeof(T));
        if (swaps_) std::reverse(bytes.begin(), bytes.end());
        return std::bit_cast<T>(bytes);
    }

    // To be asked before `count` records are read: they have to lie in the file. Records may share parts, but
    // a file that unfolds to many times its size is a trap.
    void Check(uint64_t place, uint64_t count, size_t size) {
        // The division keeps a huge count from overflowing the product, which is formed only once
        // the count is known to fit. With 160 bytes left and records of 16, at most 10 pass. The
        // size must not be 0.
        if (place > file_.size() || count > (file_.size() - place) / size || count * size > room_)
            throw Broken();
        room_ -= count * size;
    }

    // The text that a reference at this place leads to.
    std::string GetText(uint64_t reference) {
        uint64_t start = Get<uint64_t>(reference);
        // A reference of 0 stands for no text. Others must lead to a text whose closing zero lies
        // within the file.
        if (start == 0) return "";
        if (start >= file_.size()) throw Broken();
        auto end = std::find(file_.begin() + start, file_.end(), 0);
        if (end == file_.end()) throw Broken();
        // Charged at each use, so a long name shared by many records counts as often as it is
        // copied.
        Check(start, end - file_.begin() - start, 1);
        return {file_.begin() + start, end};
    }

    // `read` gets the place of each record.
    template <class T, class Read>
    std::vector<T> GetAll(uint64_t reference, uint64_t count, size_t size, Read read) {
        // `reference` is where the distance to the records is stored, not where they lie. `size`
        // is the length of a record in the file and has nothing to do with sizeof(T).
        uint64_t start = Get<uint64_t>(reference);
        std::vector<T> result;
        if (start == 0 || count == 0) return result;
        // Has to come before reserve, or a false count could ask for a huge amount of memory.
        Check(start, count, size);
        result.reserve(count);
        for (uint64_t i = 0; i < count; ++i) result.push_back(read(start + i * size));
        return result;
    }

private:
    std::span<const unsigned char> file_;
    size_t room_;  // for what is still to be unfolded
    bool swaps_ = false;
};

class ImageReader {
public:
    explicit ImageReader(std::span<const unsigned char> file) : file_(file) {}

    // The order matters: pictures check their indices against the textures, roots need the kinds
    // of the items, and Measure needs the layers and sources of all items.
    void Read(tImage& image) {
        if (file_.Get<uint32_t>(12) != kVersion) throw Broken();
        uint64_t data = file_.Get<uint64_t>(0);
        auto count = [&](int place) { return file_.Get<uint16_t>(data + place); };
        uint16_t numTextures = count(56), numItems = count(58), numRoots = count(60);
        ReadTextures(data, numTextures, image);

        // Layers point into the table, so it has its final size first.
        items_ = file_.Get<uint64_t>(data + 16);
        file_.Check(items_, numItems, kItemSize);
        image.items.resize(numItems);
        // A layer may name an item further down the table that is still blank. That is enough
        // here, because only its address is taken.
        for (size_t i = 0; i < numItems; ++i) ReadItem(items_ + i * kItemSize, image, image.items[i]);
        image.roots = file_.GetAll<uint16_t>(data + 24, numRoots, 2, [&](uint64_t at) {
            uint16_t item = file_.Get<uint16_t>(at);
            if (item >= numItems || image.items[item].kind != tItem::kComposition) throw Broken();
            return item;
        });
        // Shared by all the calls, so that a composition used in many places is measured once.
        std::vector<Extent> extents(numItems);
        for (const tItem& item : image.items) Measure(item, image, extents, 0);
    }

private:
    static constexpr size_t kItemSize = 24;

    // Three tables run side by side: references to the names, a type of one byte, and 32 bytes of
    // measures. Entry i of each belongs to texture i.
    void ReadTextures(uint64_t data, size_t count, tImage& image) {
        image.textures = file_.GetAll<tTexture>(
            data, count, 8, [&](uint64_t at) { return tTexture{.name = file_.GetText(at)}; });
        uint64_t types = file_.Get<uint64_t>(data + 8), infos = file_.Get<uint64_t>(data + 40);
        // Goes by what was read, not by `count`: without a table of names there are no textures.
        for (size_t i = 0; i < image.textures.size(); ++i) {
            tTexture& texture = image.textures[i];
            uint64_t info = infos + i * 32;
            texture.isPicture = file_.Get<uint8_t>(types + i) == 0;
            texture.width = file_.Get<uint16_t>(info);
            texture.height = file_.Get<uint16_t>(info + 2);
            texture.left = file_.Get<float>(info + 16);
            texture.top = file_.Get<float>(info + 20);
            texture.right = file_.Get<float>(info + 24);
            texture.bottom = file_.Get<float>(info + 28);
        }
    }

    void ReadItem(uint64_t at, const tImage& image, tItem& item) {
        // The body lies elsewhere in the file, and its layout depends on the kind. At body + 8 a
        // picture has the number of its frames, a solid its colour.
        uint64_t body = file_.Get<uint64_t>(at);
        item.name = file_.GetText(at + 8);
        item.kind = static_cast<tItem::Kind>(file_.Get<uint32_t>(at + 16));
        switch (item.kind) {
            case tItem::kComposition:
                return ReadComposition(body, image, item);
            case tItem::kPictures:
                return ReadPictures(body, file_.Get<uint32_t>(body + 8), image, item);
            case tItem::kSolid:
                item.color = GetColor(body + 8);
                return ReadPictures(body, 1, image, item);
            // An unknown kind keeps its place in the table, so the indices of the others still
            // hold.
            default:
                item.kind = tItem::kNothing;
        }
    }

    void ReadPictures(uint64_t reference, size_t count, const tImage& image, tItem& item) {
        item.textures = file_.GetAll<uint16_t>(reference, count, 2, [&](uint64_t at) {
            uint16_t texture = file_.Get<uint16_t>(at);
            if (texture >= image.textures.size()) throw Broken();
            return texture;
        });
        // Each picture or solid that has been read thus has a first texture.
        if (item.textures.empty()) throw Broken();
    }

    void ReadComposition(uint64_t at, const tImage& image, tItem& item) {
        item.labels = GetMarkers(at, file_.Get<uint32_t>(at + 20));
        item.firstFrame = file_.Get<uint16_t>(at + 24);
        item.numFrames = file_.Get<uint16_t>(at + 26);
        item.width = file_.Get<uint16_t>(at + 28);
        item.height = file_.Get<uint16_t>(at + 30);
        item.frameRate = file_.Get<uint16_t>(at + 32);
        if (item.frameRate == 0) throw Broken();  // it would never end
        item.layers = file_.GetAll<tLayer>(at + 8, file_.Get<uint32_t>(at + 16), 64,
                                           [&](uint64_t layer) { return GetLayer(layer, image); });
        // Only possible with the full list, since a layer may hang on one that comes after it.
        CheckParents(item.layers);
    }

    tLayer GetLayer(uint64_t at, const tImage& image) {
        enum { kNull = 0, kCamera = 1, kLight = 2, kVisible = 3 };
        enum { kUpdatesWhileInactive = 1, kOptionUpdatesWhileInactive = 32 };

        tLayer layer;
        uint8_t kind = file_.Get<uint8_t>(at + 54), flags = file_.Get<uint8_t>(at + 55);
        layer.isDrawn = kind == kVisible;
        layer.isUpdated = kind == kVisible || kind == kNull;
        // Read as a signed number, since -1 means no parent. CheckParents tests the range later.
        layer.parent = file_.Get<int16_t>(at + 52);
        layer.startFrame = file_.Get<float>(at + 48);
        layer.markers = GetMarkers(at + 16, file_.Get<uint32_t>(at + 56));
        layer.activity = GetTrack<uint8_t>(at + 24);
        // Cameras and lights keep only parent, start, markers and activity. They stay in the list
        // because parents are given by place in it.
        if (!layer.isUpdated) return layer;

        // Of a transform in space the first tracks are those of a flat one.
        uint64_t track = file_.Get<uint64_t>(at + 8);
        // The tracks lie in this order, 24 bytes apart: anchorX at the start, scaleX as the fifth
        // at 96, rotation at 144.
        for (auto* part : {&layer.anchorX, &layer.anchorY, &layer.positionX, &layer.positionY, &layer.scaleX,
                           &layer.scaleY, &layer.rotation}) {
            *part = GetTrack<float>(track);
            track += 24;
        }
        uint64_t option = file_.Get<uint64_t>(at);
        layer.source = GetSource(file_.Get<uint64_t>(option), image);
        layer.color = GetColor(option + 40);
        layer.blendMode = static_cast<int>(file_.Get<uint32_t>(option + 48));
        // Either of two records may ask for this, the layer or its options.
        layer.updatesWhileInactive = (flags & kUpdatesWhileInactive) ||
                                     (file_.Get<uint8_t>(option + 52) & kOptionUpdatesWhileInactive);
        layer.opacity = GetTrack<uint8_t>(option + 56);
        layer.timeRemap = GetTrack<float>(option + 80);
        return layer;
    }

    const tItem* GetSource(uint64_t at, const tImage& image) const {
        if (at == 0) return nullptr;  // a layer that only carries others
        // The file names a source by its place, which becomes an index. With the table at 1000,
        // 1048 is item 2, and 1050 is refused because it falls inside a record. For a place before
        // the table the subtraction wraps, so the index is used only after the test.
        uint64_t index = (at - items_) / kItemSize;
        if (at < items_ || index >= image.items.size() || (at - items_) % kItemSize) throw Broken();
        return &image.items[index];
    }

    std::vector<tMarker> GetMarkers(uint64_t reference, size_t count) {
        return file_.GetAll<tMarker>(reference, count, 16, [&](uint64_t at) {
            return tMarker{file_.GetText(at), file_.Get<uint32_t>(at + 8)};
        });
    }

    template <class Value>
    tKeyFrame<Value> GetTrack(uint64_t at) {
        // Frames and values lie in two separate arrays. GetAll walks the frames, and `value` moves
        // along beside them, which relies on its calling once for each record and in order.
        uint64_t value = file_.Get<uint64_t>(at + 8);
        return {file_.GetAll<typename tKeyFrame<Value>::Key>(
            at, file_.Get<uint32_t>(at + 16), 2, [&](uint64_t frame) {
                value += sizeof(Value);
                return typename tKeyFrame<Value>::Key{file_.Get<uint16_t>(frame),
                                                      file_.Get<Value>(value - sizeof(Value))};
            })};
    }

    Color3 GetColor(uint64_t at) const {
        return {file_.Get<uint8_t>(at), file_.Get<uint8_t>(at + 1), file_.Get<uint8_t>(at + 2)};
    }

    // Each layer hangs on another one or on none, and never on itself.
    static void CheckParents(const std::vector<tLayer>& layers) {
        auto count = static_cast<int>(layers.size());
        // Marks the layers whose chain of parents is known to end.
        std::vector<bool> good(layers.size());
        for (int first = 0; first < count; ++first) {
            int steps = 0;
            for (int i = first; i != -1 && !good[i]; i = layers[i].parent) {
                // A chain longer than the number of layers must run in a circle: with three
                // layers, 0, 1, 2 and 0 again make the fourth step.
                if (layers[i].parent < -1 || layers[i].parent >= count || ++steps > count) throw Broken();
            }
            // Marked in a second walk, after the chain has proved good. Marks set during the first
            // would stop a circle at its own beginning and let it pass.
            for (int i = first; i != -1 && !good[i]; i = layers[i].parent) good[i] = true;
        }
    }

    // The result for one item, kept for later calls. `depth` is 0 until a composition has been
    // measured, and `open` is true while its own layers are being measured.
    struct Extent {
        int layers = 0, depth = 0;  // with the compositions inside
        bool open = false;
    };

    // Throws for a composition that contains itself, or that would unfold to more than the game can bear.
    static Extent Measure(const tItem& item, const tImage& image, std::vector<Extent>& extents, int above) {
        // The item must be an element of image.items, as its address gives the index.
        Extent& extent = extents[&item - image.items.data()];
        // An open item met again contains itself. The limit on `above` also bounds the recursion.
        if (extent.open || above > kMostDepth) throw Broken();
        if (extent.depth > 0 || item.kind != tItem::kComposition) return extent;
        extent.open = true;
        int layers = 0, depth = 0;
        for (const tLayer& layer : item.layers) {
            Extent inside;
            if (layer.source) inside = Measure(*layer.source, image, extents, above + 1);
            // Counts each use: ten layers that each show a composition of 100 layers make 10 * (1
            // + 100) = 1010.
            layers += 1 + inside.layers;
            depth = std::max(depth, inside.depth);
            // Tested after each layer, so the sum stays far below what an int can hold.
            if (layers > kMostLayers || depth >= kMostDepth) throw Broken();
        }
        // The assignment also closes the item again, and a depth of at least 1 marks it as
        // measured.
        return extent = {layers, depth + 1};
    }

    Reader file_;
    uint64_t items_ = 0;
};

}  // namespace

std::shared_ptr<const tImage> tImage::Read(std::span<const unsigned char> file) {
    // Filled in place and handed on by pointer, because the layers point into its own items. In a
    // copy they would still point into the first one.
    auto image = std::make_shared<tImage>();
    try {
        ImageReader(file).Read(*image);
    } catch (const Broken&) {
        return nullptr;
    }
    return image;
}

std::shared_ptr<const tImage> tImage::Empty() {
    static const auto image = std::make_shared<const tImage>();
    return image;
}

int tImage::TextureIndex(const std::string& name) const {
    // If several have the same name, the first is found.
    auto place = std::find_if(textures.begin(), textures.end(), [&](auto& t) { return t.name == name; });
    return place == textures.end() ? -1 : static_cast<int>(place - textures.begin());
}

int tImage::ItemIndex(const std::string& name) const {
    auto place = std::find_if(items.begin(), items.end(), [&](auto& item) { return item.name == name; });
    return place == items.end() ? -1 : static_cast<int>(place - items.begin());
}

}  // namespace nsXAE
