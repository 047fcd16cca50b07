/*
 * Enciphers short texts into fixed fields and back with Blowfish. A field of zeros stands for no
 * text, so both directions agree on what empty means.
 */
#include "game/data/device/secret.h"

#include "game/app/base/settings.h"
#include "game/data/codec/blowfish.h"

namespace {

// False when somebody has set a key that the cipher can't use.
bool prepare(CBlowfish& cipher) {
    std::string key = settings::get("SAVE_KEY", "7395184620473918");
    return cipher.Initialize(reinterpret_cast<const unsigned char*>(key.data()), key.size(), true) == 0;
}

}  // namespace

void secret::write(unsigned char* field, size_t size, const std::string& text) {
    // Comes before the key is prepared, so a failure leaves an empty field and not the old text.
    memset(field, 0, size);
    CBlowfish cipher;
    if (!prepare(cipher)) return;  // better lost than readable
    // Keeps the last byte zero: a field of 64 holds at most 63 characters.
    memcpy(field, text.data(), std::min(text.size(), size - 1));
    cipher.Encode(field, field, size);
}

std::string secret::read(const unsigned char* field, size_t size) {
    CBlowfish cipher;
    if (isEmpty(field, size) || !prepare(cipher)) return "";
    std::string text(size, 0);
    cipher.Decode(field, reinterpret_cast<unsigned char*>(text.data()), size);
    // Going through c_str drops the zeros behind the text.
    return text.c_str();
}

bool secret::isEmpty(const unsigned char* field, size_t size) {
    return std::all_of(field, field + size, [](unsigned char byte) { return byte == 0; });
}
