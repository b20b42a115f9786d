#pragma once

#include <memory>

#include "downloads/SectionedFileStreamDebugDrawer.h"

namespace developer {

using namespace engine;

// Simulates a download over several connections, to try out SectionedFileStreamDebugDrawer. Each connection fills its own part
// of the file.
class DownloadRehearsal : public Component {
public:
    Ref<quillo::SectionedFileStreamDebugDrawer> map;    // draws which sections are loaded
    int size = 20000000;            // bytes in the simulated file
    std::vector<float> speeds;      // bytes per second, one for each connection

    void OnFirstFrame() override;
    void OnFrame() override;
    static void Describe(Type<DownloadRehearsal>& type);

private:
    std::unique_ptr<quillo::SectionedFileStream> file;
    std::vector<quillo::SectionedFileStream::Range> requests;    // the part of the file that each connection has yet to load
};

}  // namespace developer
