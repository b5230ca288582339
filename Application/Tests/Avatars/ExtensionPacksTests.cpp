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

class PacksTest : public AvatarsTest
{
public:
    explicit PacksTest(std::string savedState, std::string assets = {})
        : AvatarsTest({.SavedState = std::move(savedState), .Assets = std::move(assets)})
    {
        Get<IShopController>().ShowShop("test", Visit.Token()).Forget();
        Tap("ShopUI/LooksTab");
    }

    int Gems() const { return Get<IPremiumCurrencyController>().CurrentAmount(); }
    std::string NextToast()
    {
        Await([&] { return IsShown("ToastUI/_toast"); }, "there is a toast");
        return TextOf("ToastUI/_toast");
    }

    CancellationSource Visit;
};
}

TEST(ExtensionPacks, APurchaseIsMadeOnceSavedWholeAndOutlastsTheShop)
{
    PacksTest test{R"("PremiumCurrency": 200)"};
    EXPECT_EQ(test.TextOf(BuyFaces), "60");
    test.OnFrame = [&]
    {
        const ApplicationSaveState& state = test.State();
        ASSERT_EQ(state.PremiumCurrency + 60 * std::ssize(*test.Kind("Faces").UnlockedExtensions), 200);
    };
    UISystem::Find(BuyFaces)->Get<Button>()->Click();
    UISystem::Find("ShopUI/_outfitPack/_buyButton")->Get<Button>()->Click();
    test.Visit.Cancel();

    test.Tap("ChestRewardsUI/_continueButton");
    test.Advance(2);
    EXPECT_EQ(test.Gems(), 140);
    EXPECT_EQ(test.Saved().AvatarsSaveState->GetExtensions("Faces").UnlockedExtensions->size(), 1u);
    EXPECT_TRUE(test.HasReported(R"(avatar_extension_purchased {"source":"test.shop.avatar_faces"})"));
}

TEST(ExtensionPacks, NothingIsPaidForAPackThatHasNothingToGive)
{
    const std::string onlyWink =
        R"({ "key": "Application/Rewards/FacePack", "RollableRewardConfig": { "rewards": ["Application/Rewards/Faces/wink"] } })";
    for (const bool isBroken : {false, true})
    {
        SCOPED_TRACE(isBroken ? "its item is broken" : "the player has it all");
        PacksTest test{
            isBroken ? R"("PremiumCurrency": 200)" : R"("PremiumCurrency": 200, )" + std::string{DressedPlayer},
            "[" + onlyWink +
                (isBroken
                     ? R"(, { "key": "wink", "labels": ["AvatarFaceConfig"], "AvatarExtensionConfig": { "colour": 1 } }])"
                     : "]")};
        if (isBroken)
        {
            test.ExpectError("colour");
        }
        test.Tap(BuyFaces);
        EXPECT_EQ(test.NextToast(), "No more available products");
        EXPECT_EQ(test.Gems(), 200);
    }
}

TEST(ExtensionPacks, APlayerWithTooFewGemsIsOfferedMoreAndGetsNothing)
{
    PacksTest test{R"("PremiumCurrency": 59)"};
    test.Tap("ShopUI/_facePack/_infoButton");
    test.Tap("RewardInfoPopup/_closeButton");
    EXPECT_TRUE(test.HasReported(R"(pack_info_viewed {"type":"Face package"})"));

    test.Tap(BuyFaces);
    test.Tap("GemUpsellPopupUI/_closeButton");
    test.Advance(1);
    EXPECT_FALSE(test.IsShown("ToastUI/_toast")) << "there is more to get";
    EXPECT_EQ(test.Gems(), 59);
    EXPECT_TRUE(test.Kind("Faces").UnlockedExtensions->empty());
}

TEST(AvatarsJourney, WhatThePlayerWinsChoosesAndBuysIsThereAfterARestart)
{
    AvatarsTest test{
        {.SavedState =
             R"("PremiumCurrency": 100, "AvatarsSaveState": { "Current": "default", "UnlockedAvatars": ["default", "panda"],
        "UnlockedAvatarExtensions": { "Outfits": { "UnlockedExtensions": ["hoodie"] } } })"}};
    const PlayerCharacterVisuals& character = test.NewDressedCharacter();
    test.Receive("Hats/cap");

    // As a game's own screen does it.
    test.Get<IUniversalBottomMetaBarController>().ShowUI();
    test.Tap("UniversalBottomMetaBar/_avatarsButton");
    test.Drag(test.InWardrobe("_characterRotationScrollRect"), Vector2{300, 1500});
    EXPECT_GT(UISystem::Find(test.InWardrobe("_view"))->Get<ModelView>()->Yaw(), 30);
    test.Choose({"wizard", "panda", "_outfitsTabButton", "hoodie"});
    test.SavePicture("Wardrobe");
    EXPECT_EQ(LookOf(character.Avatar()), "default cap - - -");

    test.Tap("UniversalBottomMetaBar/_shopButton");
    test.Tap("ShopUI/LooksTab");
    EXPECT_EQ(LookOf(character.Avatar()), "panda cap hoodie - -");
    test.Advance(1);
    test.SavePicture("Packs");
    test.Tap("ShopUI/_backAttachmentPack/_buyButton");
    test.Tap("ChestRewardsUI/_continueButton");
    const Ids bags = *test.Kind("Back").UnlockedExtensions;

    test.RestartApplication();
    EXPECT_EQ(LookOf(test.NewDressedCharacter().Avatar()), "panda cap hoodie - -");
    EXPECT_EQ(bags.size(), 1u);
    EXPECT_EQ(*test.Kind("Back").UnlockedExtensions, bags);
    EXPECT_EQ(test.State().PremiumCurrency, 0);
}
}
