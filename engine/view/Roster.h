#pragma once

#include <span>
#include <vector>

namespace engine {

// A list of the active components of class T, in the order in which they were enabled. It saves searching all scenes in each
// frame. T calls Join in OnEnabled, Leave in OnDisabled and in its destructor, and has a field `int place = -1`.
template <class T>
class Roster {
public:
    void Join(T& one) {
        if (one.place >= 0) return;
        one.place = int(all.size());
        all.push_back(&one);
    }
    void Leave(T& one) {
        if (one.place < 0) return;
        all[size_t(one.place)] = nullptr;
        one.place = -1;
        gaps = true;
    }
    // Returns the active components. The list is valid until the next Join or Leave.
    std::span<T* const> All() {
        if (gaps) {
            std::erase(all, nullptr);
            for (size_t i = 0; i < all.size(); i++) all[i]->place = int(i);
            gaps = false;
        }
        return all;
    }

private:
    std::vector<T*> all;
    bool gaps = false;
};

}  // namespace engine
