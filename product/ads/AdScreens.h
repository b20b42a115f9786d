#pragma once

#include "ads/AdFolder.h"
#include "sound/AudioSource.h"
#include "ui/Pointer.h"
#include "ui/Widgets.h"

namespace quillo {

// On the title's picture: that of an advertiser takes its place, with a sound once a run and whenever it is touched. Without
// an advertiser, or a picture of his, the title stays as it is.
class WelcomeConfig : public Component, public PointerListener {
public:
    void OnCreated() override;
    void OnFirstFrame() override;
    void OnDisabled() override { EndSound(); }
    void OnPointerDown(const PointerEvent&) override;

private:
    Routine ShowTitle();
    Routine PlaySound();    // everything else is silent meanwhile
    void EndSound();

    std::string _folderPath;
    std::shared_ptr<Texture> title;
    Ref<Component> _titleImageStart;    // the game's own: puts its picture there
    Ref<RawImage> _titleImage;
    Ref<AudioSource> source;
    bool _haveAd = false, _isPlaying = false;
    inline static bool _isPlaied = false;
};

// On the loading screen: an advertiser's background, and his pictures in a row where the game has its own sign.
class LoadingConfig : public Component {
public:
    Ref<RawImage> BackgroundImage, AdLoadingImage;    // not to be seen until they have something to show
    Ref<Object> LoadingImage;                         // the game's own sign

    void OnCreated() override;
    void OnFrame() override;
    static void Describe(Type<LoadingConfig>& type);

private:
    void ShowNextImage();
    std::string NextFile() const;

    std::string _folderPath;
    bool _haveAd = false;
    float _timer = 0;    // seconds that this picture has stood
    int _index = 1;      // of the next one
};

}  // namespace quillo
