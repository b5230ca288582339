/*
 * Tests the slots in which chests wait for their timers, and the ways out of an offer: sending the
 * chest home, opening it for gems or giving it up. SlotsTest writes the player's record from
 * slots, gems and chest contents; Offer gains a chest and returns the task of the window that asks
 * about it. A test then presses buttons or calls the slots' controller directly, and finishes the
 * task. Most tests compare the saved chests, gems and coins as one line, since these must change
 * together or not at all, and then look at the reports.
 */
#include "Application/Scripts/Chest/ChestCommands.h"
#include "Application/Scripts/Chest/ChestSaveState.h"
#include "Application/Scripts/Chest/IChestController.h"
#include "Application/Scripts/ChestUnlockSlots/ChestSlotsFullConfirmationUI.h"
#include "Application/Scripts/ChestUnlockSlots/ChestUnlockSlotCommands.h"
#include "Application/Scripts/ChestUnlockSlots/ChestUnlockSlotsConfig.h"
#include "Application/Scripts/ChestUnlockSlots/ChestUnlockSlotsController.h"
#include "Application/Scripts/SaveState/SaveStateQueries.h"
#include "Application/Scripts/Stats/StatsSaveState.h"
#include "Application/Testing/ScreenTest.h"
#include "Application/Tests/Rewards/RewardsTest.h"
#include "Engine/Engine.h"
#include "Engine/Files/Preferences.h"
#include "Engine/Time/Clock.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/UISystem.h"

namespace Corvalenta::Application
{
namespace
{
constexpr const char* SendHome = "ChestUnlockSlotUI/_sendHomeButton";
constexpr const char* OpenNow = "ChestUnlockSlotUI/_openNowButton";
constexpr const char* GiveUp = "ChestSlotsFullConfirmationUI/_preliminaryDiscardButton";
constexpr const char* ReallyGiveUp = "ChestSlotsFullConfirmationUI/_finalDiscardButton";
constexpr const char* Purchase = "ChestSlotsFullConfirmationUI/_purchaseButton";

constexpr const char* EmptySlot = "{}";
constexpr const char* NoContent = ""; // for the `pools` of `SlotsTest`

// A slot with a chest, as it stands in the player's file. The chest takes so many `seconds` to open. Its timer runs
// until `end`, a time of today in UTC, or has not been started if that is empty. Tests begin at 10:00.
std::string Chest(std::string_view end = {}, std::string_view type = "default", int seconds = 3600)
{
    // Braces that belong to the JSON are doubled, because fmt reads single ones as fields. Without
    // an end, the field EndTimeUtc is left out altogether, which marks a timer that has not been
    // started. Each call makes a new id, so several chests in one record stay distinct.
    return fmt::format(R"({{ "Data": {{ "Guid": "{}", "Config": "{}", "DurationInSeconds": {}{} }} }})",
                       ChestId::New().ToString(), type, seconds,
                       end.empty() ? "" : fmt::format(R"(, "EndTimeUtc": "2025-03-12T{}Z")", end));
}

// An experienced player with a house. Unless the test says otherwise, he has 100 gems, and chests hold 75 coins.
// Opening one early costs 30 gems.
class SlotsTest : public RewardsTest
{
public:
    // Two opened chests take the player past those with contents of their own, so the generic
    // chest made from `pools` is the one that gets opened. The asset "Nothing" is a reward without
    // any content, for tests in which claiming fails. `moreAssets` holds JSON objects without
    // enclosing brackets; the comma before them is added only if there are some, to keep the list
    // well formed.
    explicit SlotsTest(const std::vector<std::string>& slots, int gems = 100,
                       std::string_view pools = R"({ "Rewards": ["Application/Rewards/Coins75"] })",
                       std::string_view moreAssets = "")
        : RewardsTest(fmt::format(R"("PremiumCurrency": {}, "StatsSaveState": {{ "ChestsOpenedCount": 2 }},
                                     "FirstTimeUserExperienceSaveState": {{ "HasBuiltEnoughGridSectionAtHomeToAccessTheHouse": true }},
                                     "ChestUnlocks": {{ "TutorialChestsGiven": 2, "ChestUnlockSlots": [{}] }})",
                                  gems, fmt::join(slots, ",")),
                      fmt::format(R"([{}, {{ "key": "Nothing", "RollableRewardConfig": {{}} }}{}{}])",
                                  GenericChestWith(pools), moreAssets.empty() ? "" : ",", moreAssets))
    {
    }

