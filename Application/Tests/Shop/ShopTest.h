/*
 * Gives the tests of the shop short ways to its services, its saved counts, its assets and its
 * reward screens, on top of the application that ShellTest runs.
 */
#pragma once

#include "Application/Scripts/PremiumCurrency/IPremiumCurrencyController.h"
#include "Application/Scripts/Shop/IAPSaveState.h"
#include "Application/Scripts/Shop/IShopController.h"
#include "Application/Scripts/Shop/ShopSaveState.h"
#include "Application/Scripts/UIBlocker/IUIBlockerController.h"
#include "Application/Testing/ShellTest.h"
#include "Engine/Content/Assets.h"
#include "Utils/Values/BreadCrumb.h"

namespace Corvalenta::Application
{
class ShopTest : public ShellTest
{
public:
    using ShellTest::ShellTest;

    IShopController& Shop() const { return Get<IShopController>(); }
    IPremiumCurrencyController& Gems() const { return Get<IPremiumCurrencyController>(); }
    int PurchaseCount() const { return State().IAPSaveState->MoneyPurchasesCount; }
    // Tests check this at the end, because a purchase or a visit that fails or is cancelled must
    // lift its block too.
    bool IsInputFree() const { return Get<IUIBlockerController>().CurrentBlockType() == UIBlockType::None; }

    template <class T = IShopProductConfig>
    const T& Load(const char* key)
    {
        // Loading may take a while, so the asset is awaited before it is dereferenced. Time can
        // therefore pass in the test during this call.
        const Asset<T> asset = Assets::Current().Load<T>(key);
        Await([&] { return asset.IsDone(); }, "it is loaded");
        return *asset;
    }

    // `CollectGems` and `CollectTokens` press Continue and wait until the icons have landed.
    void CollectGems() { Collect("PremiumCurrencyRewardsUI/_continueButton"); }
    void CollectTokens() { Collect("BoostTokensRewardUI/_continueButton"); }

private:
    // Both reward screens are left in the same way and need the same time, so a change of that
    // time belongs here.
    void Collect(const char* button)
    {
        Tap(button);
        Advance(2.5);
    }
};
}
