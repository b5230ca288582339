#pragma once

#include "Engine/Tasks/Task.h"
#include "Games/VerurAvivezer/Scripts/Shell.h"
#include "Games/VerurAvivezer/Scripts/Widgets/ScreenHandle.h"
#include "Utils/Values/BreadCrumb.h"

namespace Corvalenta::VerurAvivezer
{
// An amount of coins and its price in gems.
struct CoinPack
{
    int Cost = 0;
    int Amount = 0;
};

struct GameCurrencyPurchaseUIValues
{
    static constexpr const char* Key = "VerurAvivezer/GameCurrencyPurchaseUI";
    static constexpr bool IsBlocking = true;

    class ICallbacks
    {
    public:
        virtual Task<bool> TryPurchase(CoinPack pack, Utils::BreadCrumb source,
                                       const TweenedIconsSourceKey& coinsSource,
                                       const TweenedIconsTargetKey& premiumCurrencyTarget, CancellationToken ct) = 0;

    protected:
        ~ICallbacks() = default;
    };

    CoinPack FirstOffer;
    CoinPack SecondOffer;
    // Describes for analytics the purchase for which the player had too few coins.
    Utils::BreadCrumb Source;
    ITweenedIconsController& TweenedIcons;
    ICallbacks& Callbacks;
};

using GameCurrencyPurchaseUIHandle = ScreenHandle<GameCurrencyPurchaseUIValues>;
}
