/*
 * Holds the texts by which Android knows its settings pages and permissions. Android compares them
 * character by character, and the compiler can't notice a typing error, so change a value only to
 * another name that Android defines.
 */
#pragma once

namespace quillo {

// Android's names of its settings pages.
struct SettingStrings {
    // Each name needs its own star; without it, it would be a single char and not a text. Not
    // every entry opens a page: USAGE_ACCESS_CONFIG is an intent category and USAGE_ACCESS_REASON
    // a metadata key.
    static constexpr const char
        *ACTION_SETTINGS = "android.settings.SETTINGS",
        *ACTION_APN_SETTINGS = "android.settings.APN_SETTINGS",
        *ACTION_LOCATION_SOURCE_SETTINGS = "android.settings.LOCATION_SOURCE_SETTINGS",
        *ACTION_WIRELESS_SETTINGS = "android.settings.WIRELESS_SETTINGS",
        *ACTION_AIRPLANE_MODE_SETTINGS = "android.settings.AIRPLANE_MODE_SETTINGS",
        *ACTION_VOICE_CONTROL_AIRPLANE_MODE = "android.settings.VOICE_CONTROL_AIRPLANE_MODE",
        *ACTION_ACCESSIBILITY_SETTINGS = "android.settings.ACCESSIBILITY_SETTINGS",
        *ACTION_USAGE_ACCESS_SETTINGS = "android.settings.USAGE_ACCESS_SETTINGS",
        *INTENT_CATEGORY_USAGE_ACCESS_CONFIG = "android.intent.category.USAGE_ACCESS_CONFIG",
        *METADATA_USAGE_ACCESS_REASON = "android.settings.metadata.USAGE_ACCESS_REASON",
        *ACTION_SECURITY_SETTINGS = "android.settings.SECURITY_SETTINGS",
        *ACTION_TRUSTED_CREDENTIALS_USER = "com.android.settings.TRUSTED_CREDENTIALS_USER",
        *ACTION_APPLICATION_DETAILS_SETTINGS = "android.settings.APPLICATION_DETAILS_SETTINGS",
        *ACTION_APPLICATION_SETTINGS = "android.settings.APPLICATION_SETTINGS",
        *ACTION_MANAGE_APPLICATIONS_SETTINGS = "android.settings.MANAGE_APPLICATIONS_SETTINGS",
        *ACTION_PRIVACY_SETTINGS = "android.settings.PRIVACY_SETTINGS";
};

// Android's names of the permissions that the game asks for.
struct PermissionStrings {
    // EXTERNAL_STORAGE is the permission to write, separate from the one to read. Android grants a
    // permission only if the app's manifest declares it too.
    static constexpr const char
        *EXTERNAL_STORAGE = "android.permission.WRITE_EXTERNAL_STORAGE",
        *READ_EXTERNAL_STORAGE = "android.permission.READ_EXTERNAL_STORAGE",
        *RECORD_AUDIO = "android.permission.RECORD_AUDIO",
        *CAMERA = "android.permission.CAMERA";
};

}  // namespace quillo
