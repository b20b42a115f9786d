#pragma once

#include <deque>
#include <functional>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "base/Type.h"

namespace engine {

// A call to the native side (the phone's own code, outside the game) failed: the method is missing, the arguments don't match,
// or the method threw.
struct NativeException : Exception { using Exception::Exception; };

// Calls the static methods of a native class by name. The arguments' types select the overload and must match exactly: an int
// doesn't match a float. A null argument matches any text, list or listener.
class NativeClass {
public:
    bool IsMissing() const { return !type; }    // true: Plugin::Find found no class of this name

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
    const std::map<std::string, size_t>* shownArguments = nullptr;
};

// The simulated native side of the phone. The game's calls return at once; messages to the game arrive in a later frame,
// never during the call that caused them.
class Plugin {
public:
    // Registers `peer` as a native class, with the methods that T::Describe lists. `shownArguments` is for methods with private
    // arguments: {"writeToFilesDir", 1} means that the log `calls` shows only the first argument of that method.
    template <class T>
    void Provide(const std::string& className, std::shared_ptr<T> peer, std::map<std::string, size_t> shownArguments = {}) {
        classes[className] = {&InfoOf<T>(), peer, std::move(shownArguments)};
    }
    NativeClass Find(const std::string& className) const;

    // In the next frame, calls `method` of the components on the active object that has the name `object`. A method without
    // parameters gets no argument. If there is no such object, a warning is logged.
    void Send(std::string object, std::string method, Data argument = "");

    // Runs the action at the start of the next frame.
    void RunOnUiThread(std::function<void()> action) { actions.push_back(std::move(action)); }

    // The game's latest calls to the native side as "method argument argument", oldest first. A call of openProtocol adds a
    // second entry: the path of the request.
    std::vector<std::string> calls;
    std::function<void(const std::string& call)> onCall;    // called for each new entry of `calls`
    void Note(std::string call);                            // adds an entry to `calls`

    void Deliver();    // call once a frame, before touch events: runs the actions and delivers the messages

private:
    struct Peer {
        const TypeInfo* type;
        std::shared_ptr<void> object;
        std::map<std::string, size_t> shownArguments;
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
