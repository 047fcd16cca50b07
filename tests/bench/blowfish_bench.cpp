/*
 * Times CBlowfish against OpenSSL on equal buffers, for each of two secrets settings. The
 * definition has to stand before the include, or OpenSSL's header would mark its Blowfish
 * functions as deprecated.
 */
#define OPENSSL_SUPPRESS_DEPRECATED
#include <openssl/blowfish.h>

#include "game/data/codec/blowfish.h"
#include "tests/bench/compare.h"

namespace {

// Another library deciphers the same megabyte.
void BlowfishDeciphers(benchmark::State& state) {
    // The closing zero of the string is no part of it: both ciphers are told to take eight bytes.
    const unsigned char key[] = "QTWMZRPK";
    std::vector<unsigned char> data(1 << 20), others = data;
    CBlowfish cipher;
    cipher.Initialize(key, 8, state.range(0));
    BF_KEY otherKey;
    BF_set_key(&otherKey, 8, key);
    compare(
        state, [&] { cipher.Decode(data.data(), data.data(), data.size()); },
        [&] {
            for (size_t i = 0; i < others.size(); i += 8)
                BF_ecb_encrypt(&others[i], &others[i], &otherKey, BF_DECRYPT);
        });
    limits(state, {{"ratio", 0.47}});
}
BENCHMARK(BlowfishDeciphers)
    ->ArgName("secrets")
    ->Arg(0)
    ->Arg(1)
    ->UseManualTime()
    ->Unit(benchmark::kMillisecond);

}  // namespace