    // Gaining the chest makes it pending, and it stays so until it is sent home, opened or given
    // up. The task lasts as long as the player has not decided.
    Task<> Offer()
    {
        const RewardChest chest = Get<IChestController>().GainChest();
        return Slots().OpenUIForChoice(chest.Id, chest.ConfigType, "test", {});
    }

    // What the player would have if the application ended now.
    std::string SavedGoods() const
    {
        // All four numbers come from one copy of the record, so they belong to the same moment.
        const ApplicationSaveState saved = Saved();
        return fmt::format("{} pending, {} in slots, {} gems, {} coins", saved.RewardChests->size(),
                           ChestsInSlots(saved), saved.PremiumCurrency, saved.SoftCurrency);
    }

    // Gives the first report that contains the name anywhere in its line, or an empty string if
    // there is none, so that a failed comparison can print it.
    std::string Report(std::string_view name) const
    {
        const std::vector<std::string> reports = Reports();
        const auto found =
            std::ranges::find_if(reports, [name](const std::string& line) { return line.contains(name); });
        return found == reports.end() ? "" : *found;
    }
};

// Calls the button's own click, without a finger event and without letting time pass, so two calls
// press twice within the same frame. The element has to be there already.
void Click(const char* path)
{
    UISystem::Find(path)->Get<Button>()->Click();
}
}

TEST(ChestSlots, ThereAreThreeUnlessTheRecordHasMore)
{
    // A record with two slots is filled up to three, while one with four keeps them all.
    EXPECT_EQ(SlotsTest({EmptySlot, EmptySlot}).Slots().GetChestUnlockSlots().size(), 3u);
    EXPECT_EQ(SlotsTest({EmptySlot, EmptySlot, EmptySlot, EmptySlot}).Slots().GetChestUnlockSlots().size(), 4u);
}

TEST(ChestSlots, AChestThatIsSentHomeTakesTheFirstEmptySlotHoweverOftenThePlayerPresses)
{
    SlotsTest test{{Chest(), EmptySlot, EmptySlot}};
    Task<> offer = test.Offer();
    test.Advance(0.75);
    test.SavePicture("choice");
    EXPECT_EQ(test.TextOf("ChestUnlockSlotUI/_priceText"), "30");
    Click(SendHome);
    // This press and the later one on the other button come while the first is still being carried
    // out. If they counted too, there would be three chests in slots or only 70 gems.
    Click(SendHome);
    test.Advance(0.1);
    Click(OpenNow);
    test.Advance(0.3);
    test.SavePicture("choice-sent");
    test.Finish(std::move(offer));
    EXPECT_EQ(test.SavedGoods(), "0 pending, 2 in slots, 100 gems, 0 coins");
    EXPECT_EQ(test.FirstMissing({R"(chest_gained_close {"source":"test","pc":100,"currency_cost":30,"result":"send"})",
                                 R"(chest_slot_assign {"source":"test","pc":100,"currency_cost":30,"count":1})"}),
              "");

    // Slot 0 was taken from the start, so the chest went to slot 1. Its timer does not run yet, so
    // the whole hour is left at the full price.
    IChestUnlockSlotHandle& slot = test.Slot(1);
    EXPECT_EQ(slot.Duration().Get(), TimeSpan::FromHours(1));
    EXPECT_EQ(slot.PremiumCurrencyCost().Get(), 30);
    EXPECT_EQ(slot.HasBeenSeen(), false);
    test.Slots().MarkSlotAsSeen(slot);
    EXPECT_EQ(slot.HasBeenSeen(), true);
}

TEST(ChestSlots, AChestCanBeOpenedAtOnceForGems)
{
    SlotsTest test{{}};
    Task<> offer = test.Offer();
    test.Tap(OpenNow);
    test.Continue(test.Coins);
    test.Finish(std::move(offer));
    EXPECT_EQ(test.SavedGoods(), "0 pending, 0 in slots, 70 gems, 75 coins");
    // The offer closes with "pc":100 although the chest costs 30 gems, so this report gives the
    // balance from before the payment. The count of 3 is made up of the two chests opened earlier
    // and this one.
    EXPECT_EQ(test.FirstMissing({R"(chest_claim_button_press {"count":1})",
                                 R"(chest_gained_close {"source":"test","pc":100,"currency_cost":30,"result":"open"})",
                                 R"(open_chest {"count":3})"}),
              "");
}

