#pragma once

#include <memory>

#include "downloads/SectionedFileStreamDebugDrawer.h"

namespace developer {

using namespace engine;

// Fills a file in sections, as a downloader with several connections would, so that its map can be looked at. Each begins at
// its share of the file and goes on until another has been there.
class DownloadRehearsal : public Component {
public:
    Ref<quillo::SectionedFileStreamDebugDrawer> map;
    int size = 20000000;            // bytes
    std::vector<float> speeds;      // of each connection, bytes a second

    void OnFirstFrame() override;
    void OnFrame() override;
    static void Describe(Type<DownloadRehearsal>& type);

private:
    std::unique_ptr<quillo::SectionedFileStream> file;
    std::vector<quillo::SectionedFileStream::Range> requests;    // what is still to come over each connection
};

}  // namespace developer
