#pragma once

#include <map>

#include "assets/AssetBundleManager.h"
#include "core/QLJsonObject.h"
#include "core/TimerSystem.h"
#include "facade/FacadeRecords.h"
#include "facade/Operation.h"
#include "kit/ChineseLunisolarCalendar.h"
#include "kit/HolidayUtil.h"
#include "kit/RayUtil.h"

namespace quillo {

// Converts a Routine to the argument that OMNI::Tools::CoroutineStart accepts.
struct OmniRoutine {
    OmniRoutine(Routine routine) : routine(std::make_shared<Routine>(std::move(routine))) {}
    std::shared_ptr<Routine> routine;
};

// Short names for the parameter and result types in OmniOperations.inc.
namespace omni::terms {

using text = std::string;
using texts = std::vector<std::string>;
using TextMap = std::map<std::string, std::string>;
using Bytes = std::vector<uint8_t>;
using Timer = TimerSystem::Timer;
using Owner = Ref<Thing>;
using Hit = Tuple<bool, RayHit>;
using Hits = Tuple<bool, std::vector<RayHit>>;
template <class... A> using Callback = std::function<void(A...)>;
template <class... A> using OmniEvent = Event<A...>*;    // null if the app lacks the module

}  // namespace omni::terms

namespace omni {

using namespace terms;

constexpr OmniPlace BuildInfo{"ql-velmo-internal", "Quillo.Velmo.BasicEntryInternalExt"},
    HouseConfig{"ql-velmo-internal", "Quillo.Velmo.VelmoConfExtQuilloEntry"},
    LanguagePacks{"ql-velmo", "Quillo.Velmo.AssetBundleManager.GoogleBundleExtension"},
    AudioConfig{"ql-velmo", "Quillo.Velmo.VelmoCfgAudioMasterExt"},
    StartConfig{"ql-velmo", "Quillo.Velmo.VelmoCfgAppIntiailzierExt"},
    SceneConfig{"ql-velmo", "Quillo.Velmo.VelmoCfgExtVelmoSceneLoaderEntry"}, KeyChain{"game", "Quillo.Product.GlobalOmniApi"},
    ProductAudio{"game", "Quillo.Product.QLAudio"};

#define MODULE(name, place, words)                \
    struct name {                                 \
        static constexpr OmniPlace Place = place; \
        static constexpr const char* Comment = words;
#define OP(name, ...) OP_AT(Place, name, __VA_ARGS__)
#define OP_AT(place, name, ...) static constexpr OmniOperation<place, #name, __VA_ARGS__> name{};
#define END };
#include "facade/OmniOperations.inc"
#undef MODULE
#undef OP
#undef OP_AT
#undef END

}  // namespace omni

// Calls functions of the company's modules: OMNI::Ads::BannerADShow(). If the app lacks the module or the call fails, returns a
// default: usually null, 0 or "".
struct OMNI {
    using text = std::string;
    template <class... A> using Callback = std::function<void(A...)>;

    using Ads = omni::Ads;
    using Loading = omni::Loading;
    using Log = omni::Log;
    using ParentCenterData = omni::ParentCenterData;
    using SelfAD = omni::SelfAD;
    using Social = omni::Social;
    using SpeechEval = omni::SpeechEval;
    using SubPkgManager = omni::SubPkgManager;
    using Tools = omni::Tools;
    using Umeng = omni::Umeng;
    using Util = omni::Util;
    using Welcome = omni::Welcome;
    using Zephra = omni::Zephra;

    struct Cfg : omni::Cfg {
        using App = omni::CfgApp;
    };

    struct Native : omni::Native {
        struct Store : decltype(omni::Native::ShowAppStore) {
            using decltype(omni::Native::ShowAppStore)::operator();
            void operator()(const text&, const text&) const {}    // does nothing: this overload is for other platforms
        };
        static constexpr Store ShowAppStore{};
    };

    struct AppSettings : omni::AppSettings {
        template <class T> static T Get(text key) { return OmniGeneric<T>(Place, "Get", {TypeArgument::Of<T>()}, key); }
        template <class T> static T Get(text key, T defaultValue) {
            return OmniGeneric<T>(Place, "Get", {TypeArgument::Of<T>()}, key, Any(defaultValue));
        }
        static Any Get(text key) { return OmniGeneric<Any>(Place, "Get", {}, key); }
        static Any Get(text key, Any defaultValue) { return OmniGeneric<Any>(Place, "Get", {}, key, defaultValue); }
        template <class T> static void Set(text key, T val) {
            OmniGeneric<void>(Place, "Set", {TypeArgument::Of<T>()}, key, Any(val));
        }
        static void Set(text key, Any val) { OmniGeneric<void>(Place, "Set", {}, key, val); }
    };

    struct AssetBundle : omni::AssetBundle {
        // Load an asset by its project path. In LoadAsset, the first flag says what happens to the opened bundles afterwards:
        // true (the default) closes them, false keeps them in a cache. All other flags have no effect.
        template <class T, std::same_as<bool>... Flags> static std::shared_ptr<T> LoadAsset(text asset, Flags... unload) {
            using Found = std::shared_ptr<Asset>;
            return std::static_pointer_cast<T>(OmniGeneric<Found>(Place, "LoadAsset", {TypeArgument::Of<T>()}, asset, unload...));
        }
        template <class T, std::same_as<bool>... Flags>
        static AssetBundleManager::AssetRequest LoadAssetAsync(text asset, Flags... unload) {
            using Request = AssetBundleManager::AssetRequest;
            return OmniGeneric<Request>(Place, "LoadAssetAsync", {TypeArgument::Of<T>()}, asset, unload...);
        }
    };

    struct Global : omni::Global {
        static QLJsonObject FromJson(text jsonStr) { return OmniGeneric<QLJsonObject>(Place, "FromJson", {}, jsonStr); }
        template <class T> static T FromJson(text jsonStr) {
            return OmniGeneric<T>(Place, "FromJson", {TypeArgument::Of<T>()}, jsonStr);
        }
    };

    struct GameCenter : omni::GameCenter {
        template <class T> static void UploadGameData(T data, Callback<> onSuccess, Callback<text> onFailed) {
            if (OmniApi::IsPlatform(OmniApiPlatform::Android))
                OmniGeneric<void>(Place, "UploadGameData", {TypeArgument::Of<T>()}, Any(data), onSuccess, onFailed);
        }
        template <class T> static void FetchGameData(std::type_identity_t<Callback<T>> onData, Callback<text> onFailed) {
            if (!OmniApi::IsPlatform(OmniApiPlatform::Android)) return;
            Callback<const Any&> take = [onData](const Any& data) { if (onData) onData(data.To<T>()); };
            OmniGeneric<void>(Place, "FetchGameData", {TypeArgument::Of<T>()}, take, onFailed);
        }
    };

    // Calls `visit` for each function that OMNI can call, except templates. If the app lacks a function, the `method` of its
    // target is null.
    static void VisitAll(const std::function<void(const OmniApi::Target&)>& visit);
};

}  // namespace quillo