TEST(ChestSlots, ABoughtChestIsNotOfferedAgainWhenItsContentCannotBeShown)
{
    // The replaced screen has null in place of its text and its button, so the content cannot be
    // shown. By then the 30 gems are spent and the 75 coins are given. The offer therefore has to
    // end, or the player could pay for the same chest twice.
    SlotsTest test{{},
                   100,
                   R"({ "Rewards": ["Application/Rewards/Coins75"] })",
                   R"({ "key": "Application/SoftCurrencyRewardUI", "template": { "base": "Screen",
                        "SoftCurrencyRewardUIRoot": { "amountText": null, "continueButton": null } } })"};
    test.ExpectError("showing what a chest held");
    Task<> offer = test.Offer();
    test.Tap(OpenNow);
    test.Finish(std::move(offer));
    EXPECT_EQ(test.SavedGoods(), "0 pending, 0 in slots, 70 gems, 75 coins");
}

TEST(ChestSlots, AChestWithoutContentCostsNothingAndStaysOnOffer)
{
    SlotsTest test{{}, 100, NoContent};
    Task<> offer = test.Offer();
    test.Tap(OpenNow);
    test.Advance(1);
    EXPECT_EQ(test.SavedGoods(), "1 pending, 0 in slots, 100 gems, 0 coins");
    // The failed opening leaves the window in use, and the task ends only with this answer.
    test.Tap(SendHome);
    test.Finish(std::move(offer));
}

TEST(ChestSlots, WithoutRoomAChestIsGivenUpOnlyAfterASecondQuestion)
{
    SlotsTest test{{Chest(), Chest(), Chest()}};
    Task<> offer = test.Offer();
    test.Tap(SendHome);
    test.Advance(1);
    test.SavePicture("full");
    EXPECT_FALSE(test.IsShown(ReallyGiveUp));
    test.Tap(GiveUp);
    test.Advance(0.5);
    test.SavePicture("full-confirm");
    // The first button to give up merely leads to the second question, so the chest is still
    // pending here.
    EXPECT_EQ(test.SavedGoods(), "1 pending, 3 in slots, 100 gems, 0 coins");
    test.Tap(ReallyGiveUp);
    test.Advance(0.6);
    test.SavePicture("choice-destroyed");
    test.Finish(std::move(offer));
    EXPECT_EQ(test.SavedGoods(), "0 pending, 3 in slots, 100 gems, 0 coins");
    EXPECT_EQ(test.FirstMissing(
                  {R"(chest_slots_full_open {"source":"test","pc":100,"currency_cost":30})",
                   R"(chest_slots_full_close {"source":"test","pc":100,"currency_cost":30,"result":"discard"})",
                   R"(chest_slots_discard_open {"source":"test","pc":100,"currency_cost":30})",
                   R"(chest_slots_discard_close {"source":"test","pc":100,"currency_cost":30,"result":"yes"})"}),
              "");
}

TEST(ChestSlots, NoRowOfTapsAtOnePlaceGivesUpAChest)
{
    for (const double pause : {0.1, 0.6, 1.0}) // seconds between two taps
    {
        SlotsTest test{{Chest(), Chest(), Chest()}};
        // Nobody answers this offer to its end, so its task is let go instead of being finished.
        test.Offer().Forget();
        test.Await([&] { return Spot(SendHome).Look().Obstacle.empty(); }, "the chest can be sent home");
        // Hasty taps may lead from the offer through the first question, but have to stop at the
        // second: its button is shown, and the chest is still pending. The pauses vary because
        // windows may still be opening or closing when the next tap arrives.
        test.TapHastily(std::vector<Spot>(12, SendHome), pause);
        EXPECT_TRUE(test.IsShown(ReallyGiveUp)) << pause;
        EXPECT_EQ(test.SavedGoods(), "1 pending, 3 in slots, 100 gems, 0 coins") << pause;
    }
}

