#pragma once

#include <functional>
#include <string>

namespace quillo {

// Shows an alert of the phone over the game, with one or two buttons. buttonIndex is 0 for the OK button, 1 for the cancel
// button.
struct AlertView {
    using AlertViewDelegate = std::function<void(int buttonIndex)>;

    // The phone calls this listener when a button is pressed.
    struct OnClickListener {
        AlertViewDelegate callback;
        void onClick(int buttonIndex) const { if (callback) callback(buttonIndex); }
    };

    static void ShowAlert(const std::string& title, const std::string& message, const std::string& okButton,
                          const std::string& cancelButton = "", AlertViewDelegate callback = nullptr);
};

}  // namespace quillo
