/*
 * Puts hand-written texts in place of the save files and checks what the store makes of them. Most
 * tests go through Rewrite, which loads a text and saves it with a command that changes nothing,
 * so a difference between the two texts comes from reading and writing alone. A text comes back as
 * it was, is converted, or is set aside under a name with .bad while a fresh record takes its
 * place. The log tells these outcomes apart: damage is reported, whereas a version that is too old
 * is not. The journal unfinished_saves.json is handled at the start, before a record is asked for.
 */
#include "Application/Scripts/SaveState/ApplicationSaveState.h"
#include "Application/Tests/SaveState/SaveStateTest.h"

#include <random>

namespace Corvalenta::Application
{
namespace
{
using testing::ElementsAre;
using testing::IsEmpty;

// The store writes the record after this command although nothing in it differs, and Rewrite
// depends on that to get the file saved.
struct ChangeNothing
{
    void Execute(ApplicationSaveState&) const {}
};

struct SaveFilesTest : SaveStateTest
{
    // What the file holds after it was read and saved.
    std::string Rewrite(const std::string& text)
    {
        SavedFiles.Write("save_state.json", text);
        // The store may still hold the record of an earlier call, and a restart makes it read the
        // new text. A restart also writes what is unsaved, which would replace the text just
        // written. Rewrite leaves nothing unsaved, because its command is saved at once.
        Restart();
        // The record has to be loaded first, as a command for a record that nobody asked for is
        // refused.
        Store().GetCurrentState();
        EXPECT_EQ(Saved("save_state.json"), text) << "Reading alone must change nothing";
        Store().ModifyState(ChangeNothing{}, SerializationTime::Instant);
        return Saved("save_state.json");
    }
};

// The application's file with all its members, in the order in which they are written.
const std::string WholeFile =
    R"({"LastSavedVersion":"1.0.0","FirstSessionStartTime":"2024-02-29T12:30:00Z",)"
    R"("CurrentSessionStartTime":"2024-03-01T08:00:00.5Z","IsPendingResetConsolidation":true,"SessionCount":3,)"
    R"("FirstVisitedGame":"raraduvavad","CurrentGame":"RaraDuvavad","VisitedGames":["raraduvavad"],)"
    R"("SoftCurrency":1,"PremiumCurrency":2,)"
    R"("AppRatingFlowSaveState":{"LastShown":"2024-03-01T08:00:00Z","RatingFlowStatus":3,"StarsGiven":5},)"
    R"("BoostPass":{"Points":7,"CompletedPassesCount":1,"FreeTierClaimedRewards":"AAAAA6A=",)"
    R"("PremiumTierClaimedRewards":"","PurchaseTier":2},)"
    R"("BoostTokens":{"TokenCount":9,"HasReceivedFreeTutorialTokensPerGame":["home"]},)"
    R"("DailyShopRewardsSaveState":{"WatchCounts":{"second":1},"LastClaims":{"free":"2024-03-01T09:00:00+01:00"}},)"
    R"("HasGainedPremiumCurrency":true,"HasGainedSoftCurrency":true,"HasNotificationsBeenAsked":true,)"
    R"("PriceOfCheapestExpansion":0,)"
    R"("ChestProgressions":[{"Id":"games","ProgressPermilles":500}],)"
    R"("RewardChests":[{"Guid":"a","ConfigType":"hidden"}],"SunkenChests":[{"Guid":"b","HomeGridGuid":"c"}],)"
    R"("ChestUnlocks":{"ChestUnlockSlots":[{"Data":{"EndTimeUtc":"2024-03-01T09:00:00Z","DurationInSeconds":90,)"
    R"("Config":"tutorial","Guid":"d","HasSlotBeenSeen":true}},{},{}],"TutorialChestsGiven":1},)"
    R"("InventoryItems":[{"ItemId":"fence","Amount":2}],"NewInventoryItems":["fence"],"UnlockedGames":["home"],)"
    R"("AdsTokenSaveState":{"AdTokens":{"sb_speed":0}},)"
    R"("DailyLoginRewardsSaveState":{"LastClaimLocalTime":"2024-03-01T09:00:00+01:00","ClaimCount":4},)"
    R"("GameUnlockingSaveState":{"GameUnlockOrderKey":"a","GameUnlockTriggersKey":"b",)"
    R"("LastSuccesfulFetch":"2024-03-01T09:00:00Z"},)"
    R"("StatsSaveState":{"StartedGameCount":{"RaraDuvavad":1,"raraduvavad":1},"ChestsClaimedCount":2,)"
    R"("ChestsOpenedCount":1},)"
    R"("ExperienceSaveState":{"Level":2,"CurrentExperienceTowardsNextLevel":30,"MaximumLevel":5},)"
    R"("DeferredDeeplinkSaveState":{"HasBeenEvaluated":true,"DeeplinkURI":"jollivast://home"},)"
    R"("FirstTimeUserExperienceSaveState":{"FirstHatEquipDone":true,"SecondPortalEntranceDone":true,)"
    R"("FirstGame":"home","HasSpentSoftCurrencyOnAnyGridSection":true,"HasBuiltAnyGridSectionAtHome":true,)"
    R"("HasBuiltEnoughGridSectionAtHomeToAccessGames":true,"HasBuiltEnoughGridSectionAtHomeToAccessTheHouse":true,)"
    R"("HasSeenChestSlotTutorial":true,"HasSeenItemTutorial":true,"HasSeenSecondChest":true,)"
    R"("StartingGameRecommendedByGameHub":"home","HasSeenGameHub":true,"HasSeenGameHubFirstPhase":true,)"
    R"("HasSeenGameHubSecondPhase":true},)"
    R"("AvatarsSaveState":{"UnlockedAvatars":["default"],"UnlockedAvatarExtensions":{"Hats":{)"
    R"("UnlockedExtensions":["crown"],"NewItems":[],"Current":"crown"}},"Current":"default","NewItems":[]},)"
    R"("PetsSaveState":{"IsUnlocked":true,"UnlockedPets":["dog"],"CurrentPrimaryPet":"dog","NewPets":["dog"]},)"
    R"("IAPSaveState":{"HasPurchasedDoublePremiumCurrency":true,"HasPurchasedFirstPurchaseBundle":true,)"
    R"("MoneyPurchasesCount":1},)"
    R"("InterstitialAds":{"GameSpecificSaveStates":{"home":{"FirstStartLocalToday":"2024-03-01T09:00:00+01:00",)"
    R"("LastViewedInterstitialAdUtc":"2024-03-01T09:00:00Z","LastViewedRewardedAdUtc":"2024-03-01T09:00:00Z",)"
    R"("DailyAdViews":1,"DailyRewardedAdViews":2}},"AreInterstitialsAdsForbiddenByPurchase":true,)"
    R"("TotalInterstitialAdsWatched":3,"LastBoostTokenUsedUtc":"2024-03-01T09:00:00Z",)"
    R"("LastFocusReturned":"2024-03-01T09:00:00Z","LastPremiumCurrencyUsedUtc":"2024-03-01T09:00:00Z",)"
    R"("LastIAPUtc":"2024-03-01T09:00:00Z"},)"
    R"("ShopSaveState":{"UpsellTries":1,"LastUpsellTry":"2024-03-01T09:00:00Z",)"
    R"("LastShopOpenTime":"2024-03-01T09:00:00Z"},)"
    R"("SettingsSaveState":{"HasHapticsEnabled":true,"HasSoundsEnabled":true},"FunnelSaveState":{"FunnelStep":4},)"
    R"("MissionRoadSaveState":{"StarsGained":{"":1,"home":2},"StarCount":3,"CompletedStepsCount":4,)"
    R"("CompletedRoadsCount":5,"IsMidTierUnlocked":true,"IsHighTierUnlocked":true,)"
    R"("LowTierClaimedRewards":"AAAAA6A=","MidTierClaimedRewards":"AAAAA6A=","HighTierClaimedRewards":"AAAAA6A=",)"
    R"("HasCollectedFirstStepReward":true,"HasCollectedFirstGameUnlockReward":true},)"
    R"("MissionSystemSaveState":{"CurrentMissionIndex":1,"CurrentMissionGameId":"home",)"
    R"("CurrentOtherRolledMissions":[{"Item1":"application","Item2":2}],"IntValue":3,"FloatValue":0.5,)"
    R"("TimeSpanValue":"00:00:10","RerollCountForToday":1,"CurrentDay":"2024-03-01T09:00:00+01:00",)"
    R"("HasClaimedCurrentMissionReward":true,"HasShownClaimTutorial":true,"HasCompletedAllPresetMissions":true,)"
    R"("CompletedMissionsCount":6},)"
    R"("GameSelectionSaveState":{"HasSeenForcedSecondGameTutorial":true,"HasSeenGameSelectionTutorial":true,)"
    R"("LastGameCrossPromotionTime":"2024-03-01T09:00:00Z","LastCrossPromotedGames":["home"],)"
    R"("FavouriteGames":["home"],"LikedGames":[]},)"
    R"("GameLeaderboardsSaveState":{"Leaderboards":{"home":{"Score":10,"Decay":5}},)"
    R"("LastActivityTime":"2024-03-01T09:00:00Z"}})";

TEST_F(SaveFilesTest, EveryMemberOfTheApplicationsFileIsReadAndWritten)
{
    // Comparing the whole text covers details as well: the offset +01:00 and the half second in
    // 08:00:00.5Z survive, a price of 0 stays written, and RaraDuvavad and raraduvavad remain two
    // keys. A new member is covered once it is added to the text, at its place in the order of
    // writing.
    EXPECT_EQ(Rewrite(WholeFile), WholeFile);
    EXPECT_THAT(Log, IsEmpty());
}

TEST_F(SaveFilesTest, NoDamageKeepsTheApplicationFromStarting)
{
    // The fixed seed gives the same 500 damaged texts on each run, so a failure can be repeated.
    std::mt19937 random{1};
    for (int i = 0; i < 500; ++i)
    {
        // A single bit is wrong, and every fourth text is also cut off.
        std::string damaged = WholeFile.substr(0, i % 4 == 0 ? random() % WholeFile.size() : std::string::npos);
        // A cut at position 0 leaves an empty text, for which the remainder by its size would be a
        // division by zero.
        if (!damaged.empty())
        {
            // Flips one of the eight bits of a random character. A draw of 3, for example, gives
            // the mask 1 << 3 = 8.
            damaged[random() % damaged.size()] ^= static_cast<char>(1 << random() % 8);
        }
        SavedFiles.Write("save_state.json", damaged, Flush::ToSystem);
        Restart();
        // Damaged content must not throw. That is a different case from a file that cannot be read
        // at all, for which the store does throw.
        EXPECT_NO_THROW(Store().GetCurrentState());
    }
    SavedFiles.Write("unfinished_saves.json", "[");
    // The journal is read during the restart, so here the restart itself is the call that must not
    // throw.
    EXPECT_NO_THROW(Restart());
    EXPECT_EQ(Saved("unfinished_saves.json.bad"), "[");
}

TEST_F(SaveFilesTest, AJournalWithForeignNamesIsSetAsideOnceItsSavesAreWritten)
{
    // The journal maps file names to the texts they should get. One name points out of the folder,
    // one is empty and one is the journal's own, which leaves home.json as the one entry to carry
    // out.
    const std::string journal = R"({"../evil.json":{"a":1},"":{},"home.json":{"b":2},"unfinished_saves.json":{}})";
    SavedFiles.Write("unfinished_saves.json", journal);
    Restart();
    // The list is exact: home.json was written, and the journal lives on under its .bad name
    // because some of its entries were not used. The three foreign names together give one log
    // message.
    EXPECT_THAT(SavedFiles.List(), ElementsAre("home.json", "unfinished_saves.json.bad"));
    EXPECT_EQ(Saved("home.json"), R"({"b":2})");
    EXPECT_EQ(Saved("unfinished_saves.json.bad"), journal);
    EXPECT_EQ(Log.size(), 1u);
}

TEST_F(SaveFilesTest, WhatAnotherVersionWroteIsKept)
{
    // Unknown members are kept both at the top and inside a part. The 1.50 shows that their text
    // is kept as written, since a number that was parsed and printed again would lose its last
    // zero.
    const std::string text =
        R"({"LastSavedVersion":"1.0.0","ShopSaveState":{"UpsellTries":1,"Later":[1.50]},"Later":{"a":null}})";
    EXPECT_EQ(Rewrite(text), text);
}

TEST_F(SaveFilesTest, AFileThatCannotBeUsedIsKeptBesideTheNewOne)
{
    // The cases run from no text at all, through JSON that is not an object and text that breaks
    // off, to known members of the wrong type. One such member is enough to give up the whole
    // file.
    const std::string cases[] = {"",
                                 "null",
                                 "[]",
                                 R"({"LastSavedVersion":"1.0.0","Sess)",
                                 "\xff\xfe",
                                 R"({"LastSavedVersion":"1.0.0","SessionCount":"many"})",
                                 R"({"LastSavedVersion":"1.0.0","StatsSaveState":[]})"};
    std::string kept = "save_state.json.bad";
    int number = 1;
    for (const std::string& text : cases)
    {
        SCOPED_TRACE(text);
        Log.clear();
        // The fresh record has no IsPendingResetConsolidation, so damage is not compensated in the
        // way that progress from an old version is.
        EXPECT_EQ(Rewrite(text), R"({"LastSavedVersion":"1.0.0"})");
        EXPECT_EQ(Saved(kept), text);
        EXPECT_EQ(Log.size(), 1u);
        // The copies are numbered from the second on: .bad, .bad2 and so on up to .bad7 for the
        // seven cases. Earlier copies are not overwritten.
        kept = "save_state.json.bad" + std::to_string(++number);
    }
    // After the loop, kept names .bad8. Saving a usable record once more must not create it.
    Store().ModifyState(ChangeNothing{}, SerializationTime::Instant);
    EXPECT_FALSE(SavedFiles.Exists(kept)) << "Only what could not be used is kept";
}

TEST_F(SaveFilesTest, ProgressFromBeforeTheOldestSupportedVersionIsCompensated)
{
    const std::string current = R"({"LastSavedVersion":"1.0.0","SoftCurrency":5,"Later":1})";
    const std::string compensated = R"({"LastSavedVersion":"1.0.0","IsPendingResetConsolidation":true})";
    for (const char* version : {"0.25.0", "0.25.0.0", "0.30.1", "1.0"})
    {
        // From 0.25.0 on, the currency and the unknown member stay and the version alone is
        // brought up to 1.0.0. Doubled braces are how fmt writes a single one.
        EXPECT_EQ(Rewrite(fmt::format(R"({{"LastSavedVersion":"{}","SoftCurrency":5,"Later":1}})", version)), current);
    }
    EXPECT_THAT(SavedFiles.List(), ElementsAre("save_state.json"));

    // Versions before 0.25.0, and texts that are not two to four numbers between dots. A missing number ranks below any
    // other, so 0.25 is older than 0.25.0.
    for (const char* version : {R"("0.24.9")", R"("0.25")", R"("1")", R"("1.0.0.0.0")", R"("1.x")", R"("")", R"(" ")",
                                R"("1.-2")", R"("1..2")", "null", "1.5"})
    {
        // The version is inserted without quotes here, because null and 1.5 are tested as values
        // that are not strings. The unknown member is dropped together with the progress.
        const std::string old = fmt::format(R"({{"LastSavedVersion":{},"SoftCurrency":5,"Later":1}})", version);
        EXPECT_EQ(Rewrite(old), compensated) << version;
        EXPECT_EQ(Saved("save_state.json.bad"), old);
        // Makes the name free again, or the copy of the next version would be called .bad2.
        SavedFiles.Remove("save_state.json.bad");
    }
    EXPECT_EQ(Rewrite("{}"), compensated);
    EXPECT_THAT(Log, IsEmpty());
}

TEST_F(SaveFilesTest, HatsOfEarlierVersionsMoveToTheThingsThatAvatarsWear)
{
    const std::string start = R"({"LastSavedVersion":"1.0.0","AvatarsSaveState":{)";
    const std::string hats = R"("HatsSaveState":{"UnlockedHats":["crown"],"CurrentHat":"crown"}})";
    // The hats move into the avatars' part under new member names: UnlockedHats becomes
    // UnlockedExtensions and CurrentHat becomes Current. The old part disappears from the file.
    EXPECT_EQ(Rewrite(start + R"("Current":"default"},)" + hats),
              start + R"("UnlockedAvatarExtensions":{"Hats":{"UnlockedExtensions":["crown"],"Current":"crown"}},)"
                      R"("Current":"default"}})");

    // Extensions that exist, even empty ones, keep the old hats from being moved. Without an
    // avatars' part there is nowhere to move them, and none is created. In both cases the old part
    // stays in the file like an unknown member.
    const std::string moved = start + R"("UnlockedAvatarExtensions":{}},)" + hats;
    EXPECT_EQ(Rewrite(moved), moved);
    const std::string noAvatars = R"({"LastSavedVersion":"1.0.0",)" + hats;
    EXPECT_EQ(Rewrite(noAvatars), noAvatars);
    EXPECT_THAT(Log, IsEmpty());
    // Old hats that are not an object are reported and left as they are. The rest of the record
    // still loads, unlike with a known member of the wrong type.
    const std::string damaged = start + R"("Current":"default"},"HatsSaveState":7})";
    EXPECT_EQ(Rewrite(damaged), damaged);
    EXPECT_EQ(Log.size(), 1u);
}
}
}