TEST(ChestSlots, WithoutRoomAChestCanBeBoughtAtEitherQuestion)
{
    for (const bool isFirstWindow : {true, false})
    {
        SlotsTest test{{Chest(), Chest(), Chest()}};
        Task<> offer = test.Offer();
        test.Tap(SendHome);
        if (!isFirstWindow)
        {
            test.Tap(GiveUp);
        }
        test.Tap(Purchase);
        test.Continue(test.Coins);
        test.Finish(std::move(offer));
        EXPECT_EQ(test.SavedGoods(), "0 pending, 3 in slots, 70 gems, 75 coins");
        // Here "pc" is 70, so the window reports its closing after the payment. At the second
        // question the player is asked whether to give up, so buying the chest there counts as
        // "no".
        EXPECT_TRUE(test.HasReported(
            isFirstWindow ? R"(chest_slots_full_close {"source":"test","pc":70,"currency_cost":30,"result":"open"})"
                          : R"(chest_slots_discard_close {"source":"test","pc":70,"currency_cost":30,"result":"no"})"));
    }
}

TEST(ChestSlots, ThePriceIsFlatUntilTheChestIsFree)
{
    // Chests are free in their last five minutes.
    const struct
    {
        const char* Name;
        std::string Slot;
        int Price;
        const char* ReportedType;
    } cases[] = {
        {"timer not started", Chest(), 30, "instant"},
        {"timer running", Chest("10:16:40"), 30, "skip"},
        {"four minutes left", Chest("10:04:00"), 0, "free"},
        {"timer over", Chest("08:00:00"), 0, "free"},
        {"takes only a minute", Chest({}, "tutorial", 60), 0, "tutorial"},
        {"a tutorial chest that takes longer", Chest({}, "tutorial", 900), 30, "tutorial"},
    };
    for (const auto& c : cases)
    {
        SCOPED_TRACE(c.Name);
        // The chest under test is in the second slot, so that the first one shows whether an
        // opening touches its neighbour: one chest must remain in the slots.
        SlotsTest test{{Chest(), c.Slot}};
        IChestUnlockSlotHandle& slot = test.Slot(1);
        EXPECT_EQ(slot.PremiumCurrencyCost().Get(), c.Price);
        Task<bool> opening = test.Slots().TryOpeningChest(slot, {});
        // The first opening is still running, so the second call has to refuse and may not take
        // the price again or disturb the first.
        EXPECT_FALSE(test.Finish(test.Slots().TryOpeningChest(slot, {}))) << "it is being opened already";
        test.Continue(test.Coins);
        EXPECT_TRUE(test.Finish(std::move(opening)));

        EXPECT_FALSE(slot.HasChest().Get());
        EXPECT_EQ(test.SavedGoods(), fmt::format("0 pending, 1 in slots, {} gems, 75 coins", 100 - c.Price));
        const std::string report = test.Report("chest_slot_open");
        EXPECT_TRUE(report.contains(fmt::format(R"({{"type":"{}",)", c.ReportedType))) << report;
        EXPECT_TRUE(report.contains(fmt::format(R"("pc":{},"currency_cost":{},"count":1}})", 100 - c.Price, c.Price)))
            << report;
    }
}

TEST(ChestSlots, PricesFollowTheClockAlsoWhileTheGamesTimeStandsStill)
{
    // At 10:00, 5 minutes and 8 seconds are left, so the chest still has its price. Nine seconds
    // later it is 4:59, below the limit of five minutes. This has to happen at a time scale of 0
    // as well, because the timers follow UTC and not the game's time.
    SlotsTest test{{Chest("10:05:08"), Chest({}, "golden")}};
    test.GetEngine().GetClock().SetTimeScale(0);
    EXPECT_EQ(test.Slot(0).PremiumCurrencyCost().Get(), 30);
    test.Advance(9);
    EXPECT_EQ(test.Slot(0).PremiumCurrencyCost().Get(), 0) << "less than five minutes are left";
    EXPECT_EQ(test.Slot(1).PremiumCurrencyCost().Get(), ChestUnlockSlotsConfig::NoPrice)
        << "there is no such type of chest";
}

