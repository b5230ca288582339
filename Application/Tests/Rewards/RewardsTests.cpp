/*
 * Follows rewards from their configuration to the player: a handler is found and loaded, it
 * claims, and then its screens are shown. Some tests leave all of this to ClaimReward, while
 * others load the handler themselves to change it or to claim without screens. What is claimed is
 * saved before the first screen closes, so state is often read while the Task is still running.
 * Medals adds a kind whose handler only writes down its calls, which makes the order of the steps
 * visible.
 */
#include "Application/Scripts/AppRatingFlow/AppRatingFlowController.h"
#include "Application/Scripts/AppRatingFlow/AppRatingFlowSaveState.h"
#include "Application/Scripts/Avatars/AvatarsSaveState.h"
#include "Application/Scripts/BoostTokens/BoostTokensRewardConfig.h"
#include "Application/Scripts/ChestRewards/RewardsUI.h"
#include "Application/Scripts/GameUnlocking/GameUnlockRewardConfig.h"
#include "Application/Scripts/ItemInventory/IItemInventoryController.h"
#include "Application/Scripts/Pets/PetsSaveState.h"
#include "Application/Scripts/PremiumCurrency/PremiumCurrencyRewardConfig.h"
#include "Application/Scripts/Rewards/IRewardHandlerWithPremiumEffect.h"
#include "Application/Scripts/Rewards/ItemReward.h"
#include "Application/Scripts/Rewards/MergedRewardCollection.h"
#include "Application/Scripts/Rewards/RewardConfigExtensions.h"
#include "Application/Scripts/Rewards/SoftCurrencyReward.h"
#include "Application/Scripts/Rewards/SoftCurrencyRewardUI.h"
#include "Application/Scripts/SoftCurrency/ISoftCurrencyController.h"
#include "Application/Testing/ScreenTest.h"
#include "Application/Tests/Rewards/RewardsTest.h"

#include <algorithm>
#include <climits>

namespace Corvalenta::Application
{
namespace
{
using Lines = std::vector<std::string>;

// Runs together with a claim. The running session is counted already, so the count is 2 after this command.
struct CountSession
{
    void Execute(ApplicationSaveState& state) const { ++state.SessionCount; }
};

// Has no content, because Medals recognises it by its type alone.
struct Medal : IRewardConfig
{
};

// A feature with a kind of its own.
struct Medals final : IRewardsController::IHandlerProvider
{
    struct Handler final : RewardHandler
    {
        explicit Handler(Lines& calls) : Calls(calls) {}
        void ClaimReward(const std::string& source) override { Calls.push_back("claim " + source); }
        Task<> ShowReward(CancellationToken ct) override
        {
            Calls.push_back("show");
            return {};
        }
        // Refers to a list outside the handler, so the calls can still be read when the handler
        // has gone. The list has to live longer than the handler.
        Lines& Calls;
    };

    // Gives an empty result for a configuration of any other type, which means that this provider
    // has no handler for it.
    Owned<RewardHandler> GetHandler(const IRewardConfig& config) override
    {
        return dynamic_cast<const Medal*>(&config) ? MakeOwned<Handler>(Calls) : Owned<Handler>{};
    }

