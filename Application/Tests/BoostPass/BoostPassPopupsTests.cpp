/*
 * Tests the boost pass's popups one by one, without the application around them: the offer of the
 * paid tiers, the overview of rewards and the three notices. `Seller` plays the part of the shop,
 * and `HatReward` is a reward without any asset behind it. A test shows a popup in a `ScreenTest`,
 * acts on it by taps and the back key, and reads its texts and rows. Whether it is still open, and
 * how it ended, comes from the handle that `Show` returned.
 */
#include "Application/Scripts/BoostPass/UI/BoostPassNotices.h"
#include "Application/Scripts/BoostPass/UI/BoostPassPromoUI.h"
#include "Application/Scripts/BoostPass/UI/BoostPassRewardUI.h"
#include "Application/Scripts/BoostTokens/BoostTokensRewardConfig.h"
#include "Application/Scripts/PremiumCurrency/PremiumCurrencyRewardConfig.h"
#include "Application/Scripts/Rewards/AvatarReward.h"
#include "Application/Scripts/Rewards/IAvatarExtensionRewardConfig.h"
#include "Application/Scripts/Rewards/SoftCurrencyReward.h"
#include "Application/Testing/ScreenTest.h"
#include "Engine/UI/Image.h"
#include "Engine/UI/Text.h"
#include "Engine/UI/UISystem.h"

namespace Corvalenta::Application
{
namespace
{
using Texts = std::vector<std::string>;

constexpr const char* PremiumPrice = "1";
constexpr const char* PlusPrice = "3";
constexpr const char* PlusUpgradePrice = "2"; // for players who have the premium tier

// Sells the premium tier only at the second attempt.
struct Seller final : BoostPassPromoUIHandle::ICallbacks
{
    Task<bool> OnPremiumPurchaseButton(Utils::BreadCrumb source, CancellationToken ct) override
    {
        // The count goes up before it is compared: the first call sees 1 and refuses, the second
        // sees 2 and sells.
        co_return ++Attempts > 1;
    }
    Task<bool> OnPremiumPlusPurchaseButton(Utils::BreadCrumb source, CancellationToken ct) override { co_return false; }
    void OnInfoButton(Utils::BreadCrumb source) override {}

    int Attempts = 0;
};

// Its key names no asset, since the overview gets by with the type "Hats". The values are members
// because the accessors return references to them.
struct HatReward final : IAvatarExtensionRewardConfig
{
    const std::string& ExtensionType() const override { return Type; }
    const AssetKey<IAvatarExtensionConfig>& Config() const override { return Key; }