TEST(ChestSlots, AClockThatIsSetBackMakesNoChestWaitForLongerThanItTakes)
{
    // Both chests take an hour. The first one's timer was started when the clock was hours ahead.
    SlotsTest test{{Chest("18:00:00"), Chest("10:59:00")}};
    test.Advance(2);
    // The end at 18:00 is eight hours away, but the chest takes only one, so its end is cut to
    // about an hour from now, near 11:00. The end at 10:59 lies within the hour and stays as it
    // is.
    EXPECT_LT(test.Slot(0).EndTime()->value(), DateTime(2025, 3, 12, 11, 1));
    EXPECT_EQ(test.Slot(1).EndTime()->value(), DateTime(2025, 3, 12, 10, 59));
}

TEST(ChestSlots, AnOpeningThatGivesNothingChangesNothing)
{
    // The three ways to fail: nothing to draw at the full price, nothing to draw from a chest
    // whose timer was over at 09:00, and a reward that is drawn but gives nothing. In each, the
    // chest has to stay in its slot and the gems with the player.
    const struct
    {
        const char* Name;
        std::string Slot;
        const char* Pools;
    } cases[] = {
        {"paid, empty", Chest(), NoContent},
        {"free, empty", Chest("09:00:00"), NoContent},
        {"a reward that cannot be claimed", Chest(), R"({ "Rewards": ["Nothing"] })"},
    };
    for (const auto& c : cases)
    {
        SCOPED_TRACE(c.Name);
        SlotsTest test{{c.Slot}, 100, c.Pools};
        EXPECT_FALSE(test.Finish(test.Slots().TryOpeningChest(test.Slot(0), {})));
        test.Advance(0.1);
        EXPECT_EQ(test.SavedGoods(), "0 pending, 1 in slots, 100 gems, 0 coins");
        EXPECT_TRUE(test.Slot(0).HasChest().Get());
        EXPECT_EQ(test.CountLogged("No reward available"), 1);
        // The sum is 0 only if neither event was logged, so a failed opening leaves no trace in
        // the statistics.
        EXPECT_EQ(test.CountLogged("chest_slot_open") + test.CountLogged("open_chest"), 0);
    }
}

TEST(ChestSlots, TooFewGemsLeaveTheChestInItsSlot)
{
    // One gem below the price of 30, the closest case that has to be refused.
    constexpr int oneTooFew = 29;
    SlotsTest test{{Chest()}, oneTooFew};
    CancellationSource game;
    test.Slots().TryOpeningChest(test.Slot(0), game.Token()).Forget();
    test.Advance(1);
    EXPECT_TRUE(test.IsShown("GemUpsellPopupUI/Content"));
    // The opening is still waiting behind the popup that offers gems. Cancelling it has to end
    // that wait without taking the chest or any of the 29 gems.
    game.Cancel();
    test.Advance(0.1);
    EXPECT_EQ(test.SavedGoods(), "0 pending, 1 in slots, 29 gems, 0 coins");
}

TEST(ChestSlots, WheneverAnOpeningEndsThereIsEitherTheChestWithTheGemsOrTheContent)
{
    const std::string before = "0 pending, 1 in slots, 100 gems, 0 coins";
    const std::string after = "0 pending, 0 in slots, 70 gems, 75 coins";
    SlotsTest test{{Chest()}};
    // Runs on each frame, so even a state that lasts for a single frame is caught, such as gems
    // that are gone while the chest is still there.
    test.OnFrame = [&] { EXPECT_TRUE(test.SavedGoods() == before || test.SavedGoods() == after) << test.SavedGoods(); };

    // The player leaves the game during the opening, each time one frame later, until he has got the content.
    int frames = 0;
    // Turns go on while the chest is still unopened. The limit of 20 ends the loop if no opening
    // ever succeeds, and the last comparison then fails.
    for (; test.SavedGoods() == before && frames < 20; ++frames)
    {
        CancellationSource game;
        test.Slots().TryOpeningChest(test.Slot(0), game.Token()).Forget();
        int passed = 0;
        // The condition counts its own calls: with `frames` at 0 it holds at the first call, with
        // 3 at the fourth. So each turn cancels one call later than the turn before.
        test.AdvanceUntil([&] { return passed++ >= frames; });
        game.Cancel();
        test.Advance(0.1);
        EXPECT_EQ(test.Slot(0).HasChest().Get(), test.SavedGoods() == before);
        // An opening that was cut off may not leave the screen blocked, or the player could do
        // nothing afterwards.
        EXPECT_FALSE(test.IsBlocked());
    }
    EXPECT_GT(frames, 1) << "at least the first opening must be interrupted in time";
    EXPECT_EQ(test.SavedGoods(), after);
}

