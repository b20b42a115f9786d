#pragma once

#include "ads/AdFolder.h"
#include "sound/AudioSource.h"
#include "ui/Pointer.h"
#include "ui/Widgets.h"

namespace quillo {

// Component of the picture in the title scene. If there is an advertiser, shows the advertiser's picture instead. Also plays
// the advertiser's sound: when the title scene opens for the first time, and whenever the picture is touched.
class WelcomeConfig : public Component, public PointerListener {
public:
    void OnCreated() override;
    void OnFirstFrame() override;
    void OnDisabled() override { EndSound(); }
    void OnPointerDown(const PointerEvent&) override;

private:
    Routine ShowTitle();
    Routine PlaySound();    // plays the advertiser's sound, and mutes everything else meanwhile
    void EndSound();

    std::string _folderPath;
    std::shared_ptr<Texture> title;
    Ref<Component> _titleImageStart;    // the component that draws the game's own picture
    Ref<RawImage> _titleImage;
    Ref<AudioSource> source;
    bool _haveAd = false, _isPlaying = false;
    inline static bool _isPlaied = false;
};

// Component of the loading screen. If there is an advertiser, it shows the advertiser's background and animation instead of the
// game's own.
class LoadingConfig : public Component {
public:
    Ref<RawImage> BackgroundImage, AdLoadingImage;    // invisible until they have a picture
    Ref<Object> LoadingImage;                         // the game's own animation

    void OnCreated() override;
    void OnFrame() override;
    static void Describe(Type<LoadingConfig>& type);

private:
    void ShowNextImage();
    std::string NextFile() const;

    std::string _folderPath;
    bool _haveAd = false;
    float _timer = 0;    // seconds for which the animation's current picture has been shown
    int _index = 1;      // number of the animation's next picture
};

}  // namespace quillo
