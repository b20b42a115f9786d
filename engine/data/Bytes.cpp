#include "data/Bytes.h"

#include <nettle/base64.h>
#include <nettle/hmac.h>
#include <nettle/md5.h>
#include <zlib.h>

#include <algorithm>
#include <cstdint>
#include <memory>

#include "base/Error.h"
#include "base/FileStream.h"

namespace engine {

// --- Digests ---

namespace {

const uint8_t* Raw(std::string_view bytes) { return reinterpret_cast<const uint8_t*>(bytes.data()); }

template <size_t Size> std::string ToDigits(const uint8_t (&digest)[Size]) {
    std::string text;
    for (uint8_t byte : digest) text += "0123456789ABCDEF"[byte >> 4], text += "0123456789ABCDEF"[byte & 15];
    return text;
}

struct Md5Sum {
    Md5Sum() { md5_init(&sum); }
    Md5Sum& Add(std::string_view bytes) {
        md5_update(&sum, bytes.size(), Raw(bytes));
        return *this;
    }
    std::string Digits() {
        uint8_t digest[MD5_DIGEST_SIZE];
        md5_digest(&sum, sizeof digest, digest);
        return ToDigits(digest);
    }
    md5_ctx sum;
};

}  // namespace

std::string Md5(std::string_view bytes) { return Md5Sum().Add(bytes).Digits(); }

std::string Md5(const FileStream& file, int64_t length) {
    Md5Sum sum;
    std::string piece(64 << 10, '\0');
    for (int64_t at = 0; at < length;) {
        size_t count = file.Read(at, piece.data(), size_t(std::min(length - at, int64_t(piece.size()))));
        if (count == 0) throw IOException(file.path + " is shorter than " + std::to_string(length) + " bytes");
        sum.Add({piece.data(), count});
        at += int64_t(count);
    }
    return sum.Digits();
}

std::string Hmac(std::string_view key, std::string_view message) {
    hmac_sha256_ctx sum;
    hmac_sha256_set_key(&sum, key.size(), Raw(key));
    hmac_sha256_update(&sum, message.size(), Raw(message));
    uint8_t digest[SHA256_DIGEST_SIZE];
    hmac_sha256_digest(&sum, sizeof digest, digest);
    return ToDigits(digest);
}

// --- Base64 ---

std::string ToBase64(std::string_view bytes) {
    std::string text(BASE64_ENCODE_RAW_LENGTH(bytes.size()), '\0');
    base64_encode_raw(text.data(), bytes.size(), Raw(bytes));
    return text;
}

std::string FromBase64(std::string_view text) {
    std::string bytes(BASE64_DECODE_LENGTH(text.size()), '\0');
    size_t length = bytes.size();
    base64_decode_ctx state;
    base64_decode_init(&state);
    if (!base64_decode_update(&state, &length, reinterpret_cast<uint8_t*>(bytes.data()), text.size(), text.data()) ||
        !base64_decode_final(&state))
        throw FormatException("not a Base64 text");
    bytes.resize(length);
    return bytes;
}

// --- Packing ---

std::string Gunzip(std::string_view packed, size_t most) {
    z_stream stream{};
    if (inflateInit2(&stream, 16 + MAX_WBITS) != Z_OK) throw FormatException("cannot unpack");
    std::unique_ptr<z_stream, int (*)(z_stream*)> end(&stream, inflateEnd);
    stream.next_in = const_cast<Bytef*>(Raw(packed));
    stream.avail_in = uInt(packed.size());
    std::string bytes;
    for (int result = Z_OK; result != Z_STREAM_END;) {
        size_t had = bytes.size();
        bytes.resize(std::min(std::max<size_t>(had * 2, 64 << 10), most + 1));
        stream.next_out = reinterpret_cast<Bytef*>(bytes.data() + had);
        stream.avail_out = uInt(bytes.size() - had);
        result = inflate(&stream, Z_NO_FLUSH);
        if (result != Z_OK && result != Z_STREAM_END) throw FormatException("not a gzip file, or damaged");
        bytes.resize(bytes.size() - stream.avail_out);
        if (bytes.size() > most) throw FormatException("a gzip file unpacks to more than " + std::to_string(most) + " bytes");
    }
    return bytes;
}

}  // namespace engine