TEST(ChestSlots, AnAdvertisementTakesHalfAnHourOffATimerThatRuns)
{
    SlotsTest test{{Chest()}};
    IChestUnlockSlotHandle& slot = test.Slot(0);
    const auto watch = [&]
    { return test.Finish(test.Slots().TryReducingHandleDurationWithRewardedAd(slot, "timer", {})); };
    EXPECT_FALSE(watch()) << "the timer has not been started";

    // Taken before the timer starts and compared exactly below, so the hour has to be counted from
    // the moment of the call.
    const DateTime start = test.GetEngine().GetClock().UtcNow();
    test.Finish(test.Slots().TrySchedulingChest(slot, {}));
    EXPECT_TRUE(test.HasReported(R"(chest_slot_start {"pc":100,"currency_cost":30,"count":1})"));
    // The timer ends an hour after the start. The first advertisement brings the end to 30 minutes
    // after the start, the second to the start itself, and then nothing is left for a third.
    EXPECT_TRUE(watch());
    EXPECT_EQ(slot.EndTime().Get(), start + TimeSpan::FromMinutes(30)) << "instead of an hour";
    EXPECT_TRUE(watch());
    EXPECT_EQ(test.State().ChestUnlocks->ChestUnlockSlots->at(0).Data->EndTimeUtc, start);
    EXPECT_FALSE(watch()) << "the chest is free";

    EXPECT_EQ(test.CountLogged(R"(chest_timer_reduced_by_ad {"count":1800,)"), 2);
    // After the first advertisement half an hour remains, so the chest is not free yet; after the
    // second it is, so this result is reported just once.
    EXPECT_EQ(test.CountLogged(R"("result":"not-free")"), 1);
    EXPECT_EQ(test.CountLogged("Handle was openable"), 2) << "once for each refusal";
}

TEST(ChestSlots, RunningTimersOfOrdinaryChestsAnnounceTheirEnd)
{
    // Only the third chest is announced: the first has no running timer, and the second is a
    // tutorial chest although its timer runs.
    SlotsTest test{{Chest(), Chest("10:30:00", "tutorial"), Chest("11:00:00")}};
    const std::vector<Notification> notifications = test.Get<ChestUnlockSlotsController>().CollectNotifications();
    ASSERT_EQ(notifications.size(), 1u);
    EXPECT_EQ(notifications[0].ScheduleDateTime, DateTime(2025, 3, 12, 11));
}

TEST(ChestSlots, AChestThatWasOpenedEarlyIsNotAnnouncedAsReady)
{
    SlotsTest test{{Chest("10:10:00")}};
    // Set so that a lacking permission cannot be the reason why no notification appears.
    test.GetEngine().GetPreferences().SetInt("LocalNotifications.Permission", 1);
    test.Slots().TryOpeningChest(test.Slot(0), {}).Forget();
    test.AwaitShown("SoftCurrencyRewardUI/_continueButton");

    // The timer would end while the player still looks at the content.
    test.GetEngine().GetClock().SetUtcNow(DateTime(2025, 3, 12, 10, 10, 1));
    test.Advance(1);
    EXPECT_FALSE(test.IsShown("LocalNotification/_titleText"));
}

