/*
 * Renders notes to mono samples and encodes them as Ogg Vorbis. play mixes a tone into a track:
 * render computes it once from the instrument table, and a cache serves repeats. Mixed samples may
 * go beyond 1, so balance belongs after the last play and before the samples are written out.
 * toVorbis runs the whole encoder for one track. The cache and the noise generator last as long as
 * the program and are shared by all calls.
 */
#include "tools/content/synth.h"

#include <vorbis/vorbisenc.h>

#include <algorithm>
#include <cmath>
#include <map>
#include <random>
#include <stdexcept>

namespace {

constexpr float kTurn = 6.2831853f;

// Sines and filtered noise are summed, then share one envelope.
struct Instrument {
    const char* name;
    // Pitch is a multiple of the tone's: 2.76 at 100 Hz sounds at 276 Hz. An empty list leaves the
    // noise alone.
    std::vector<std::pair<float, float>> partials;  // pitch and level
    float decay;                                    // how much quieter it gets in a second: e^-decay
    float release;                                  // seconds
    // Brightness times pitch is the filter's cutoff: a drum at 110 Hz lets noise through up to
    // about 15 * 110 = 1650 Hz.
    float noise = 0, brightness = 1;                // its level, and how far it goes above the pitch
};

// The deep ones have partials that small speakers can play; the ear adds the rest.
const std::vector<Instrument>& instruments() {
    static const std::vector<Instrument> all{
        {"bell", {{1, 1}, {2.76f, 0.4f}, {5.4f, 0.15f}}, 7, 0.3f},
        {"chime", {{1, 1}, {2, 0.5f}, {4, 0.25f}}, 4, 0.4f},
        {"flute", {{1, 1}, {2, 0.25f}, {3, 0.08f}}, 0.6f, 0.08f},
        {"reed", {{1, 1}, {3, 0.4f}, {5, 0.22f}, {7, 0.12f}}, 0.8f, 0.06f},
        {"pluck", {{1, 1}, {2, 0.5f}, {3, 0.3f}, {4, 0.15f}}, 5, 0.15f},
        {"bass", {{1, 1}, {2, 0.7f}, {3, 0.5f}, {4, 0.4f}, {5, 0.3f}, {6, 0.2f}, {8, 0.1f}}, 2, 0.08f},
        {"pad", {{0.997f, 1}, {1.003f, 1}, {2, 0.2f}}, 0.2f, 0.35f},
        {"drum", {{1, 0.8f}, {2.3f, 0.6f}, {3.9f, 0.4f}}, 12, 0.1f, 0.8f, 15},
        {"noise", {}, 6, 0.05f, 1.5f},
        {"brush", {}, 30, 0.03f, 1.5f},
    };
    return all;
}

// Null for an unknown name. The table is static, so the pointer stays valid.
const Instrument* find(const std::string& name) {
    for (const Instrument& instrument : instruments())
        if (name == instrument.name) return &instrument;
    return nullptr;
}

// Needs a known instrument, and seconds and pitches above zero, since it divides by seconds and by
// the first pitch.
Track render(const Tone& tone) {
    const Instrument& instrument = *find(tone.instrument);
    static std::minstd_rand random;
    // The release comes on top of the seconds: a bell of 0.06 s takes (0.06 + 0.3) * 44100 = 15876
    // samples.
    Track track(static_cast<size_t>((tone.seconds + instrument.release) * kSoundRate));
    float phase = 0, smooth = 0;
    for (size_t i = 0; i < track.size(); ++i) {
        float time = static_cast<float>(i) / kSoundRate;
        // Stays at 1 during the release, which so holds the last pitch.
        float share = std::min(time / tone.seconds, 1.0f);
        // Glides by equal ratios, as the ear hears pitch: 220 to 880 passes 440 halfway, not 550.
        float pitch = tone.from * std::pow(tone.to / tone.from, share);
        float sample = 0;
        if (instrument.noise > 0) {
            float white = static_cast<float>(random()) / static_cast<float>(std::minstd_rand::max()) * 2 - 1;
            // A one-pole low-pass. From about 7019 Hz on the factor is capped at 1, and the noise
            // passes unfiltered.
            smooth += (white - smooth) * std::min(pitch * instrument.brightness * kTurn / kSoundRate, 1.0f);
            sample = smooth * instrument.noise;
        }
        // Summed up step by step, in turns of the base pitch, so that a glide bends the wave
        // without jumps.
        phase += pitch / kSoundRate;
        for (auto [ratio, level] : instrument.partials) sample += std::sin(phase * ratio * kTurn) * level;
        // The first 4 ms rise from zero, else the note would begin with a click.
        float loudness = std::exp(-instrument.decay * time) * std::min(time / 0.004f, 1.0f);
        // Reaches zero where the track ends, so that the end doesn't click either.
        if (time > tone.seconds) loudness *= 1 - (time - tone.seconds) / instrument.release;
        track[i] = sample * loudness;
    }
    return track;
}

}  // namespace

