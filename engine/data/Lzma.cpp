/*
 * Compresses and decompresses files through liblzma, which is fed and emptied in blocks of 64 KiB.
 * Packing writes a header of 13 bytes and appends the raw encoder's output to it; unpacking leaves
 * the header to liblzma's own decoder. Both first set up the stream of a Coder and then let it run
 * until liblzma reports the end.
 */
#include "data/Lzma.h"

#include <lzma.h>

#include <string>

#include "base/Error.h"
#include "base/FileStream.h"

namespace engine {
namespace {

// Packs or unpacks a file piece by piece.
struct Coder {
    lzma_stream stream = LZMA_STREAM_INIT;
    ~Coder() { lzma_end(&stream); }

    // Writes the result from offset `put` on. An empty read marks the end of `from` and turns the
    // action into LZMA_FINISH, so a truncated file ends in an error instead of an endless loop.
    // The check against `most` comes before the write, so no byte beyond it reaches `to`.
    void Run(const FileStream& from, FileStream& to, int64_t put, int64_t most) {
        std::string in(64 << 10, '\0'), out(64 << 10, '\0');
        int64_t taken = 0;
        for (lzma_ret result = LZMA_OK; result != LZMA_STREAM_END;) {
            if (stream.avail_in == 0) {
                stream.avail_in = from.Read(taken, in.data(), in.size());
                stream.next_in = reinterpret_cast<const uint8_t*>(in.data());
                taken += int64_t(stream.avail_in);
            }
            stream.next_out = reinterpret_cast<uint8_t*>(out.data());
            stream.avail_out = out.size();
            result = lzma_code(&stream, stream.avail_in ? LZMA_RUN : LZMA_FINISH);
            if (result != LZMA_OK && result != LZMA_STREAM_END)
                throw FormatException(from.path + " is not an LZMA file, or damaged");
            std::string_view piece(out.data(), out.size() - stream.avail_out);
            if (put + int64_t(piece.size()) > most)
                throw FormatException(from.path + " unpacks to more than " + std::to_string(most) + " bytes");
            to.Write(put, piece);
            put += int64_t(piece.size());
        }
    }
};

}  // namespace

void PackLzma(const FileStream& from, FileStream& to) {
    uint64_t length = uint64_t(from.Length());
    lzma_options_lzma options{};
    lzma_lzma_preset(&options, LZMA_PRESET_DEFAULT);
    options.ext_size_low = uint32_t(length);    // known in advance: the stream needs no end mark
    options.ext_size_high = uint32_t(length >> 32);
    lzma_filter filters[] = {{LZMA_FILTER_LZMA1EXT, &options}, {LZMA_VLI_UNKNOWN, nullptr}};

    std::string head(13, '\0');
    Coder coder;
    if (lzma_properties_encode(filters, reinterpret_cast<uint8_t*>(head.data())) != LZMA_OK ||
        lzma_raw_encoder(&coder.stream, filters) != LZMA_OK)
        throw InvalidOperationException("cannot pack " + from.path);
    // After five bytes of properties comes the length, lowest byte first: 300 gives 44, 1 and six
    // zeros.
    for (int i = 0; i < 8; i++) head[size_t(5 + i)] = char(length >> 8 * i);
    to.Write(0, head);
    coder.Run(from, to, int64_t(head.size()), INT64_MAX);
}

void UnpackLzma(const FileStream& from, FileStream& to, int64_t most) {
    // If the decoder needs more, lzma_code fails and Run reports the file as damaged.
    constexpr uint64_t mostMemory = 256 << 20;    // the file determines the size of the dictionary
    Coder coder;
    if (lzma_alone_decoder(&coder.stream, mostMemory) != LZMA_OK) throw InvalidOperationException("cannot unpack " + from.path);
    coder.Run(from, to, 0, most);
}

}  // namespace engine
