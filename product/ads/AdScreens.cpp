/*
 * Puts an advertiser's pictures and sound in place of the game's own on the title and loading
 * screens. Each component asks for the folder once in OnCreated and does nothing more if it is
 * empty. Each file is optional: where a picture is missing, the game's own stays.
 */
#include "ads/AdScreens.h"

#include <algorithm>

#include "shell/Analytics.h"
#include "shell/QLAudio.h"

namespace quillo {

// --- The title ---

void WelcomeConfig::OnCreated() {
    _folderPath = ConfigAdData::GetAdData();
    _haveAd = !_folderPath.empty();
    if (!_haveAd) return;
    Ref<Image> own = Get<Image>();
    own->raycastTarget = true;
    title = ConfigUtility::LoadAdImage(_folderPath + ResourcesID::WelcomeTitle + "/title.png");
    // Returning here leaves the game's own picture enabled; the sound can still play, because
    // _haveAd is set.
    if (!title) return ULog::Info("AdTitleImage is null");
    own->SetEnabled(false);
    for (const auto& part : object->Components())
        if (part->Info().name == "TitleImageStart") _titleImageStart = part.get();
    if (_titleImageStart) _titleImageStart->SetEnabled(false);
}

void WelcomeConfig::OnFirstFrame() {
    if (_haveAd) Start(ShowTitle());
}

Routine WelcomeConfig::ShowTitle() {
    co_await NextFrame();
    // The flag is static and is set even if no sound file is found, so later title scenes in the
    // same run stay quiet until touched.
    if (!std::exchange(_isPlaied, true)) Start(PlaySound());
    if (!title) co_return;
    Ref<Rect> place = Get<Rect>();
    Vec2 space = place->size, size(title->Width(), title->Height());
    // The smaller ratio keeps the proportions and fits the picture inside the place: 40x10 in
    // 100x50 gives min(2.5, 5) = 2.5, so 100x25.
    place->size = size * std::min(space.x / size.x, space.y / size.y);
    _titleImage = object->Add<RawImage>();
    _titleImage->texture = title;
    Analytics::Event("A48DF37E5B0E493688D7DBD373E91C75");
}

void WelcomeConfig::OnPointerDown(const PointerEvent&) {
    if (_haveAd) Start(PlaySound());
}

Routine WelcomeConfig::PlaySound() {
    // A touch during the sound is ignored. Nothing is awaited before _isPlaying is set, so two
    // calls can't both get past this check.
    if (_isPlaying) co_return;
    auto clip = ConfigUtility::LoadAdAudio(_folderPath + ResourcesID::WelcomeAudio + "/id2.mp3");
    if (!clip) co_return;
    _isPlaying = true;
    QLAudio::Silence(this, true);
    source = object->Add<AudioSource>();    // created after the muting, so it stays audible
    source->clip = clip;
    source->Play();
    Analytics::Event("957B6CDDCBFC0107056CCC97888641D8");
    co_await source->End();
    EndSound();
}

void WelcomeConfig::EndSound() {
    // Reached from the sound's end and from OnDisabled. The exchange lets only the first call
    // destroy the source and lift the muting.
    if (!std::exchange(_isPlaying, false)) return;
    Destroy(*source);
    QLAudio::Silence(this, false);
}

// --- The loading screen ---

void LoadingConfig::Describe(Type<LoadingConfig>& type) {
    type.Needs("BackgroundImage", &LoadingConfig::BackgroundImage);
    type.Needs("AdLoadingImage", &LoadingConfig::AdLoadingImage);
    type.Needs("LoadingImage", &LoadingConfig::LoadingImage);
}

static void Show(RawImage& place, std::shared_ptr<Texture> picture) {
    place.texture = std::move(picture);
    place.colour = Colour();
}

void LoadingConfig::OnCreated() {
    _folderPath = ConfigAdData::GetAdData();
    _haveAd = !_folderPath.empty();
    if (!_haveAd) return;
    ULog::Info(" FolderPath: " + _folderPath);
    if (auto background = ConfigUtility::LoadAdImage(_folderPath + ResourcesID::LoadingBGI + "/id3.png")) {
        Show(*BackgroundImage, background);
        Analytics::Event("6C68E877DDF1B17D24B30CE514092F9C");
    } else {
        ULog::Info("AdTitleImage is null");
    }
    ShowNextImage();
    if (AdLoadingImage->texture) Analytics::Event("8795450EA5BCDAA2752C4B317EA6E202");
}

void LoadingConfig::OnFrame() {
    // The timer restarts from 0, so a long frame advances the animation by one picture, not
    // several.
    if (!_haveAd || (_timer += clocks.frame) < 0.2f) return;
    _timer = 0;
    ShowNextImage();
}

std::string LoadingConfig::NextFile() const {
    return _folderPath + ResourcesID::LoadingImage + "/id4_" + std::to_string(_index) + ".png";
}

void LoadingConfig::ShowNextImage() {
    auto image = WWWLoader::LoadTexture2DFromFile(NextFile());
    // With pictures 1 to 3, number 4 is missing, so picture 1 is loaded again. If _index is
    // already 1, a second try would read the same file.
    if (!image && _index > 1) {    // after the last one, the first
        _index = 1;
        image = WWWLoader::LoadTexture2DFromFile(NextFile());
    }
    if (!image) return ULog::Info("没有加载到loading数据: " + NextFile());
    _index++;
    // Hidden only once a picture is loaded, so without one the game's own animation keeps running.
    LoadingImage->SetActive(false);
    AdLoadingImage->Get<Rect>()->size = {image->Width(), image->Height()};
    Show(*AdLoadingImage, image);
}

}  // namespace quillo
