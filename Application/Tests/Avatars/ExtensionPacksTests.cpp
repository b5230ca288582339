/*
 * Checks the shop's packs, which sell one thing to wear that the player does not have yet.
 * PacksTest opens the shop on its looks tab; a tap on a buy button then leads to the reward
 * screen, to a toast if there is nothing to give, or to an offer of gems if there are too few. The
 * cases compare gems, saved extensions and reports. The last one goes through the whole journey of
 * winning, choosing and buying, and repeats its checks after a restart.
 */
#include "Application/Scripts/Avatars/AvatarsCommands.h"
#include "Application/Scripts/PremiumCurrency/IPremiumCurrencyController.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Application/Scripts/Shop/IShopController.h"
#include "Application/Scripts/UniversalBottomMetaBar/IUniversalBottomMetaBarController.h"
#include "Application/Tests/Avatars/AvatarsTest.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/ModelView.h"
#include "Engine/UI/UISystem.h"
#include "Utils/Values/BreadCrumb.h"

namespace Corvalenta::Application
{
namespace
{
constexpr const char* BuyFaces = "ShopUI/_facePack/_buyButton";
constexpr int FacesPrice = 60; // in gems

// The player looks at the shop's packs, each of which gives one thing to wear that he does not have.
class PacksTest : public AvatarsTest
{
public:
    explicit PacksTest(std::string savedState, std::string assets = {})
        : AvatarsTest({.SavedState = std::move(savedState), .Assets = std::move(assets)})
    {
        // The shop stays open until Visit is cancelled, so its task is not awaited here. The word
        // "test" names the place the shop was opened from and returns in the purchase report as
        // "test.shop.avatar_faces".
        Get<IShopController>().ShowShop("test", Visit.Token()).Forget();
        Tap("ShopUI/LooksTab");
    }

    int Gems() const { return Get<IPremiumCurrencyController>().CurrentAmount(); }
    std::string NextToast()
    {
        // The toast comes some frames after the tap, so its text can't be read at once.
        Await([&] { return IsShown("ToastUI/_toast"); }, "there is a toast");
        return TextOf("ToastUI/_toast");
    }

