#pragma once

#include <functional>
#include <string>

namespace quillo {

// The phone's own alert over the game, with one or two buttons.
struct AlertView {
    using AlertViewDelegate = std::function<void(int buttonIndex)>;

    // What the phone calls when a button is pressed.
    struct OnClickListener {
        AlertViewDelegate callback;
        void onClick(int buttonIndex) const { if (callback) callback(buttonIndex); }
    };

    static void ShowAlert(const std::string& title, const std::string& message, const std::string& okButton,
                          const std::string& cancelButton = "", AlertViewDelegate callback = nullptr);
};

}  // namespace quillo