bool isInstrument(const std::string& name) { return find(name) != nullptr; }

void play(Track& track, float moment, const Tone& tone, float volume) {
    static std::map<Tone, Track> rendered;  // tunes play few different notes many times
    // Every field of the tone counts for a match, but volume isn't one of them: loud and quiet
    // repeats share a rendering.
    auto place = rendered.find(tone);
    if (place == rendered.end()) place = rendered.emplace(tone, render(tone)).first;
    auto begin = static_cast<size_t>(moment * kSoundRate);
    // Never shrinks the track; new samples are zero, ready to be added to.
    track.resize(std::max(track.size(), begin + place->second.size()));
    for (size_t i = 0; i < place->second.size(); ++i) track[begin + i] += place->second[i] * volume;
}

void balance(std::span<Track> tracks, float loudness) {
    // 2205 samples, a twentieth of a second, over which the power is averaged.
    constexpr size_t kMoment = kSoundRate / 20;
    constexpr float kDeep = 500 * kTurn / kSoundRate;  // what ears, and small speakers, hardly have is below
    constexpr float kHighest = 0.7f;
    // Starts above zero, so that silent tracks don't cause a division by zero below.
    float loudest = 0, peak = 1e-6f;
    for (const Track& track : tracks) {
        // The filters start anew for each track, while loudest and peak run on over all of them.
        float deep = 0, power = 0;
        for (size_t i = 0; i < track.size(); ++i) {
            // Follows the slow part of the wave; what remains after subtracting it is the part
            // above roughly 500 Hz.
            deep += (track[i] - deep) * kDeep;
            float heard = track[i] - deep;
            power += (heard * heard - power) / kMoment;
            loudest = std::max(loudest, power);
            peak = std::max(peak, std::abs(track[i]));
        }
    }
    // The smaller gain wins. For 0.09 with a power of 0.09 (level 0.3) the first is 0.3; a peak of
    // 3.5 allows only 0.2. One gain for all tracks keeps their levels relative to each other.
    float gain = std::min(loudness / std::sqrt(std::max(loudest, 1e-12f)), kHighest / peak);
    for (Track& track : tracks)
        for (float& sample : track) sample *= gain;
}

std::string toVorbis(const Track& track) {
    std::string bytes;
    vorbis_info info;
    vorbis_info_init(&info);
    if (vorbis_encode_init_vbr(&info, 1, kSoundRate, 0.3f) != 0)
        throw std::runtime_error("no Vorbis encoder");
    vorbis_comment comment;
    vorbis_comment_init(&comment);
    vorbis_dsp_state state;
    vorbis_analysis_init(&state, &info);
    vorbis_block block;
    vorbis_block_init(&state, &block);
    ogg_stream_state stream;
    // The serial number only has to differ between streams of one file, and here there is one.
    ogg_stream_init(&stream, 1);

    // A page points into the stream's own memory, so its bytes are copied before the next call.
    auto append = [&](const ogg_page& page) {
        bytes.append(reinterpret_cast<char*>(page.header), page.header_len);
        bytes.append(reinterpret_cast<char*>(page.body), page.body_len);
    };
    ogg_page page;
    ogg_packet headers[3];
    // A decoder needs these three packets first. Flushing them makes the audio begin on a page of
    // its own.
    vorbis_analysis_headerout(&state, &comment, &headers[0], &headers[1], &headers[2]);
    for (ogg_packet& header : headers) ogg_stream_packetin(&stream, &header);
    while (ogg_stream_flush(&stream, &page)) append(page);

    // With <= there is a last round of zero samples, even for an empty track: 10000 samples go in
    // as 4096, 4096, 1808 and 0.
    for (size_t done = 0; done <= track.size();) {
        size_t count = std::min<size_t>(track.size() - done, 4096);
        float** buffer = vorbis_analysis_buffer(&state, 4096);
        std::copy_n(track.begin() + done, count, buffer[0]);
        vorbis_analysis_wrote(&state, static_cast<int>(count));  // 0 ends the stream
        // One chunk may complete several blocks or none, so everything that is ready is drained
        // before the next chunk.
        while (vorbis_analysis_blockout(&state, &block) == 1) {
            vorbis_analysis(&block, nullptr);
            vorbis_bitrate_addblock(&block);
            ogg_packet packet;
            while (vorbis_bitrate_flushpacket(&state, &packet)) {
                ogg_stream_packetin(&stream, &packet);
                while (ogg_stream_pageout(&stream, &page)) append(page);
            }
        }
        if (count == 0) break;
        done += count;
    }
    while (ogg_stream_flush(&stream, &page)) append(page);

    // Block before state, and info last, because the others refer to it.
    ogg_stream_clear(&stream);
    vorbis_block_clear(&block);
    vorbis_dsp_clear(&state);
    vorbis_comment_clear(&comment);
    vorbis_info_clear(&info);
    return bytes;
}