    CancellationSource Visit; // cancelling it closes the shop
};
}

TEST(ExtensionPacks, APurchaseIsMadeOnceSavedWholeAndOutlastsTheShop)
{
    PacksTest test{R"("PremiumCurrency": 200)"};
    EXPECT_EQ(test.TextOf(BuyFaces), std::to_string(FacesPrice));
    // In every frame the player has either the gems or the face.
    test.OnFrame = [&]
    {
        const ApplicationSaveState& state = test.State();
        // Before the purchase this is 200 + 60 * 0, afterwards 140 + 60 * 1. Paying and giving in
        // different frames would break the sum in between, and a player who quit there would lose
        // one or the other.
        ASSERT_EQ(state.PremiumCurrency + FacesPrice * std::ssize(*test.RecordOf("Faces").UnlockedExtensions), 200);
    };

    // The buttons are clicked directly and the shop is cancelled right after, with no frame in
    // between. The purchase is therefore still under way when the shop closes, and it has to
    // finish without it.
    UISystem::Find(BuyFaces)->Get<Button>()->Click();
    // This click is ignored, because the first purchase is still under way.
    UISystem::Find("ShopUI/_outfitPack/_buyButton")->Get<Button>()->Click();
    test.Visit.Cancel();

    test.Tap("ChestRewardsUI/_continueButton");
    test.Advance(2);
    // A single price has been paid, so the click on the outfit pack has cost nothing.
    EXPECT_EQ(test.Gems(), 200 - FacesPrice);
    EXPECT_EQ(test.Saved().AvatarsSaveState->GetExtensions("Faces").UnlockedExtensions->size(), 1u);
    EXPECT_TRUE(test.HasReported(R"(avatar_extension_purchased {"source":"test.shop.avatar_faces"})"));
}

TEST(ExtensionPacks, NothingIsPaidForAPackThatHasNothingToGive)
{
    // The pack is replaced by one that holds nothing but the wink. As soon as the wink is owned or
    // can't be loaded, nothing is left to give.
    const std::string packOfOneWink =
        R"({ "key": "Application/Rewards/FacePack", "RollableRewardConfig": { "rewards": ["Application/Rewards/Faces/wink"] } })";
    const std::string brokenWink =
        R"({ "key": "wink", "labels": ["AvatarFaceConfig"], "AvatarExtensionConfig": { "colour": 1 } })";
    const std::string gems = R"("PremiumCurrency": 200)";
    const struct
    {
        const char* Name;
        std::string SavedState;
        std::string Assets;
        bool IsBroken;
    } cases[] = {
        {"the player has the wink", gems + ", " + DressedPlayer, packOfOneWink, false},
        {"the wink is broken", gems, "[" + packOfOneWink + ", " + brokenWink + "]", true},
    };
    for (const auto& c : cases)
    {
        SCOPED_TRACE(c.Name);
        PacksTest test{c.SavedState, c.Assets};
        if (c.IsBroken)
        {
            // Has to be announced before the tap, which makes the shop look for something to give.
            test.ExpectError("colour");
        }
        test.Tap(BuyFaces);
        EXPECT_EQ(test.NextToast(), "No more available products");
        EXPECT_EQ(test.Gems(), 200);
    }
}

TEST(ExtensionPacks, TheInfoButtonShowsWhatAPackMayHold)
{
    PacksTest test{""};
    test.Tap("ShopUI/_facePack/_infoButton");
    test.Tap("RewardInfoPopup/_closeButton");
    EXPECT_TRUE(test.HasReported(R"(pack_info_viewed {"type":"Face package"})"));
}

TEST(ExtensionPacks, APlayerWithTooFewGemsIsOfferedMoreAndGetsNothing)
{
    // 59 gems for a price of 60, the closest amount that must still be refused.
    constexpr int oneTooFew = FacesPrice - 1;
    PacksTest test{fmt::format(R"("PremiumCurrency": {})", oneTooFew)};
    test.Tap(BuyFaces);
    test.Tap("GemUpsellPopupUI/_closeButton");
    // Leaves time for a toast that might come late, as its absence is checked next.
    test.Advance(1);
    EXPECT_FALSE(test.IsShown("ToastUI/_toast")) << "the pack is not sold out";
    EXPECT_EQ(test.Gems(), oneTooFew);
    EXPECT_TRUE(test.RecordOf("Faces").UnlockedExtensions->empty());
}

TEST(AvatarsJourney, WhatThePlayerWinsChoosesAndBuysIsThereAfterARestart)
{
    AvatarsTest test{
        {.SavedState =
             R"("PremiumCurrency": 100, "AvatarsSaveState": { "Current": "default", "UnlockedAvatars": ["default", "panda"],
        "UnlockedAvatarExtensions": { "Outfits": { "UnlockedExtensions": ["hoodie"] } } })"}};
    const PlayerCharacterVisuals& character = test.NewDressedCharacter();
    // It is the player's first hat and the head is bare, so the cap is put on without a choice in
    // the wardrobe.
    test.Receive("Hats/cap");

    test.Get<IUniversalBottomMetaBarController>().ShowUI(); // as the buttons of games do
    test.Tap("UniversalBottomMetaBar/_avatarsButton");
    test.Drag(test.InWardrobe("_characterRotationScrollRect"), Vector2{300, 1500});
    EXPECT_GT(UISystem::Find(test.InWardrobe("_view"))->Get<ModelView>()->Yaw(), 30)
        << "the finger has turned the character";
    // The wizard is not among the unlocked avatars. The panda, tapped after it, is the one that
    // counts. The hoodie is owned from the start but not worn.
    test.Choose({"wizard", "panda", "_outfitsTabButton", "hoodie"});
    test.SavePicture("Wardrobe");
    EXPECT_EQ(LookOf(character.Avatar()), "default cap - - -") << "characters change when the wardrobe closes";

    // The wardrobe is left through the bar and not by its close button. The choices must be
    // applied in this way too.
    test.Tap("UniversalBottomMetaBar/_shopButton");
    test.Tap("ShopUI/LooksTab");
    EXPECT_EQ(LookOf(character.Avatar()), "panda cap hoodie - -");
    test.Advance(1);
    test.SavePicture("Packs");
    test.Tap("ShopUI/_backAttachmentPack/_buyButton");
    test.Tap("ChestRewardsUI/_continueButton");
    // A copy, because it is compared with the record that the restarted application has loaded.
    const Ids bags = *test.RecordOf("Back").UnlockedExtensions;

    test.RestartApplication();
    // The bag was bought but never chosen, so the back stays bare after the restart.
    EXPECT_EQ(LookOf(test.NewDressedCharacter().Avatar()), "panda cap hoodie - -");
    EXPECT_EQ(bags.size(), 1u);
    EXPECT_EQ(*test.RecordOf("Back").UnlockedExtensions, bags);
    EXPECT_EQ(test.State().PremiumCurrency, 0) << "the bag has cost 100 gems";
}
}
