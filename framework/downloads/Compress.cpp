#include "downloads/Compress.h"

#include <filesystem>

#include "base/FileStream.h"
#include "base/Log.h"
#include "base/Text.h"
#include "data/Lzma.h"

namespace quillo {

using namespace engine;

namespace {

constexpr const char* Ending = ".7z";

template <class Work> bool Remake(const std::string& in_file, const std::string& out_file, Work work) {
    if (!std::filesystem::exists(in_file)) return false;
    try {
        FileStream in(in_file, FileStream::ToRead);
        NewFile out(out_file);
        work(in, out);
        out.TakeItsName();
        return true;
    } catch (const std::exception& exception) {
        engineLog.Error(exception.what());
        return false;
    }
}

}  // namespace

bool Compress::IsCompressFile(const std::string& file_name) { return file_name.find(Ending) != std::string::npos; }
std::string Compress::GetCompressFileName(const std::string& file_name) { return file_name + Ending; }
std::string Compress::GetDefaultFileName(const std::string& compress_file_name) { return Replace(compress_file_name, Ending, ""); }

bool Compress::CompressFile(const std::string& in_file, std::string out_file) {
    if (out_file.empty()) out_file = GetCompressFileName(in_file);
    return Remake(in_file, out_file, PackLzma);
}

bool Compress::DecompressFile(const std::string& in_file, std::string out_file, int64_t most) {
    if (out_file.empty()) out_file = GetDefaultFileName(in_file);
    return Remake(in_file, out_file, [most](const FileStream& in, FileStream& out) { UnpackLzma(in, out, most); });
}

}  // namespace quillo