TEST(ChestSlots, PendingChestsAreOfferedBeforeTheFirstGameAndUnreadableIdsAreRenewed)
{
    RewardsTest test{
        R"("ChestUnlocks": { "ChestUnlockSlots": [{ "Data": { "Guid": "torn", "Config": "default" } }] })"};
    // Resizing appends two default records, which gives the player two pending chests that have
    // never received an id.
    struct AddPendingChestsWithoutIds
    {
        void Execute(ApplicationSaveState& state) const { state.RewardChests.Edit().resize(2); }
    };
    test.Modify(AddPendingChestsWithoutIds{});
    // The slot was saved with the id "torn", which cannot be read. That its chest can be opened
    // shows that it has been given a usable one.
    Task<bool> opening = test.Slots().TryOpeningChest(test.Slot(0), {});
    // The first chest that a player opens nearly always holds coins and a campfire.
    test.Continue(test.Coins);
    test.Continue(test.Thing);
    EXPECT_TRUE(test.Finish(std::move(opening)));

    int sent = 0;
    // The offers come up while the restart below is still running, and the test gets no turn until
    // it returns. So the answer has to be given from this hook, which must be set beforehand. Each
    // press puts one more chest into the slots, and `sent` keeps the latest number.
    test.OnFrame = [&]
    {
        if (test.IsShown(SendHome))
        {
            EXPECT_FALSE(test.IsShown(OpenNow)) << "only for players who have a house";
            EXPECT_TRUE(test.IsShown("PregameUI/Content"));
            Click(SendHome);
            sent = ChestsInSlots(test.State());
        }
    };
    test.RestartApplication();
    EXPECT_EQ(sent, 2);
    EXPECT_EQ(test.CountLogged(R"(chest_gained_open {"source":"startup")"), 2);
    EXPECT_TRUE(test.Saved().RewardChests->empty());
    EXPECT_FALSE(test.IsShown("PregameUI/Content"));
}

TEST(ChestSlots, AGameThatIsChosenWhileAPendingChestIsOfferedIsTheOneThatBegins)
{
    ShellTest test{{.Games = {"ExampleGame", "Home"}}};
    test.Modify(SaveRewardChestCommand{{ChestId::New(), ChestConfigTypes::Default}});
    test.Advance(0.1);
    test.Restart();
    test.AwaitShown(SendHome, 20);
    test.Advance(1);
    // Leaves the offer of the startup unanswered and chooses another game meanwhile. Once the
    // chest is sent home, "Home" has to begin, and not the game that the startup had in mind.
    test.Back();
    test.Tap("_dailyMixContainer/home");
    test.Tap("SingleGameUI/_playButton");
    test.Advance(1);
    test.Tap(SendHome);
    test.Advance(5);
    EXPECT_EQ(test.State().GetCurrentGame(), GameId("Home"));
    EXPECT_EQ(ChestsInSlots(test.State()), 1);
}

TEST(ChestSlots, WithoutAConfigurationThereAreNoneAndChestsStayPending)
{
    RewardsTest test{{}, R"({ "key": "Application/ChestUnlockSlotsConfig" })"};
    const RewardChest chest = test.Get<IChestController>().GainChest();
    // No button is pressed here: without slots the offer has to end by itself, or a game that
    // waits for it would never go on.
    test.Finish(test.Slots().OpenUIForChoice(chest.Id, chest.ConfigType, "test", {}), 0.1);
    EXPECT_TRUE(test.Slots().GetChestUnlockSlots().empty());
    EXPECT_EQ(test.State().RewardChests->size(), 1u);
}

TEST(ChestSlots, TheBackKeyAsksAboutGivingUpButNeverDoesIt)
{
    // Stands in for the owner of the window: any attempt to give up the chest fails the test, and
    // each purchase is refused, so the window has no reason to close. It is declared before the
    // screens and therefore outlives the window that calls it.
    struct Choices final : ChestSlotsFullConfirmationUIHandle::IWindowHandler
    {
        Task<bool> OnPurchase(bool firstWindow, CancellationToken ct) override { co_return false; }
        void OnDiscard() override { ADD_FAILURE(); }
        void OnConfirmationWindowOpen() override { ++Questions; }
        int Questions = 0;
    } choices;
    ScreenTest screens;
    const auto handle = screens.Show<ChestSlotsFullConfirmationUIHandle>(/*purchaseCost=*/30, choices);
    screens.PressBack();
    screens.PressBack();
    screens.Tap(Purchase);
    // Two back presses and a refused purchase later, the window is still open at its final
    // question, and the chest has not been given up.
    EXPECT_EQ(choices.Questions, 2);
    EXPECT_TRUE(screens.IsShown(ReallyGiveUp));
    EXPECT_EQ(handle->State(), UIState::Idle);
}
}
