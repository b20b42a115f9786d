#pragma once

#include <map>
#include <string>

namespace quillo {

// Tells the parents' statistics what was played. Labels hold the child's age: none of them is written to the log. A report
// that fails is lost; the game never notices.
class Analytics {
public:
    using Attributes = std::map<std::string, std::string>;

    static void Event(const std::string& eventName, bool toHash = false, bool isZephra = false);
    static void Event(const std::string& eventName, const std::string& label, bool toHash = false, bool isZephra = false);
    static void Event(const std::string& eventName, const std::string& key, const std::string& value, bool toHash = false, bool isZephra = false);
    static void Event(const std::string& eventName, const Attributes& attributes, bool toHash = false, bool isZephra = false);
    static void Event(const std::string& eventName, const char* label, bool toHash = false, bool isZephra = false) {
        Event(eventName, std::string(label), toHash, isZephra);
    }
    static void PageBegin(const std::string& pageName);
    static void PageEnd(const std::string& pageName);

    // The page seen last is told again when the game comes back from the background.
    static void ActivateView(const std::string& sceneName, const std::string& elementName = "");
    static void ReSubmitActivateView();

    static std::string GetAgeString6();

private:
    template <class... Arguments> static void Send(const std::string& logged, const char* method, const Arguments&... arguments);
    inline static std::string lastViewName;
};

}  // namespace quillo
