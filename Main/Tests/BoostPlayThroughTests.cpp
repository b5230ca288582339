/*
 * Plays a whole boost pass in a real game under the shell, from the first free tokens to the start
 * of the second pass. Booster acts by touch, and reads tokens, points and rewards from the
 * application only to wait and to compare. The test is one long story: its expectations add up
 * what earlier steps spent and earned, so a step that is added, dropped or moved changes the
 * numbers after it.
 */
#include "Application/Scripts/BoostPass/BoostPassProgress.h"
#include "Application/Scripts/BoostPass/BoostPassSaveState.h"
#include "Application/Scripts/BoostTokens/IBoostTokensController.h"
#include "Application/Testing/ShellTest.h"
#include "Engine/UI/UIElement.h"
#include "Engine/UI/UISystem.h"
#include "Games/RaraDuvavad/Testing/CampPlay.h"

namespace Corvalenta::Main
{
using namespace Application;

namespace
{
constexpr const char* Close = "BoostPassUIRoot/_closeButton";
constexpr const char* Track = "BoostPassUIRoot/_scrollRect";
constexpr const char* SpeedBooster = "OverlayUI/_speedBooster";

// A player in Timber Camp's second level, where boosters begin, who does everything by touch.
class Booster : public ShellTest
{
public:
    // One completed level puts him in the second, and the magnet tutorial counts as seen. The 20
    // gems enter the sum that is checked after the restart.
    Booster()
        : ShellTest({.SavedState = R"("PremiumCurrency": 20)",
                     .Games = {},
                     .RealGame = "RaraDuvavad",
                     .Files = {{"raraduvavad.json", R"({ "CompletedLevelCount": 1, "HasSeenMagnetTutorial": true })"}}})
    {
    }

    int Tokens() const { return Get<IBoostTokensController>().TokensCount(); }
    const BoostPassProgress& Pass() const { return Get<BoostPassProgress>(); }

    void Boost(int times)
    {
        for (int i = 0; i < times; ++i)
        {
            // A boost costs one token. Waiting for the count to fall keeps the next tap from
            // coming before this one is paid for. Without a token the tap brings the offer, and
            // the count stays.
            const int before = Tokens();
            Tap(SpeedBooster);
            Await([&] { return Tokens() == before - 1; }, "the booster is paid for");
        }
    }

    // A player who touches a booster without having a token is offered packs of tokens.
    void BuyPack(const std::string& pack)
    {
        Tap(SpeedBooster);
        LookAndTap("BoostTokensUpsellPopupUI/" + pack + "/_buyButton", "Upsell");
        LookAndTap("BoostTokensRewardUI/_continueButton", "TokensReward");
        RaraDuvavad::AwaitLevel(*this);
    }

    // The bar's menu stays open over the lower left of everything that follows.
    void OpenPass()
    {
        Tap("UniversalMetaUI/_boostTokensButton");
        Tap("UniversalBottomMetaBar/_progressButton");
        Advance(1);
        Tap("UniversalBottomMetaBar/_boostPassButton");
        Advance(2);
    }

    void LookAndTap(const std::string& path, const std::string& picture)
    {
        AwaitShown(path);
        Advance(1);
        // Taken before the tap, which may close what is to be seen.
        SavePicture(picture);
        Tap(path);
    }

    // Rows are named from the last step to the first.
    std::string InStep(int index, std::string_view part) const
    {
        // With twelve steps, step 0 is the row Step 11, and step 11 is the row Step 0.
        return fmt::format("BoostPassUIRoot/Step {}/{}", std::ssize(Pass().StepConfigs()) - 1 - index, part);
    }

    void Claim(int index, const std::string& side)
    {
        const std::string button = InStep(index, side + "/Claim");
        ScrollTo(button);
        Tap(button);
        TakeReward();
    }

    // Takes whatever is shown, until the pass can be touched again.
    void TakeReward()
    {
        Advance(0.5);
        // One claim can bring several screens in a row, so all six are tried at each look. After
        // 40 looks, half a second apart, it gives up without an error, and the caller's next touch
        // has to show it.
        for (int looks = 0; looks < 40 && !CanTouch(Close); ++looks)
        {
            for (const char* screen : {"PremiumCurrencyRewardsUI", "BoostTokensRewardUI", "MissionRoadPointsRewardUI",
                                       "SoftCurrencyRewardUI", "ChestRewardsUI", "AvatarRewardUI"})
            {
                if (const std::string button = fmt::format("{}/_continueButton", screen); CanTouch(button))
                {
                    Tap(button);
                }
            }
            Advance(0.5);
        }
    }

private:
    static bool CanTouch(const std::string& path) { return Spot{path}.Look().Obstacle.empty(); }

