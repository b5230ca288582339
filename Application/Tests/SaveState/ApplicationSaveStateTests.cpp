/*
 * Runs commands against the application's save record and checks three views of the result: the
 * record in memory, the answers of the free query functions, and the text of save_state.json. The
 * fixture's Modify loads the record and then applies a command with instant serialization, so a
 * test can compare the file straight afterwards. Restart makes the next State() read from the file
 * again, which separates what was saved from what was merely held in memory. The expected texts
 * are short because members that still have their default are left out of the file.
 */
#include "Application/Scripts/SaveState/ApplicationSaveState.h"

#include "Application/Scripts/ChestUnlockSlots/ChestUnlocksSaveState.h"
#include "Application/Scripts/SaveState/ApplicationSaveStateCommands.h"
#include "Application/Scripts/SaveState/ExperienceSaveState.h"
#include "Application/Scripts/SaveState/FirstTimeUserExperienceCommands.h"
#include "Application/Scripts/SaveState/SaveStateQueries.h"
#include "Application/Scripts/Settings/SettingsSaveState.h"
#include "Application/Scripts/Stats/StatsController.h"
#include "Application/Scripts/Time/ITimeController.h"
#include "Application/Tests/SaveState/SaveStateTest.h"

#include <limits>

namespace Corvalenta::Application
{
namespace
{
using testing::ElementsAre;

class ApplicationSaveStateTest : public SaveStateTest
{
protected:
    const ApplicationSaveState& State() { return Store().GetCurrentState(); }
    void Modify(const SaveStateCommand& command)
    {
        State(); // loads the record, without which the command would do nothing
        Store().ModifyState(command, SerializationTime::Instant);
    }
};

// A clock that stands still until a test assigns Now. UTC and local time are the same value, so no
// zone offset can enter the comparisons.
struct TestTime final : ITimeController
{
    DateTime Now{2024, 2, 29};
    DateTime UtcNow() const override { return Now; }
    DateTime LocalNow() const override { return Now; }
    int SeedByDay() const override { return 0; }
};

TEST_F(ApplicationSaveStateTest, AskedAboutANewPlayer)
{
    EXPECT_EQ(ChestsInSlots(State()), 0);
    EXPECT_EQ(GetStartingGame(State()), std::nullopt);
    // Both defaults are tried, since a query with a fixed answer would pass with one of them.
    for (const bool defaultValue : {false, true})
    {
        EXPECT_EQ(HasReturnedToGameAfterUnlockingHome(State(), defaultValue), defaultValue);
    }
    // The largest int stands for "no price stored". Zero could not, because it is the price of a
    // free expansion.
    EXPECT_EQ(PriceOfCheapestExpansionOrMaxInt(State()), std::numeric_limits<int>::max());
    EXPECT_EQ(GetCurrentExperience(State()),
              (ExperienceSavedStatus{.Level = 1, .CurrentExperience = 0, .IsMaximumLevel = false}));
}

TEST_F(ApplicationSaveStateTest, OnlyTheFirstSessionKeepsItsTime)
{
    TestTime time;
    const DateTime first = time.Now;
    for (int session = 0; session < 2; ++session)
    {
        // The first round adds 0 days and the second adds 1, so the sessions start on 29 February
        // and 1 March 2024.
        time.Now += TimeSpan::FromDays(1) * session;
        Modify(RecordFirstSessionStartTimeCommand{time});
        Modify(RecordCurrentSessionStartTimeCommand{time});
    }
    EXPECT_EQ(State().FirstSessionStartTime, first);
    EXPECT_EQ(State().CurrentSessionStartTime, time.Now);

    // The clock was ahead, and has been put right.
    time.Now = first - TimeSpan::FromDays(365);
    // The stored first start now lies 365 days in the future, so the command replaces it instead
    // of keeping it.
    Modify(RecordFirstSessionStartTimeCommand{time});
    EXPECT_EQ(State().FirstSessionStartTime, time.Now);
}

TEST_F(ApplicationSaveStateTest, GamesAreIdsWhateverTheFileSays)
{
    SavedFiles.Write("save_state.json", R"({"LastSavedVersion":"1.0.0","UnlockedGames":["home",""," "],)"
                                        R"("VisitedGames":["home",""]})");
    // The empty and the blank text are dropped from the unlocked games, while the visited games
    // keep both of their entries, the empty one included.
    EXPECT_THAT(State().GetUnlockedGames(), ElementsAre(GameId{"home"}));
    EXPECT_EQ(State().GetVisitedGames().size(), 2u);

    // The current game is stored as spelled and normalized on reading. The first visited game is
    // already stored in lower case, and an empty id clears it.
    Modify(SetCurrentGameCommand{GameId{"RaraDuvavad"}});
    EXPECT_EQ(State().CurrentGame, "RaraDuvavad");
    EXPECT_EQ(State().GetCurrentGame(), GameId{"raraduvavad"});
    Modify(SetFirstVisitedGameCommand{GameId{"RaraDuvavad"}});
    EXPECT_EQ(State().FirstVisitedGame, "raraduvavad");
    Modify(SetFirstVisitedGameCommand{GameId{}});
    EXPECT_EQ(State().GetFirstVisitedGame(), std::nullopt);
}

TEST_F(ApplicationSaveStateTest, ATextThatIsNoUtf8KeepsNothingElseFromBeingSaved)
{
    // The byte 0xFF cannot occur in UTF-8. It is written as the replacement character U+FFFD, and
    // the restart proves that the file could be read again.
    Modify(SetCurrentGameCommand{GameId{"home\xff"}});
    Restart();
    EXPECT_EQ(State().CurrentGame, "home\uFFFD");
}

TEST_F(ApplicationSaveStateTest, LostProgressIsCompensatedOnce)
{
    SavedFiles.Write("save_state.json", R"({"LastSavedVersion":"0.24.9","PremiumCurrency":5})");
    EXPECT_TRUE(State().IsPendingResetConsolidation);
    // The record was begun anew for the old version, so the 5 from the file is gone and the result
    // is 100, not 105.
    Modify(ConsolidateForSaveStateResetCommand{.BoostTokenAmount = 100, .PremiumCurrencyAmount = 100});
    const std::string compensated =
        R"({"LastSavedVersion":"1.0.0","PremiumCurrency":100,"BoostTokens":{"TokenCount":100}})";
    EXPECT_EQ(Saved("save_state.json"), compensated);

    // Adding the largest int to the 100 already there would overflow, so the sum has to stop at
    // the maximum.
    Modify(ConsolidateForSaveStateResetCommand{.PremiumCurrencyAmount = std::numeric_limits<int>::max()});
    EXPECT_EQ(State().PremiumCurrency, std::numeric_limits<int>::max()) << "there is no room for the 100 from before";
}

TEST_F(ApplicationSaveStateTest, FirstTimesAreRemembered)
{
    Modify(MarkGameHubSeenCommand{});
    EXPECT_EQ(Saved("save_state.json"),
              R"({"LastSavedVersion":"1.0.0","FirstTimeUserExperienceSaveState":{"HasSeenGameHub":true}})");
    // The command has created the part, so its stored false counts. The default is the answer
    // while the part is missing.
    EXPECT_FALSE(HasReturnedToGameAfterUnlockingHome(State(), /*defaultValue=*/true));

    // The empty name leaves the place free, the second name takes it, and "home" comes too late.
    for (const char* game : {"", "raraduvavad", "home"})
    {
        Modify(SaveFirstGameCommandIfEmpty{game});
    }
    EXPECT_EQ(GetStartingGame(State()), GameId{"RaraDuvavad"});
}

TEST_F(ApplicationSaveStateTest, AFreeExpansionIsTheCheapest)
{
    Modify(StoreLowestExpansionPriceCommand{0});
    // Reading the price back from the file shows that 0 is written and not mistaken for a missing
    // price.
    Restart();
    EXPECT_EQ(PriceOfCheapestExpansionOrMaxInt(State()), 0);
    Modify(ResetLowestExpansionPriceCommand{});
    EXPECT_EQ(Saved("save_state.json"), R"({"LastSavedVersion":"1.0.0"})");
}

struct TurnSoundsOff
{
    void Execute(SettingsSaveState& settings) const { settings.HasSoundsEnabled = false; }
};

// Relies on a newly created part already having its slots, because front() on an empty list is
// undefined.
struct FillFirstSlot
{
    void Execute(ChestUnlocksSaveState& chests) const { chests.ChestUnlockSlots.Edit().front().Data.emplace(); }
};

// The maximum is fixed at 5, so Level 5 is the case in which the query reports the maximum level.
struct ReachLevel
{
    int Level = 1;
    void Execute(ExperienceSaveState& experience) const
    {
        experience.Level = Level;
        experience.MaximumLevel = 5;
    }
};

TEST_F(ApplicationSaveStateTest, PartsBeginAsTheirFeatureExpects)
{
    // The part does not exist yet. The command creates it with its own defaults and then changes
    // one switch, so haptics must still be on.
    Modify(TurnSoundsOff{});
    EXPECT_TRUE(State().SettingsSaveState->HasHapticsEnabled);
    EXPECT_FALSE(State().SettingsSaveState->HasSoundsEnabled);

    Modify(FillFirstSlot{});
    EXPECT_EQ(State().ChestUnlocks->ChestUnlockSlots->size(), 3u);
    EXPECT_EQ(ChestsInSlots(State()), 1);

    Modify(ReachLevel{5});
    EXPECT_EQ(GetCurrentExperience(State()),
              (ExperienceSavedStatus{.Level = 5, .CurrentExperience = 0, .IsMaximumLevel = true}));
}

TEST_F(ApplicationSaveStateTest, StatisticsCountTheirOwnChange)
{
    State(); // loads the record, without which nothing would be counted
    const auto stats = MakeOwned<StatsController>(Store());
    EXPECT_EQ(stats->IncreaseClaimedChestsCount(), 1);
    EXPECT_EQ(stats->IncreaseClaimedChestsCount(), 2);
    EXPECT_EQ(stats->IncreaseOpenedChestsCount(), 1);
    // Ids that differ in case are equal, yet the counts are kept by spelling: the second spelling
    // starts at 1 again. An empty id is not counted and gives 0.
    EXPECT_EQ(stats->IncreaseEnteredGameCount(GameId{"RaraDuvavad"}), 1);
    EXPECT_EQ(stats->IncreaseEnteredGameCount(GameId{"raraduvavad"}), 1) << "Counted as written";
    EXPECT_EQ(stats->IncreaseEnteredGameCount(GameId{"raraduvavad"}), 2);
    EXPECT_EQ(stats->IncreaseEnteredGameCount(GameId{}), 0);
}
}
}
