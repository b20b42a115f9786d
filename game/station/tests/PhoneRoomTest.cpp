/*
 * Plays a series of visits to the phone room and checks which case is due after each. For a visit,
 * the test writes the played case and its losses into DataManage, lets a TavikControlPhone exist
 * briefly, and asks DataManage for the default case. By then both inputs must be back at None and
 * 0.
 */
#include <gmock/gmock.h>

#include <unistd.h>

#include <filesystem>

#include "base/Threads.h"
#include "data/Preferences.h"
#include "device/Phone.h"
#include "memory/CaseState.h"
#include "station/CallBubble.h"
#include "station/PhoneRoom.h"
#include "station/WallDisplay.h"
#include "world/Start.h"

using namespace police;

namespace {

// Entering the phone room counts the last case as played, or offers it again.
class PhoneRoomTest : public testing::Test {
protected:
    PhoneRoomTest() : folder((std::filesystem::temp_directory_path() / ("phone-room-" + std::to_string(::getpid()))).string()) {
        engineLog.printing = false;
        // The world starts once per process, while the folder and DataManage are set up anew for
        // each test.
        static bool started = (StartWorld(), true);
        (void)started;
        phone.SetFolder(folder);
        DataManage::Instance() = DataManage();
    }
    ~PhoneRoomTest() override {
        // Workers may still be writing into the folder, so they have to finish before it is
        // removed.
        FinishWorkers();
        std::filesystem::remove_all(folder);
    }
    CaseType NextAfter(CaseType played, int losses) {
        DataManage::Instance().NowCaseType = played;
        DataManage::Instance().errorCount = losses;
        Ref<Object> officer = Object::Create("officer");
        officer->Add<TavikControlPhone>();
        officer->Destroy();
        world.Frame(0.02f);
        EXPECT_EQ(DataManage::Instance().NowCaseType, CaseType::None);
        EXPECT_EQ(DataManage::Instance().errorCount, 0);
        return DataManage::Instance().GetDefaultCase();
    }
    std::string folder;
};

TEST_F(PhoneRoomTest, CaseLostOnceIsOfferedAgain) {
    using enum CaseType;
    struct Visit {
        CaseType played;
        int losses;
        CaseType next;
    };
    // The rows form one history and can't be reordered: each builds on what the rows before it
    // left in DataManage. Rob lost once is offered again, and a second loss in a row moves on to
    // Losthings. Playing Traffic in between breaks the run of LostWay, so its next loss counts as
    // a first one.
    for (const Visit& visit : {Visit{None, 0, Steal}, Visit{Steal, 0, Rob},    // won, or left
                               Visit{Rob, 1, Rob}, Visit{Rob, 1, Losthings},   // lost twice in a row
                               Visit{Losthings, 2, LostWay},                   // twice in one visit
                               Visit{LostWay, 1, LostWay}, Visit{Traffic, 1, LostWay}, Visit{LostWay, 1, LostWay},    // another between
                               Visit{LostWay, 0, Traffic}, Visit{Traffic, 0, LostPet}, Visit{LostPet, 0, Station},
                               Visit{Station, 0, Steal}})                      // a new round
        EXPECT_EQ(NameOf(NextAfter(visit.played, visit.losses)), NameOf(visit.next)) << NameOf(visit.played) << " " << visit.losses;
}

}  // namespace