    void ScrollTo(const std::string& path)
    {
        const Rect track = UISystem::Find(Track)->ScreenRect();
        for (int drags = 0; drags < 20 && !CanTouch(path); ++drags)
        {
            // A button above three quarters of the track's height is fetched by dragging down,
            // from 0.7 to 0.45; any other by dragging up to 0.95. The drag runs right of the
            // middle, because the bar's menu covers the lower left.
            const bool isAbove = UISystem::Find(path)->ScreenCenter().y > track.PointAt({0, 0.75f}).y;
            Drag(track.PointAt({0.62f, 0.7f}), track.PointAt({0.62f, isAbove ? 0.45f : 0.95f}), 1);
            Advance(1);
        }
    }
};
}

TEST(BoostPlayThrough, TokensLeadThroughAWholePassIntoTheNext)
{
    Booster player;
    player.LookAndTap("BoostTokensFreeTutorialTokensUI/_continueButton", "FreeTokens");
    player.Await([&] { return player.Tokens() == 3; }, "the free tokens are his");
    // Spends all three, since only a player without tokens is offered a pack.
    player.Boost(3);
    player.BuyPack("Small");
    EXPECT_EQ(player.Tokens(), 10) << "the tap that brought the offer buys no boost";
    player.Boost(2);

    player.OpenPass();
    EXPECT_TRUE(player.IsShown("HighlightUtilityUI/_background"));
    player.LookAndTap(player.InStep(0, "Free/Claim"), "PassHighlight");
    player.TakeReward();
    // Completes step 1 for gems instead of boosts. This is the skipped step of the sums below.
    player.LookAndTap(player.InStep(1, "_instantCompleteButton"), "PassFree");
    player.LookAndTap(player.InStep(2, "Premium/Explain"), "PassSkipped");
    player.LookAndTap("BoostPassTutorialOverlayUI/_continueButton", "Explanation");

    player.Tap(player.InStep(0, "Premium/Unlock"));
    player.Tap("BoostPassPromoUIRoot/_premiumTierOffer/Info");
    player.LookAndTap("BoostPassRewardUIRoot/_closeButton", "Overview");
    player.LookAndTap("BoostPassPromoUIRoot/_premiumTierOffer/Buy", "Offer");
    player.Advance(1);
    player.Claim(0, "Premium");

    // What is compared next has gone through a save and a new start.
    player.RestartApplication();
    // A paying player is asked for his opinion.
    player.Tap("AppRatingFlow/_noButton");
    player.Tap("AppRatingFlow/_closeButton");
    RaraDuvavad::AwaitLevel(player);
    // 3 free and 10 bought, less 3 and 2 boosts.
    EXPECT_EQ(player.Tokens(), 8);
    EXPECT_EQ(player.State().PremiumCurrency, 20 + 10 - 10 + 30)
        << "those of the start, a reward, the price of the skipped step, and another reward";
    EXPECT_EQ(player.Pass().Points(), 8) << "five boosts, and three points of the skipped step";
    EXPECT_EQ(player.Pass().Tier(), BoostPassPurchaseTier::Premium);
    EXPECT_EQ(player.Pass().ClaimableRewardsCount(), 2) << "both of the skipped step";

    // Uses up the 8 tokens, so that the next touch brings the offer again.
    player.Boost(8);
    player.BuyPack("Large");
    // At one point for a boost, the 8 points from before, the 8 boosts above and these 47 make 63.
    player.Boost(47); // to the end of the pass
    player.OpenPass();
    player.LookAndTap("BoostPassUIRoot/_premiumPurchaseButton", "PassPremium");
    player.LookAndTap("BoostPassPromoUIRoot/PlusOffer/Buy", "Upgrade");
    player.Advance(1);
    for (int step = 11; step > 0; --step) // the last of twelve first; he has claimed the rewards of step 0
    {
        player.Claim(step, "Free");
        player.Claim(step, "Premium");
    }
    EXPECT_EQ(player.Pass().ClaimableRewardsCount(), 0);

    // Closing the fully claimed pass brings the celebration, and the second pass after it.
    player.LookAndTap(Close, "PassClaimed");
    player.LookAndTap("CompletionCelebrationUI/_continueButton", "Celebration");
    player.LookAndTap(Close, "SecondPass");
    player.Advance(1);
    EXPECT_EQ(player.Saved().BoostPass->CompletedPassesCount, 1);
    EXPECT_EQ(player.Pass().Tier(), BoostPassPurchaseTier::Free);
    EXPECT_EQ(player.Pass().StepConfigs().size(), 15u) << "the second pass is longer";
    EXPECT_FALSE(player.IsShown(Close));
}
}
