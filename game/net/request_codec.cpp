/*
 * Both directions build a new cipher for each call and write to the caller's text only after the
 * last step that can fail.
 */
#include "game/net/request_codec.h"

#include "game/app/base/settings.h"
#include "game/data/codec/base64.h"
#include "game/data/codec/hex2byte.h"
#include "game/data/codec/url_encode.h"
#include "game/net/blowfish.h"

using netBlowFish::BLOWFISH;
using netBlowFish::Bytes;

namespace {

BLOWFISH cipherOf(const std::string& hexKey) {
    unsigned char* key;
    int size;
    Hex2Byte::HexToByte(hexKey, &key, &size);
    // Takes over the array from HexToByte, so that it is freed even when the constructor below
    // throws.
    std::unique_ptr<unsigned char[]> owner(key);
    return BLOWFISH(key, size);
}

}  // namespace

bool CryptParam(const std::string& plain, const std::string& hexKey, std::string& out) {
    if (plain.empty()) return false;
    try {
        std::string text;
        Base64::encode_base64(cipherOf(hexKey).Encrypt_ECB({plain.begin(), plain.end()}), text);
        // Base64 contains +, / and =, which have meanings of their own in a form.
        out = UrlEncode::UrlEncode(text);
        return true;
    } catch (int) {
        return false;
    }
}

bool DecryptParam(const std::string& body, const std::string& hexKey, std::string& out) {
    Bytes data;
    if (!Base64::decode_base64(body, data)) return false;
    try {
        Bytes plain = cipherOf(hexKey).Decrypt_ECB(std::move(data));
        // True promises the caller some text, so an empty result counts as a failure.
        if (plain.empty()) return false;
        out.assign(plain.begin(), plain.end());
        return true;
    } catch (int) {
        return false;
    }
}

std::string getDocumentName() { return settings::get("STARTUP_KEY", "3141592653589793"); }