    std::string Type = "Hats";
    AssetKey<IAvatarExtensionConfig> Key;
};

// Gives each row as "picture: label", for example "PC: 1.5K". Inactive rows are skipped, as the
// player does not see them.
Texts RowsOf(const std::string& list)
{
    Texts rows;
    for (const Node* row : UISystem::Find("BoostPassRewardUIRoot/" + list + "/Rows")->GetNode().Children())
    {
        if (row->IsActive())
        {
            rows.push_back(row->FindBelow("_icon")->Get<Image>()->Picture() + ": " +
                           row->FindBelow("_label")->Get<Text>()->Value());
        }
    }
    return rows;
}
}

TEST(BoostPassPopups, TheOfferFollowsTheTierAndStaysOpenUntilOneIsBought)
{
    Seller seller;
    // The popup follows this property while it is open, so the test can change the tier under it.
    Property tier{BoostPassPurchaseTier::Premium};
    ScreenTest screens;
    const auto showWithNewLooks = [&](int count)
    {
        return screens.Show<BoostPassPromoUIHandle>(PremiumPrice, PlusPrice, PlusUpgradePrice, count, tier, "test",
                                                    seller);
    };
    // Somebody with the premium tier gets no premium offer, and pays 2 for the upgrade to plus.
    // Without a tier, as further below, the prices are 1 and 3.
    const auto offer = showWithNewLooks(3);
    EXPECT_FALSE(screens.IsShown("_premiumTierOffer/Buy"));
    EXPECT_EQ(screens.TextOf("PlusOffer/Buy"), PlusUpgradePrice);
    EXPECT_EQ(screens.TextOf("PlusOffer/Perks"), "Everything in Premium,\nplus 3 new looks");

    tier = BoostPassPurchaseTier::Free;
    screens.Advance(0.1);
    EXPECT_EQ(screens.TextOf("_premiumTierOffer/Buy"), PremiumPrice);
    EXPECT_EQ(screens.TextOf("PlusOffer/Buy"), PlusPrice);

    // `Seller` refuses this purchase, which has to leave the popup open for another try. The
    // second tap succeeds and closes it with the result true.
    screens.Tap("_premiumTierOffer/Buy");
    EXPECT_EQ(offer->State(), UIState::Idle);
    screens.Tap("_premiumTierOffer/Buy");
    EXPECT_EQ(offer->Result(), true);

    // With no new looks to promise, the text speaks of gems instead. Leaving by the back key
    // counts as not having bought.
    const auto declined = showWithNewLooks(0);
    EXPECT_EQ(screens.TextOf("PlusOffer/Perks"), "Everything in Premium,\nplus more gems");
    screens.PressBack();
    EXPECT_EQ(declined->Result(), false);
}

TEST(BoostPassPopups, TheOverviewSumsByKindWithTheBestFirst)
{
    // The rewards are handed over by address. They are declared before `screens` and so outlive
    // the popup.
    const BoostTokensRewardConfig two{2};
    const BoostTokensRewardConfig three{3};
    const PremiumCurrencyRewardConfig gems{1500};
    const AvatarRewardConfig avatar;
    const HatReward hat;
    const SoftCurrencyRewardConfig coins;
    ScreenTest screens;
    const auto overview = screens.Show<BoostPassRewardUIHandle>(MergedRewardCollection{{&two, &gems, &three, &avatar}},
                                                                MergedRewardCollection{{&coins, &hat}},
                                                                MergedRewardCollection{{&hat, &avatar, &hat, &avatar}});

    // The two token rewards add up to 2 + 3 = 5, and 1500 gems are shortened to 1.5K. The avatar
    // was passed last but comes first.
    EXPECT_EQ(RowsOf("Free"), (Texts{"Avatar: 1 Avatar", "PC: 1.5K", "BoostToken: 5"}));
    // The coins get no row, and the hat beside them is still listed.
    EXPECT_EQ(RowsOf("Premium"), Texts{"Hat: 1 Hat"});
    EXPECT_EQ(RowsOf("Plus"), (Texts{"Avatar: 2 Avatars", "Hat: 2 Hats"}));

    // An overview has no picture for coins.
    const Texts errors = std::exchange(screens.Errors, {});
    // The errors have been taken out of `screens`, so the expected one does not stay there. The
    // assertion ends the test before `errors[0]` could be read from an empty list.
    ASSERT_EQ(errors.size(), 1u);
    EXPECT_TRUE(errors[0].starts_with("No sprite found for reward type") && errors[0].contains("SoftCurrencyReward"));

    screens.PressBack();
    EXPECT_EQ(overview->State(), UIState::Done);
}

TEST(BoostPassPopups, TheBackKeyEndsTheCelebrationButNotTheExplanation)
{
    ScreenTest screens;
    const auto question = screens.Show<BoostPassCloseConfirmationUIHandle>();
    const auto explanation = screens.Show<BoostPassTutorialOverlayUIHandle>();
    const auto celebration = screens.Show<BoostPassCompletionCelebrationUIHandle>();
    // The celebration was shown last and takes the first press. The second goes to the
    // explanation, which ignores it and does not pass it on to the question below.
    screens.PressBack();
    screens.PressBack();
    EXPECT_EQ(celebration->State(), UIState::Done);
    EXPECT_EQ(explanation->State(), UIState::Idle);
    EXPECT_EQ(question->State(), UIState::Idle);

    // Only its button closes the explanation. The back key then reaches the question, where it
    // means not leaving.
    screens.Tap("BoostPassTutorialOverlayUI/_continueButton");
    screens.PressBack();
    EXPECT_EQ(question->Result(), false);
}
}
