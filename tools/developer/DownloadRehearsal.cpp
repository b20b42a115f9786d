/*
 * Fakes a download so that the debug drawer has something to show. The first frame replaces any
 * old file and cuts the new one into one range for each speed. OnFrame then writes some bytes at
 * the start of each range and moves that start forward until the range is empty.
 */
#include "developer/DownloadRehearsal.h"

#include <fmt/format.h>

#include <algorithm>

#include "device/Phone.h"
#include "world/Clocks.h"

namespace developer {

using quillo::SectionedFileStream;

void DownloadRehearsal::Describe(Type<DownloadRehearsal>& type) {
    type.Needs("map", &DownloadRehearsal::map);
    type.Field("size", &DownloadRehearsal::size);
    type.Needs("speeds", &DownloadRehearsal::speeds);
}

void DownloadRehearsal::OnFirstFrame() {
    std::string name = phone.DataFolder() + "/rehearsal";
    SectionedFileStream::Delete(name);
    file = std::make_unique<SectionedFileStream>(name, size);
    file->SetDebugger(map.Get());
    for (size_t i = 0; i < speeds.size(); i++) {
        // Multiplies in 64 bits. Four speeds and the default size ask for 0, 5000000, 10000000 and
        // 15000000.
        auto request = file->GenerateRequestRange(int64_t(i) * size / int64_t(speeds.size()));
        if (i > 0) requests[i - 1].to = request.from - 1;
        requests.push_back(request);
    }
}

void DownloadRehearsal::OnFrame() {
    int64_t missing = 0;
    for (size_t i = 0; i < requests.size(); i++) {
        auto& [from, to] = requests[i];
        // `to` is inclusive, hence the + 1. A finished range gives 0 and is skipped.
        int64_t piece = std::min(int64_t(speeds[i] * clocks.frame), to + 1 - from);
        if (piece > 0) file->Write(from, std::string(size_t(piece), 'x'));
        from += piece;
        missing += to + 1 - from;
    }
    map->extraInfo = fmt::format("{:.0f}%", 100 - 100 * double(missing) / size);
}

}  // namespace developer
