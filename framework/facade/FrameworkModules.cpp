/*
 * Registers the framework functions that OMNI reaches by name: each Describe sets a full type name
 * and adds entries that forward to the settings, bundle, timer, log, scene, ray, thread or time
 * classes. Calls arrive through OmniApi, which takes the first entry whose name, number of leading
 * TypeArguments and parameter types fit. Optional arguments are therefore separate entries under
 * one name, not C++ default arguments. The names and parameter types are matched at run time, so
 * changing one compiles but makes the callers that relied on it get their default value.
 */
#include "facade/FrameworkModules.h"

#include "core/AppSettings.h"
#include "core/EasyCoroutine.h"
#include "core/PathUtil.h"
#include "core/ReflectionUtil.h"
#include "core/ThreadHelper.h"
#include "core/TimeUtil.h"
#include "core/VelmoSceneLoader.h"
#include "facade/OMNI.h"

namespace quillo {

using namespace omni::terms;

// --- Settings ---

void AppSettingsOmniApi::ChangePersistantProvider(const TypeInfo* providerType) {
    // The null test has to come first, because Is reads the type description.
    if (!providerType || !providerType->Is<AppSettingsPersistantProvider>())
        return engineLog.Error("providerType不是有效的AppSettingsPersistantProvider");
    auto provider = ReflectionUtil::Create<AppSettingsPersistantProvider>(*providerType);
    // If no object could be created, the earlier provider stays in use.
    if (provider) AppSettings::PersistProvider = provider;
}

// Each entry asks for AppSettings::Current() when it is called, so none holds on to an earlier
// settings object.
void AppSettingsOmniApi::Describe(Type<AppSettingsOmniApi>& type) {
    type.FullName("Quillo.Velmo.AppSettingsOmniApi");
    type.Method("HasKey", [](text key) { return AppSettings::Current().HasKey(key); });
    type.Method("GetString", [](text key) { return AppSettings::Current().GetString(key); });
    type.Method("GetString", [](text key, text defaultValue) { return AppSettings::Current().GetString(key, defaultValue); });
    type.Method("GetBool", [](text key) { return AppSettings::Current().GetBool(key); });
    type.Method("GetBool", [](text key, bool defaultValue) { return AppSettings::Current().GetBool(key, defaultValue); });
    type.Method("GetInt", [](text key) { return AppSettings::Current().GetInt(key); });
    type.Method("GetInt", [](text key, int defaultValue) { return AppSettings::Current().GetInt(key, defaultValue); });
    type.Method("GetFloat", [](text key) { return AppSettings::Current().GetFloat(key); });
    type.Method("GetFloat", [](text key, float defaultValue) { return AppSettings::Current().GetFloat(key, defaultValue); });
    // Shared by both typed forms of Get. The check compares type descriptions for identity and
    // converts nothing: if the settings hand back an int while the caller asked for float, this
    // throws. A null value passes without a check.
    auto get = [](TypeArgument t, text key, Any defaultValue) {
        Any value = AppSettings::Current().Get(key, defaultValue);
        if (!value.IsNull() && value.Type() != t.value) throw InvalidCastException("the setting " + key + " is not of type " + t.value->name);
        return value;
    };
    // Without a default from the caller, the type's own make() builds one, wrapped in an Any of
    // that same type so that it passes the check in `get`.
    type.Method("Get", [get](TypeArgument t, text key) { return get(t, key, Any(t.value->make(), *t.value)); });
    type.Method("Get", get);
    // The untyped forms have no leading TypeArgument. The search compares that count first, so
    // they can't be confused with the typed forms of the same name.
    type.Method("Get", [](text key) { return AppSettings::Current().Get(key, {}); });
    type.Method("Get", [](text key, Any defaultValue) { return AppSettings::Current().Get(key, defaultValue); });
    // The type is unused, but the parameter must stay: a Set with one type argument matches only
    // an entry that begins with exactly one TypeArgument.
    type.Method("Set", [](TypeArgument, text key, Any value) { AppSettings::Current().SetValue(key, value); });
    type.Method("Set", [](text key, Any value) { AppSettings::Current().SetValue(key, value); });
    type.Method("DeleteKey", [](text key) { AppSettings::Current().DeleteKey(key); });
    // Stores only the type and creates no object, in contrast to ChangePersistantProvider.
    type.Method("ChangeProvider", [](const TypeInfo* provider) { AppSettings::DefaultAppSettingsProviderType = provider; });
    type.Method<&AppSettingsOmniApi::ChangePersistantProvider>("ChangePersistantProvider");
}

// --- Asset bundles ---

static AssetBundleManager& Bundles() { return *AssetBundleManager::Ins(); }

void AssetBundleManagerOmniApi::Describe(Type<AssetBundleManagerOmniApi>& type) {
    type.FullName("Quillo.Velmo.AssetBundleManager.AssetBundleManagerOmniApi");
    type.Method("IsReady", [] { return Bundles().IsReady(); });
    // Assets are looked up by the class description in `t.info`, while the settings above use the
    // value description in `t.value`.
    auto load = [](TypeArgument t, text asset, bool unload, bool unloadObjects) {
        return Bundles().LoadAsset(*t.info, asset, unload, unloadObjects);
    };
    // An omitted flag counts as true. LoadAsset(asset, false) thus becomes load(t, asset, false,
    // true).
    type.Method("LoadAsset", [load](TypeArgument t, text asset) { return load(t, asset, true, true); });
    type.Method("LoadAsset", [load](TypeArgument t, text asset, bool unload) { return load(t, asset, unload, true); });
    type.Method("LoadAsset", load);
    // The flags have no effect: the bundles close by themselves.
    type.Method("LoadAssetAsync", [](TypeArgument t, text asset) { return Bundles().LoadAssetAsync(*t.info, asset); });
    // The unnamed flags keep the signature matchable, since a call with one or two flags finds
    // only an entry with as many parameters.
    type.Method("LoadAssetAsync", [](TypeArgument t, text asset, bool) { return Bundles().LoadAssetAsync(*t.info, asset); });
    type.Method("LoadAssetAsync", [](TypeArgument t, text asset, bool, bool) { return Bundles().LoadAssetAsync(*t.info, asset); });
    type.Method("CheckBundleExists", [](text bundle) { return Bundles().IsExist(bundle); });
    // A list and a single name are told apart by the parameter type alone.
    type.Method("CheckPackageExists", [](texts packages) { return Bundles().IsExistPackage(packages); });
    type.Method("CheckPackageExists", [](text package) { return Bundles().IsExistPackage(package); });
    type.Method("IsAssetExists", [](text asset) { return Bundles().IsAssetExist(asset); });
    type.Method("FindAllAssetNames", [](text bundle) { return Bundles().FindAllAssetNames(bundle); });
    type.Method("FindAllAssetBundleNameByAsset", [](text asset) {
        // This query tolerates a manager that is absent or still starting: it returns an empty
        // list, and the manifest is read only once IsReady is true.
        auto manager = AssetBundleManager::Ins();
        return manager && manager->IsReady() ? manager->Manifest().GetAllAssetBundleName(asset) : texts();
    });
    type.Method("UnloadAllAssetBundle", [](bool unloadObjects) { Bundles().UnloadAllAssetBundle(unloadObjects); });
    type.Method("UnloadAssetBundleCache", [](bool unloadObjects) { Bundles().UnloadAssetBundleCache(unloadObjects); });
    type.Method("UnloadAssetBundle", [](text bundle, bool unloadObjects) { Bundles().UnloadAssetBundle(bundle, unloadObjects); });
}

// --- Tools ---

void ToolsOmniApi::Describe(Type<ToolsOmniApi>& type) {
    type.FullName("Quillo.Velmo.ToolsOmniApi");
    type.Method("CreateChineseCalendar", [](Date date) { return std::make_shared<ChineseLunisolarCalendar>(date); });
    type.Method("IsInHoliday", [](Date date) { return HolidayUtil::IsInHoliday(date); });
    type.Method("GetHoliday", [](Date date) { return HolidayUtil::GetHoliday(date); });
    // Moves the routine out of its shared holder. Copies of an OmniRoutine point to the same
    // holder, so one OmniRoutine can be started only once.
    type.Method("CoroutineStart", [](OmniRoutine routine, Owner owner) {
        return EasyCoroutine::Ins()->StartCoroutine(std::move(*routine.routine), owner);
    });
    // The argument type decides what stops: an owner reference selects by owner, a number by
    // coroutine id.
    type.Method("CoroutineStop", [](Owner owner) { EasyCoroutine::Ins()->StopCoroutine(owner.Get()); });
    type.Method("CoroutineStop", [](uint32_t id) { EasyCoroutine::Ins()->StopCoroutine(id); });

    type.Method("TimerTimeout", [](float seconds, Callback<> done) { return TimerSystem::Timeout(seconds, done); });
    // The forms with an owner pass it on to the timer system, which lets TimerRemove with an owner
    // select by it later.
    type.Method("TimerTimeout", [](float seconds, Callback<> done, Owner owner) {
        return TimerSystem::Timeout(seconds, done, owner);
    });
    // The callback of an interval takes an int, unlike those of the timeout and frame timers,
    // which take nothing.
    type.Method("TimerInterval", [](float seconds, Callback<int> each) { return TimerSystem::Interval(seconds, each); });
    type.Method("TimerInterval", [](float seconds, Callback<int> each, Owner owner) {
        return TimerSystem::Interval(seconds, each, owner);
    });
    type.Method("TimerFrameLoop", [](Callback<> each) { return TimerSystem::FrameLoop(each); });
    type.Method("TimerFrameLoop", [](Callback<> each, Owner owner) { return TimerSystem::FrameLoop(each, owner); });
    type.Method("TimerFixedFrameLoop", [](Callback<> each) { return TimerSystem::FixedFrameLoop(each); });
    type.Method("TimerFixedFrameLoop", [](Callback<> each, Owner owner) {
        return TimerSystem::FixedFrameLoop(each, owner);
    });
    type.Method("TimerRemove", [](Timer timer) { TimerSystem::RemoveTimer(timer); });
    type.Method("TimerRemove", [](Owner owner) { TimerSystem::RemoveTimer(owner.Get()); });
}

// --- The log ---

void ULogOmniApi::Describe(Type<ULogOmniApi>& type) {
    type.FullName("Quillo.Velmo.ULogOmniApi");
    // The arguments travel as one list in a single parameter, so one entry serves any number of
    // logged values.
    type.Method("Info", [](Values objs) { ULog::Logger()->Info(objs); });
    type.Method("Debug", [](Values objs) { ULog::Logger()->Debug(objs); });
    type.Method("Warning", [](Values objs) { ULog::Logger()->Warning(objs); });
    type.Method("Error", [](Values objs) { ULog::Logger()->Error(objs); });
    // Names are compared letter by letter, so this spelling, like NexeSceneName below, must stay
    // equal to the one that callers use.
    type.Method("Excepiton", [](Values objs) { ULog::Logger()->Exception(objs); });
}

// --- Scene changes ---

void VelmoLoadingOmniApi::Describe(Type<VelmoLoadingOmniApi>& type) {
    type.FullName("Quillo.Velmo.VelmoLoadingOmniApi");
    type.Method("IsLoading", [] { return VelmoSceneLoader::IsLoading(); });
    type.Method("NexeSceneName", [] { return VelmoSceneLoader::NextSceneName(); });
    type.Method("LoadingSceneName", [] { return VelmoSceneLoader::LoadingSceneName(); });
    type.Method("LoadScene", [](text nextScene) { VelmoSceneLoader::LoadScene(nextScene); });
    type.Method("LoadScene", [](text nextScene, text loadingScene) { VelmoSceneLoader::LoadScene(nextScene, loadingScene); });
}

// --- Rays, threads, paths and times ---

// Registers the ray functions for one kind of target. The largest distance and the layers are optional arguments.
template <class Target> static void DescribeRays(Type<UtilOmniApi>& type) {
    // Adds three entries for one name, all ending in the same `cast`. With only a target, the ray
    // gets the distance Endless and the layers AllButIgnored; with a distance, only the layers are
    // filled in; the last entry passes everything through.
    auto add = [&]<class Cast>(const char* name, Cast cast) {
        type.Method(name, [cast](Target target) { return cast(target, RayUtil::Endless, int(AllButIgnored)); });
        type.Method(name, [cast](Target target, float distance) { return cast(target, distance, int(AllButIgnored)); });
        type.Method(name, cast);
    };
    // The layers are a bit mask that travels as int and is turned back to unsigned here. The bits
    // survive: -1 becomes 4294967295, which has all 32 layers set.
    add("RayHitByMouse", [](Target target, float distance, int layers) {
        return RayUtil::CastFromMouse(*target, distance, uint32_t(layers));
    });
    // The ray function reports its details through an out parameter, but a call by name returns
    // one value, so the flag and the hit are packed together. Callers should read the flag before
    // using the hit.
    add("RayHitByMouseDetail", [](Target target, float distance, int layers) {
        RayHit hit;
        bool met = RayUtil::CastFromMouse(*target, hit, distance, uint32_t(layers));
        return Hit(met, hit);
    });
    add("RayHitByMouseAll", [](Target target, float distance, int layers) {
        return RayUtil::CastFromMouseAll(*target, distance, uint32_t(layers));
    });
    // Packs the flag and the list of hits in the same way as the single detailed form.
    add("RayHitByMouseDetailAll", [](Target target, float distance, int layers) {
        std::vector<RayHit> hits;
        bool met = RayUtil::CastFromMouseAll(*target, hits, distance, uint32_t(layers));
        return Hits(met, hits);
    });
}

// Turns whatever standard exception the conversion throws into one ArgumentException, so the text
// forms of both timestamp functions fail alike.
static Date FromTimestamp(const text& timestamp) {
    try {
        return TimeUtil::TimeStampFromString(timestamp);
    } catch (const std::exception&) {
        throw ArgumentException("无法转换的timestamp");
    }
}

void UtilOmniApi::Describe(Type<UtilOmniApi>& type) {
    type.FullName("Quillo.Velmo.UtilOmniApi");
    type.Method("BuildPath", [](text path0, texts paths) { return PathUtil::Build(path0, paths); });
    type.Method("RayCast", [] { return UniversalRaycaster::Cast(); });
    type.Method("RayCast", [](int layers) { return UniversalRaycaster::Cast(uint32_t(layers)); });
    type.Method("RayCastIsOnTop", [](Ref<Object> target) { return UniversalRaycaster::IsOnTop(target); });
    type.Method("RayCastIsOnTop", [](Ref<Object> target, int layers) {
        return UniversalRaycaster::IsOnTop(target, uint32_t(layers));
    });
    // Four names with three argument counts give 12 entries for each kind of target, so these two
    // lines add 24. The two sets differ only in their first parameter.
    DescribeRays<Ref<Object>>(type);
    DescribeRays<Ref<Collider>>(type);

    // An empty job is dropped silently. The job runs outside the main thread, and OmniApi is for
    // the main thread only, so a job that needs OMNI must hand that part to RunInMainThread.
    type.Method("RunInNewThread", [](Callback<const Any&> job, Any state) {
        if (job) ThreadHelper::QueueOnThreadPool(job, state);
    });
    type.Method("RunInMainThread", [](Callback<> job) { ThreadHelper::QueueOnMainThread(job); });

    type.Method("DateTimeFromTimestamp", [](text timestamp) { return FromTimestamp(timestamp); });
    type.Method("DateTimeFromTimestamp", [](uint32_t timestamp) { return TimeUtil::FromTimeStamp(timestamp); });
    type.Method("DateTimeFromTimestampMS", [](text timestamp) {
        // The size is unsigned, so for a text of two characters size() - 3 would wrap to a huge
        // number and substr would return the whole text, to be read as seconds. With the check,
        // "1700000000123" loses its last three digits and becomes "1700000000".
        if (timestamp.size() < 3) throw ArgumentException("无法转换的timestamp");
        return FromTimestamp(timestamp.substr(0, timestamp.size() - 3));
    });
    // Integer division drops the milliseconds: 1700000000999 / 1000 is 1700000000. The cast leaves
    // room for at most 4294967295 seconds.
    type.Method("DateTimeFromTimestampMS", [](int64_t timestamp) { return TimeUtil::FromTimeStamp(uint32_t(timestamp / 1000)); });
    type.Method("DateTimeToTimeStamp", [](Date date) { return TimeUtil::TimeStampToString(date); });
    // Works in whole seconds, so the last three digits are always zero. Converting a millisecond
    // timestamp to a date and back therefore loses its fraction.
    type.Method("DateTimeToTimeStampMS", [](Date date) { return TimeUtil::TimeStampToString(date) + "000"; });
}

}  // namespace quillo
