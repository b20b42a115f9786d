/*
 * Registers four configuration classes under the full names by which other modules look them up,
 * and merges the whole INI text into one map. The strings given to Describe are the names that
 * callers use, so changing one breaks those callers while the C++ still compiles.
 */
#include "core/VelmoCfgModules.h"

namespace quillo {

void VelmoCfgModuleClass::Describe(Type<VelmoCfgModuleClass>& type) {
    type.FullName("Quillo.Velmo.VelmoCfgModuleClass");
    type.Method<&VelmoCfgModuleClass::Has>("Has");
    type.Method<&VelmoCfgModuleClass::GetBool>("GetBool");
    type.Method<&VelmoCfgModuleClass::GetFloat>("GetFloat");
    type.Method<&VelmoCfgModuleClass::GetInt>("GetInt");
    type.Method<&VelmoCfgModuleClass::GetString>("GetString");
    type.Method<&VelmoCfgModuleClass::RawContent>("RawContent");
    type.Method<&VelmoCfgModuleClass::Reload>("Reload");
}
void VelmoCfgAppModuleClass::Describe(Type<VelmoCfgAppModuleClass>& type) {
    type.FullName("Quillo.Velmo.VelmoCfgAppModuleClass");
    type.Method<&VelmoCfgAppModuleClass::Has>("Has");
    type.Method<&VelmoCfgAppModuleClass::GetBool>("GetBool");
    type.Method<&VelmoCfgAppModuleClass::GetFloat>("GetFloat");
    type.Method<&VelmoCfgAppModuleClass::GetInt>("GetInt");
    type.Method<&VelmoCfgAppModuleClass::GetString>("GetString");
}
void VelmoCfgEditorModuleClass::Describe(Type<VelmoCfgEditorModuleClass>& type) {
    type.FullName("Quillo.Velmo.VelmoCfgEditorModuleClass");
    type.Method<&VelmoCfgEditorModuleClass::Has>("Has");
    type.Method<&VelmoCfgEditorModuleClass::GetString>("GetString");
}
void VelmoCfgBuildModuleClass::Describe(Type<VelmoCfgBuildModuleClass>& type) {
    type.FullName("Quillo.Velmo.VelmoCfgBuildModuleClass");
    type.Method<&VelmoCfgBuildModuleClass::Has>("Has");
    type.Method<&VelmoCfgBuildModuleClass::GetString>("GetString");
}

OrderedMap<std::string> VelmoCfgModuleClass::RawContent() {
    OrderedMap<std::string> all;
    auto add = [&](const IniFile::Keys& keys) {
        for (const auto& [key, value] : keys) {
            // The check must come before the assignment, which would silently replace the earlier
            // value. Keys before the first section count too: "a=1" at the top and "a=2" in [app]
            // throw.
            if (all.Find(key)) throw ArgumentException("the configuration has two keys " + key);
            all[key] = value;
        }
    };
    // Holds shared ownership, so the sections stay valid during the loops even if Reload installs
    // another file.
    auto file = VelmoCfg::RawFile();
    add(file->global);
    for (const IniFile::Section& section : file->sections) add(section.keys);
    return all;
}

}  // namespace quillo
