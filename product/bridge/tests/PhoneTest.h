#pragma once

#include <gmock/gmock.h>

#include <unistd.h>

#include <ctime>
#include <filesystem>

#include "base/Threads.h"
#include "core/Singletons.h"
#include "device/Engine.h"
#include "device/Phone.h"
#include "device/PlatformSystem.h"
#include "device/Plugin.h"

namespace quillo {

// Base of tests that call the phone's plug-in. The engine simulates the plug-in and stores the phone's files in a
// temporary folder.
class PhoneTest : public testing::Test {
protected:
    PhoneTest() : folder((std::filesystem::temp_directory_path() / ("phone-" + std::to_string(::getpid()))).string()) {
        engineLog.printing = false;
        static bool started = (StartRooms(), true);
        (void)started;
        phone.SetFolder(folder);
        phone.answers.clear();
        phone.refused.clear();
        phone.metaData.Set("UMENG_CHANNEL", "A005");
        SetDate(2026, 12, 24);
        ProvidePlatformSystem();
        plugin.calls.clear();
    }
    ~PhoneTest() override {
        FinishWorkers(true);
        std::filesystem::remove_all(folder);
    }
    static void SetDate(int year, int month, int day) {
        tm date{};
        date.tm_year = year - 1900, date.tm_mon = month - 1, date.tm_mday = day, date.tm_hour = 12;
        clocks.milliseconds = int64_t(mktime(&date)) * 1000;
    }
    std::string folder;
};

}  // namespace quillo
