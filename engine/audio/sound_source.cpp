/*
 * Turns stored sound into stereo float frames, which a voice pulls piece by piece. One source
 * walks through 16-bit samples that it shares with a bank; the other lets libvorbisfile decode a
 * file held in memory, which the library reads through callbacks that act like fread, fseek and
 * ftell. Both answer 0 at the end and can be rewound.
 */
#include "engine/audio/sound_source.h"

#include <vorbis/vorbisfile.h>

namespace {

class ClipSource : public SoundSource {
public:
    explicit ClipSource(std::shared_ptr<const Clip> clip) : clip_(std::move(clip)) {}

    int getRate() const override { return clip_->rate; }
    void rewind() override { position_ = 0; }
    size_t read(std::span<SoundFrame> frames) override {
        size_t count = std::min(frames.size(), clip_->samples.size() - position_);
        for (size_t i = 0; i < count; ++i) {
            // -32768 becomes -1 and 16384 becomes 0.5; the one channel goes to both sides.
            float sample = clip_->samples[position_++] / 32768.0f;
            frames[i] = {sample, sample};
        }
        return count;
    }

private:
    std::shared_ptr<const Clip> clip_;
    size_t position_ = 0;
};

class VorbisSource : public SoundSource {
public:
    explicit VorbisSource(std::vector<unsigned char> file) : data_(std::move(file)) {
        ov_callbacks callbacks{&readData, &seekData, nullptr, &tellData};
        // The library keeps the pointer to this object and calls back already during the opening,
        // so data_ must be filled first and the object must stay at its address. There is no close
        // callback, for the bytes belong to data_.
        open_ = ov_open_callbacks(this, &file_, nullptr, 0, callbacks) == 0;
    }
    ~VorbisSource() override {
        if (open_) ov_clear(&file_);
    }

    bool isOpen() const { return open_; }
    int getRate() const override {
        // ov_info takes a non-const pointer; -1 asks for the section being decoded.
        return static_cast<int>(ov_info(const_cast<OggVorbis_File*>(&file_), -1)->rate);
    }
    void rewind() override { ov_pcm_seek(&file_, 0); }
    size_t read(std::span<SoundFrame> frames) override {
        float** channels;
        int section;
        long count;
        do {
            count = ov_read_float(&file_, &channels, static_cast<int>(frames.size()), &section);
        } while (count == OV_HOLE);  // a damaged piece is left out
        // 0 is the end; errors other than a hole end the sound as well.
        if (count <= 0) return 0;
        // One channel is heard on both sides; of more than two, the first two count.
        const float* right = ov_info(&file_, -1)->channels > 1 ? channels[1] : channels[0];
        for (long i = 0; i < count; ++i) frames[i] = {channels[0][i], right[i]};
        return static_cast<size_t>(count);
    }

private:
    static size_t readData(void* to, size_t size, size_t count, void* source) {
        auto* self = static_cast<VorbisSource*>(source);
        size_t bytes = std::min(size * count, self->data_.size() - self->position_);
        std::copy_n(self->data_.data() + self->position_, bytes, static_cast<unsigned char*>(to));
        self->position_ += bytes;
        // Like fread, answers whole items, not bytes.
        return size ? bytes / size : 0;
    }
    static int seekData(void* source, ogg_int64_t offset, int from) {
        auto* self = static_cast<VorbisSource*>(source);
        auto size = static_cast<ogg_int64_t>(self->data_.size());
        if (from == SEEK_CUR) offset += static_cast<ogg_int64_t>(self->position_);
        if (from == SEEK_END) offset += size;
        // The very end is allowed: a seek there and a tell give the library the length.
        if (offset < 0 || offset > size) return -1;
        self->position_ = static_cast<size_t>(offset);
        return 0;
    }
    static long tellData(void* source) {
        return static_cast<long>(static_cast<VorbisSource*>(source)->position_);
    }

    std::vector<unsigned char> data_;
    size_t position_ = 0;
    OggVorbis_File file_{};
    bool open_ = false;
};

}  // namespace

std::unique_ptr<SoundSource> readClip(std::shared_ptr<const Clip> clip) {
    return std::make_unique<ClipSource>(std::move(clip));
}

std::unique_ptr<SoundSource> readVorbis(std::vector<unsigned char> file) {
    auto source = std::make_unique<VorbisSource>(std::move(file));
    if (!source->isOpen()) return nullptr;
    return source;
}
