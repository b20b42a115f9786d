#include "data/Bytes.h"

#include <lzma.h>
#include <nettle/md5.h>
#include <zlib.h>

#include <algorithm>
#include <cstdint>
#include <memory>

#include "base/Error.h"

namespace engine {

std::string Md5(std::string_view bytes) {
    md5_ctx sum;
    md5_init(&sum);
    md5_update(&sum, bytes.size(), reinterpret_cast<const uint8_t*>(bytes.data()));
    uint8_t digest[MD5_DIGEST_SIZE];
    md5_digest(&sum, sizeof digest, digest);
    std::string text;
    for (uint8_t byte : digest) text += "0123456789ABCDEF"[byte >> 4], text += "0123456789ABCDEF"[byte & 15];
    return text;
}

// --- Base64 ---

constexpr std::string_view Alphabet = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/";

std::string ToBase64(std::string_view bytes) {
    std::string text;
    text.reserve((bytes.size() + 2) / 3 * 4);
    for (size_t i = 0; i < bytes.size(); i += 3) {
        uint32_t three = 0;
        for (size_t k = i; k < i + 3; k++) three = three << 8 | (k < bytes.size() ? uint8_t(bytes[k]) : 0);
        for (int shift = 18; shift >= 0; shift -= 6) text += Alphabet[three >> shift & 63];
    }
    for (size_t i = 0; i < (3 - bytes.size() % 3) % 3; i++) text[text.size() - 1 - i] = '=';
    return text;
}

std::string FromBase64(std::string_view text) {
    std::string bytes;
    uint32_t held = 0;
    int bits = 0, signs = 0, ends = 0;
    for (char sign : text) {
        if (sign == ' ' || sign == '\t' || sign == '\r' || sign == '\n') continue;
        signs++;
        if (sign == '=') {
            ends++;
            continue;
        }
        size_t value = Alphabet.find(sign);
        if (value == std::string_view::npos || ends) throw FormatException("no Base64");
        held = held << 6 | uint32_t(value);
        bits += 6;
        if (bits >= 8) bytes += char(held >> (bits -= 8));
    }
    if (signs % 4 || ends > 2) throw FormatException("no Base64");
    return bytes;
}

// --- Packing ---

namespace {

// Lets a decoder fill the text piece by piece. `work` takes the place to write to and its size, gives how many bytes it
// has written, and sets `done` at the end.
template <class Work>
std::string Unpack(size_t most, Work work) {
    std::string bytes;
    bool done = false;
    while (!done) {
        size_t had = bytes.size();
        bytes.resize(std::min(std::max<size_t>(had * 2, 64 << 10), most + 1));
        bytes.resize(had + work(bytes.data() + had, bytes.size() - had, done));
        if (bytes.size() > most) throw FormatException("the packed file is larger than it may be");
    }
    return bytes;
}

}  // namespace

std::string Gunzip(std::string_view packed, size_t most) {
    z_stream stream{};
    if (inflateInit2(&stream, 16 + MAX_WBITS) != Z_OK) throw FormatException("cannot unpack");
    std::unique_ptr<z_stream, int (*)(z_stream*)> end(&stream, inflateEnd);
    stream.next_in = reinterpret_cast<Bytef*>(const_cast<char*>(packed.data()));
    stream.avail_in = uInt(packed.size());
    return Unpack(most, [&](char* to, size_t room, bool& done) {
        stream.next_out = reinterpret_cast<Bytef*>(to);
        stream.avail_out = uInt(room);
        int result = inflate(&stream, Z_NO_FLUSH);
        if (result != Z_OK && result != Z_STREAM_END) throw FormatException("no gzip file, or a damaged one");
        done = result == Z_STREAM_END;
        return room - stream.avail_out;
    });
}

std::string PackLzma(std::string_view bytes) {
    lzma_options_lzma options{};
    lzma_lzma_preset(&options, LZMA_PRESET_DEFAULT);
    options.ext_size_low = uint32_t(bytes.size());    // known in advance: the stream needs no end mark
    options.ext_size_high = uint32_t(uint64_t(bytes.size()) >> 32);
    lzma_filter filters[] = {{LZMA_FILTER_LZMA1EXT, &options}, {LZMA_VLI_UNKNOWN, nullptr}};

    std::string packed(13 + bytes.size() + bytes.size() / 3 + 128, '\0');
    auto to = reinterpret_cast<uint8_t*>(packed.data());
    size_t end = 13;
    auto from = reinterpret_cast<const uint8_t*>(bytes.data());
    if (lzma_properties_encode(filters, to) != LZMA_OK ||
        lzma_raw_buffer_encode(filters, nullptr, from, bytes.size(), to, &end, packed.size()) != LZMA_OK)
        throw InvalidOperationException("cannot pack");
    for (int i = 0; i < 8; i++) packed[size_t(5 + i)] = char(uint64_t(bytes.size()) >> 8 * i);
    packed.resize(end);
    return packed;
}

std::string UnpackLzma(std::string_view packed, size_t most) {
    constexpr uint64_t mostMemory = 256 << 20;    // a file names the size of its dictionary
    lzma_stream stream = LZMA_STREAM_INIT;
    std::unique_ptr<lzma_stream, void (*)(lzma_stream*)> end(&stream, lzma_end);
    if (lzma_alone_decoder(&stream, mostMemory) != LZMA_OK) throw FormatException("cannot unpack");
    stream.next_in = reinterpret_cast<const uint8_t*>(packed.data());
    stream.avail_in = packed.size();
    return Unpack(most, [&](char* to, size_t room, bool& done) {
        stream.next_out = reinterpret_cast<uint8_t*>(to);
        stream.avail_out = room;
        lzma_ret result = lzma_code(&stream, LZMA_FINISH);
        if (result != LZMA_OK && result != LZMA_STREAM_END) throw FormatException("no LZMA file, or a damaged one");
        done = result == LZMA_STREAM_END;
        return room - stream.avail_out;
    });
}

}  // namespace engine