    Lines Calls;
};
}

TEST(Rewards, AKindIsPaidForAsLongAsItsProviderIsRegistered)
{
    RewardsTest test;
    Medals medals;
    const Medal medal;
    Utils::Scope registration = test.Rewards().RegisterRewardHandlerProvider(medals);
    test.Finish(test.Rewards().ClaimReward(medal, "race", {CountSession{}}, {}));
    // The claim comes before the screen, and the source is passed on to the handler unchanged.
    EXPECT_EQ(medals.Calls, (Lines{"claim race", "show"}));
    EXPECT_EQ(test.State().SessionCount, 2);

    // From here on nobody has a handler for a Medal, so the second claim is logged and its command
    // is dropped.
    registration.End();
    test.Finish(test.Rewards().ClaimReward(medal, "race", {CountSession{}}, {}));
    EXPECT_EQ(test.CountLogged("No reward handler was found for"), 1);
    EXPECT_EQ(test.State().SessionCount, 2) << "no reward, no command";
}

TEST(Rewards, AHandlerThatWasNeverLoadedGivesNothingButTheCommandsRun)
{
    RewardsTest test;
    Lines calls;
    // The handler is passed in directly, without LoadRewardHandler, and is still in its first
    // state. Neither the claim nor the screen reaches it, but the command runs and raises the
    // count from 1 to 2.
    test.Finish(test.Rewards().ClaimReward(MakeOwned<Medals::Handler>(calls), "race", {CountSession{}}, {}));
    EXPECT_EQ(calls, Lines{});
    EXPECT_EQ(test.CountLogged("Attempt to call Claim on reward handler in invalid state: Initialized"), 1);
    EXPECT_EQ(test.State().SessionCount, 2);
}

TEST(Rewards, CoinsAreSavedAtOnceAndCountedWhenTheirScreenHasClosed)
{
    RewardsTest test;
    const auto& counter = test.Get<ISoftCurrencyController>().CurrentAmount();
    Task<> claim = test.Rewards().ClaimReward(test.Reward("Coins150"), "test", {}, {});
    EXPECT_TRUE(test.IsBlocked());
    test.Advance(0.8);
    test.SavePicture("coins");
    EXPECT_EQ(test.TextOf("SoftCurrencyRewardUI/_amountText"), "150");
    // While the screen is open, the save already holds the 150 coins and the visible counter is
    // still at 0. The counter follows when the screen has closed.
    EXPECT_EQ(test.Saved().SoftCurrency, 150);
    EXPECT_EQ(counter.Get(), 0);

    test.Continue(test.Coins);
    test.Finish(std::move(claim));
    EXPECT_EQ(counter.Get(), 150);
    EXPECT_FALSE(test.IsBlocked());
}

TEST(Rewards, AClaimThatIsCancelledOnItsScreenKeepsWhatItGave)
{
    RewardsTest test;
    CancellationSource game;
    // Two parts of 50 each: the 100 coins found after the cancellation show that the whole bundle
    // was given, not just the part on the screen.
    const MergedRewardCollection bundle{{&test.Reward("Coins50"), &test.Reward("Coins50")}};
    Task<> claim = test.Rewards().ClaimReward(bundle, "test", {CountSession{}}, game.Token());
    test.Advance(1);
    game.Cancel();
    EXPECT_THROW(test.Finish(std::move(claim)), Cancelled);
    EXPECT_EQ(test.State().SoftCurrency, 100);
    EXPECT_EQ(test.State().SessionCount, 2);
    // A cancelled claim must also take its block away, or the player could not touch anything
    // afterwards.
    EXPECT_FALSE(test.IsBlocked());
}

TEST(Rewards, ABundleGivesEverythingFirstAndThenShowsItInOrder)
{
    const struct
    {
        const char* Reward;
        const char* Kind;
    } parts[] = {{"Items/fountain", "Item"},
                 {"Pets/fox", "Pet"},
                 {"Avatars/knight", "Avatar"},
                 {"Hats/cowboy_hat", "Accessory"}};
    RewardsTest test;
    // No provider is registered for it, and it stands first in the bundle. The other parts must be
    // given and shown all the same.
    const Medal unknown;
    std::vector<const IRewardConfig*> rewards{&unknown};
    for (const auto& part : parts)
    {
        rewards.push_back(&test.Reward(part.Reward));
    }
    const MergedRewardCollection bundle{rewards};
    Task<> claim = test.Rewards().ClaimReward(bundle, "test", {}, {});
    test.AwaitShown("ChestRewardsUI/_continueButton");
    EXPECT_EQ(test.FirstMissing({R"(reward_claimed {"type":"item","id":"fountain"})",
                                 R"(reward_claimed {"type":"pet","id":"fox"})",
                                 R"(reward_claimed {"type":"avatar","id":"knight"})",
                                 R"(reward_claimed {"type":"hat","id":"cowboy_hat"})"}),
              "");
    // All things are entered as new while the first screen is still waiting for the player.
    EXPECT_EQ(*test.State().NewInventoryItems, Lines{"fountain"});
    EXPECT_EQ(*test.State().PetsSaveState->NewPets, Lines{"fox"});
    EXPECT_EQ(*test.State().AvatarsSaveState->NewItems, Lines{"knight"});

    // A screen has to be continued before the next one comes, and the kinds must follow in the
    // order of the list.
    for (const auto& part : parts)
    {
        test.Advance(0.8);
        test.SavePicture(std::string("thing-") + part.Kind);
        EXPECT_EQ(test.TextOf("ChestRewardsUI/_itemTypeText"), part.Kind);
        EXPECT_NE(test.TextOf("ChestRewardsUI/_itemNameText"), "");
        test.Continue(test.Thing);
    }
    test.Finish(std::move(claim));
}

TEST(Rewards, ChestsOfABundleGiveNeitherTheSameThingTwiceNorWhatTheBundleGivesBesides)
{
    // Such a weight keeps the gems back until the other pool has nothing left to give.
    RewardsTest test{{}, GenericChestWith(R"(
        { "Weight": 1000000, "Rewards": ["Application/Rewards/Hats/cap", "Application/Rewards/Hats/crown", "Application/Rewards/Items/chair"] },
        { "Rewards": ["Application/Rewards/Gems5"] })")};
    const IRewardConfig& chest = test.Reward("Chest");
    // Chests2 counts as two, which makes four chests. The bundle gives the cap itself, so only the
    // crown and the chair are left in the heavy pool. Two chests take those, and the other two
    // give 5 gems each.
    const MergedRewardCollection bundle{{&chest, &test.Reward("Chests2"), &test.Reward("Hats/cap"), &chest}};
    const Owned<RewardHandler> handler = test.Finish(test.Rewards().LoadRewardHandler(bundle, {}));
    // Claiming on the handler itself gives the rewards without their screens, so there is nothing
    // to continue.
    handler->Claim("test");
    for (const char* const id : {R"("hat","id":"cap")", R"("hat","id":"crown")", R"("item","id":"chair")"})
    {
        EXPECT_EQ(test.CountLogged(fmt::format(R"(reward_claimed {{"type":{}}})", id).c_str()), 1) << id;
    }
    EXPECT_EQ(test.State().PremiumCurrency, 5 + 5) << "two of the four chests found only gems left";
}

TEST(Rewards, AnItemCanBeShownInThePremiumWay)
{
    RewardsTest test;
    Owned<RewardHandler> handler = test.Finish(test.Rewards().LoadRewardHandler(test.Reward("Items/snowman"), {}));
    // Has to happen between loading and claiming. The cast to a reference throws if the handler
    // does not offer this interface.
    dynamic_cast<IRewardHandlerWithPremiumEffect&>(*handler).SetPremiumEffect(true);
    Task<> claim = test.Rewards().ClaimReward(std::move(handler), "test", {}, {});
    test.Advance(1.5);
    test.SavePicture("thing-premium");
    // The effect leads to another screen than the usual ChestRewardsUI.
    test.Continue("ChestRewardsPremiumUI");
    test.Finish(std::move(claim));
}

TEST(Rewards, AnItemWithoutItsConfigurationGivesAndShowsNothing)
{
    RewardsTest test;
    const ItemRewardConfig nothing;
    // No screen is there to be closed, so the claim has to end within the short limit of 0.1.
    test.Finish(test.Rewards().ClaimReward(nothing, "test", {}, {}), 0.1);
    EXPECT_EQ(test.CountLogged("Unable to claim reward: No loaded item config."), 1);
    EXPECT_EQ(test.CountLogged("reward_claimed"), 0);
}

TEST(Rewards, AChestOpensOnTheScreenBeforeItsContentIsShown)
{
    RewardsTest test{{}, GenericChestWith(R"({ "Rewards": ["Application/Rewards/Coins75"] })")};
    Task<> claim = test.Rewards().ClaimReward(test.Reward("Chest"), "test", {}, {});
    test.Advance(2);
    EXPECT_TRUE(test.IsShown("ChestPurchaseUI/Content"));
    EXPECT_FALSE(test.IsShown("SoftCurrencyRewardUI/Content"));
    // The coins are already given while the chest is still on the screen and their own screen has
    // not come.
    EXPECT_EQ(test.State().SoftCurrency, 75);
    // Nothing is tapped on the screen of the chest, which makes way for the coins by itself.
    test.Continue(test.Coins);
    test.Finish(std::move(claim));
    EXPECT_EQ(test.CountLogged("open_chest"), 0) << "only chests that games give are counted";
}

TEST(Rewards, ARandomPickLeavesOutAvatarsAndThingsToWearThatThePlayerHas)
{
    // The player has the cap, the tutu and the chef, so only the panda and the crown can be picked
    // out of five.
    RewardsTest test{
        R"("AvatarsSaveState": { "UnlockedAvatars": ["default", "chef"], "UnlockedAvatarExtensions": {
                            "Hats": { "UnlockedExtensions": ["cap"] }, "Outfits": { "UnlockedExtensions": ["tutu"] } } })",
        R"({ "key": "Pick", "RollableRewardConfig": { "rewards": ["Application/Rewards/Hats/cap", "Application/Rewards/Outfits/tutu",
                            "Application/Rewards/Avatars/chef", "Application/Rewards/Avatars/panda", "Application/Rewards/Hats/crown"] } })"};
    // Each roll loads a new handler, so its pick takes into account what the roll before has
    // given.
    const auto roll = [&test]
    {
        const Owned<RewardHandler> handler = test.Finish(test.Rewards().LoadRewardHandler(test.Load("Pick"), {}));
        handler->Claim("test");
        return handler->CanRewardBeClaimed();
    };
    EXPECT_TRUE(roll());
    EXPECT_TRUE(roll());
    // The claim of this third handler gives nothing and logs that no reward is available.
    EXPECT_FALSE(roll()) << "nothing is left";
    EXPECT_TRUE(test.HasReported(R"(reward_claimed {"type":"avatar","id":"panda"})"));
    EXPECT_TRUE(test.HasReported(R"(reward_claimed {"type":"hat","id":"crown"})"));
    EXPECT_EQ(test.CountLogged("No reward available from rollable reward"), 1);
}

