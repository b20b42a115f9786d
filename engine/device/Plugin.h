#pragma once

#include <deque>
#include <functional>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "base/Type.h"

namespace engine {

// A call to the native side failed: there is no such method, the arguments fit none, or the method itself threw.
struct NativeException : Exception { using Exception::Exception; };

// A class of the native side as the game reaches it: static methods by name. Types are exact, and overloads count: an int
// is no float, and null fits any text, list or listener.
class NativeClass {
public:
    bool IsMissing() const { return !type; }    // the phone has no such class

    template <class Result = void, class... Arguments>
    Result Call(std::string_view method, Arguments... arguments) const {
        Any result = Invoke(method, {Any(std::move(arguments))...});
        if constexpr (!std::is_void_v<Result>) return result.To<Result>();
    }
    Any Invoke(std::string_view method, const std::vector<Any>& arguments) const;
    Any Field(std::string_view name) const;

private:
    friend class Plugin;
    std::string name;
    const TypeInfo* type = nullptr;
    void* peer = nullptr;
    const std::map<std::string, size_t>* told = nullptr;
};

// The native side of the phone: a peer that answers, keeps things, and speaks to the game later, never inside the call
// that made it speak.
class Plugin {
public:
    // Stands for a native class; its description is the table of the class's methods. Some are given what is private: of
    // their arguments only so many stay in the list of calls.
    template <class T>
    void Provide(const std::string& className, std::shared_ptr<T> peer, std::map<std::string, size_t> told = {}) {
        classes[className] = {&InfoOf<T>(), peer, std::move(told)};
    }
    NativeClass Find(const std::string& className) const;

    // Native to game, in the next frame: calls that method of the active object of that name. A method without parameters
    // gets none.
    void Send(std::string object, std::string method, Data argument = "");

    // Returns at once; the action runs before the next frame.
    void RunOnUiThread(std::function<void()> action) { actions.push_back(std::move(action)); }

    // What the game has asked of the native side last, "method argument argument", oldest first. A method that takes
    // requests by their own names notes these.
    std::vector<std::string> calls;
    std::function<void(const std::string& call)> onCall;
    void Note(std::string call);

    void Deliver();    // once a frame, before the fingers' events

private:
    struct Peer {
        const TypeInfo* type;
        std::shared_ptr<void> object;
        std::map<std::string, size_t> told;
    };
    struct Message {
        std::string object, method;
        Data argument;
    };
    std::map<std::string, Peer> classes;
    std::deque<std::function<void()>> actions;
    std::vector<Message> messages;
};

extern Plugin plugin;

}  // namespace engine
