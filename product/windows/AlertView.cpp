/*
 * Hands an alert to the phone's dialog plugin and passes the pressed button to the callback;
 * without the plugin, nothing is shown or called.
 */
#include "windows/AlertView.h"

#include "device/Listeners.h"
#include "device/Plugin.h"

namespace quillo {

void AlertView::ShowAlert(const std::string& title, const std::string& message, const std::string& okButton,
                          const std::string& cancelButton, AlertViewDelegate callback) {
    engine::NativeClass dialog = engine::plugin.Find("com.vordex.quillo.plugins.PluginAlertDialog");
    if (dialog.IsMissing()) return;
    // Holds its own copy, since the button is pressed after ShowAlert has returned.
    engine::ClickListener listener = [listener = OnClickListener{std::move(callback)}](int index) { listener.onClick(index); };
    dialog.Call("showAlertDialog", title, message, okButton, cancelButton, listener);
}

}  // namespace quillo