TEST(Rewards, AmountsOfAKindMergeIntoThePlaceOfTheFirst)
{
    const AmountRewardConfig<IPremiumCurrencyRewardConfig> ten{10, "ten"}, five{5, "five"};
    // The sum of these two would not fit into an int, so the merged amount stays at INT_MAX.
    const AmountRewardConfig<IBoostTokensRewardConfig> many{INT_MAX}, two{2};
    const SoftCurrencyRewardConfig coins{7};
    const GameUnlockRewardConfig game;
    // Seven rewards become five: 10 and 5 gems make 15 in the first place, both token amounts join
    // in the third, and the coins keep their two places.
    const MergedRewardCollection merged{{&ten, &coins, &five, &many, &two, &game, &coins}};

    Lines labels;
    std::ranges::transform(merged.RewardConfigs(), std::back_inserter(labels), ToInspectorString);
    EXPECT_EQ(labels, (Lines{"15 PC", "?", "2147483647 BT", "Next Game", "?"}))
        << "each ? stands for coins, which do not merge";
    // The merged reward also keeps the name of its first part.
    EXPECT_EQ(dynamic_cast<const IPremiumCurrencyRewardConfig&>(*merged.RewardConfigs().front()).Name(), "ten");
}

TEST(Rewards, TheBackKeyContinues)
{
    ScreenTest screens;
    const auto coins = screens.Show<SoftCurrencyRewardUIHandle>(0);
    // Opened last, so it lies on top and the first press closes it alone. The coins below are
    // still there to be read and take the second press.
    const auto thing =
        screens.Show<RewardsUIHandle>(Template<Node>{}, "", "", /*isPremium=*/false, RewardTypes::Outfit);
    screens.PressBack();
    EXPECT_EQ(thing->State(), UIState::Done);
    EXPECT_EQ(screens.TextOf("SoftCurrencyRewardUI/_amountText"), "0");
    screens.PressBack();
    EXPECT_EQ(coins->State(), UIState::Done);
}

TEST(Rewards, AGoodRatingIsThankedForWithGems)
{
    // The status is saved as a number, so the enum value is cast before it goes into the text.
    // With a rating already given, the flow goes straight to the claim of the reward.
    RewardsTest test{R"("AppRatingFlowSaveState": { "RatingFlowStatus": )" +
                     std::to_string(static_cast<int>(AppRatingFlowStatus::GivenRating)) + R"(, "StarsGiven": 5 })"};
    Task<> popup = test.Get<AppRatingFlowController>().ShowAppRatingFlow({});
    test.Tap("AppRatingFlow/_claimButton");
    test.Continue(test.Gems);
    test.Finish(std::move(popup));
    EXPECT_EQ(test.Saved().PremiumCurrency, 5) << "the `ThankYouReward` of the configuration";
    // The new status is saved along with the gems, so the record shows that this rating has had
    // its reward.
    EXPECT_EQ(test.Saved().AppRatingFlowSaveState->RatingFlowStatus, AppRatingFlowStatus::Rewarded);
}
}
