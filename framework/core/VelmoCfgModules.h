#pragma once

#include "base/OrderedMap.h"
#include "core/VelmoCfg.h"

namespace quillo {

// Offers the configuration to modules that call functions by name (see OmniApi). Other code uses VelmoCfg.
struct VelmoCfgModuleClass {
    using Section = VelmoCfg::ConfClass;
    static bool Has(const Section& section, const std::string& key) { return section.Has(key); }
    static bool GetBool(const Section& section, const std::string& key) { return section.GetBool(key); }
    static float GetFloat(const Section& section, const std::string& key) { return section.GetFloat(key); }
    static int GetInt(const Section& section, const std::string& key) { return section.GetInt(key); }
    static std::string GetString(const Section& section, const std::string& key) { return section.GetString(key).value_or(""); }
    static OrderedMap<std::string> RawContent();    // keys of all sections, in file order; throws if two sections share a key
    static void Reload() { VelmoCfg::Reload(); }
    static void Describe(Type<VelmoCfgModuleClass>& type);
};

struct VelmoCfgAppModuleClass {
    static bool Has(const std::string& key) { return VelmoCfg::App().Has(key); }
    static bool GetBool(const std::string& key) { return VelmoCfg::App().GetBool(key); }
    static float GetFloat(const std::string& key) { return VelmoCfg::App().GetFloat(key); }
    static int GetInt(const std::string& key) { return VelmoCfg::App().GetInt(key); }
    static std::string GetString(const std::string& key) { return VelmoCfg::App().GetString(key).value_or(""); }
    static void Describe(Type<VelmoCfgAppModuleClass>& type);
};

// Access to sections that only the company's own builds have. In this program, the functions find nothing.
struct VelmoCfgEditorModuleClass {
    static bool Has(const std::string&) { return false; }
    static std::string GetString(const std::string&) { return ""; }
    static void Describe(Type<VelmoCfgEditorModuleClass>& type);
};
struct VelmoCfgBuildModuleClass {
    static bool Has(const std::string&) { return false; }
    static std::string GetString(const std::string&) { return ""; }
    static void Describe(Type<VelmoCfgBuildModuleClass>& type);
};

}  // namespace quillo
