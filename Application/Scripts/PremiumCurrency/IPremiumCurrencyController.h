#pragma once

#include "Application/Scripts/SaveState/SaveStateCommand.h"
#include "Engine/Reactive/Property.h"

namespace Corvalenta::Utils
{
class BreadCrumb;
}

namespace Corvalenta::Application
{
class TweenedIconsSourceKey;
class TweenedIconsTargetKey;

// The player's gems, which are the premium currency. This controller never shows a screen:
// `IShopConnectedPremiumCurrencyController` offers more gems to players who have too few.
class IPremiumCurrencyController
{
public:
    // `CurrentAmount` and `HasGainedPremiumCurrency` lag behind the saved record if gems were added with
    // `updateReactiveProperties` set to false.
    virtual const ReadOnlyProperty<int>& CurrentAmount() const = 0;
    virtual const ReadOnlyProperty<bool>& HasGainedPremiumCurrency() const = 0;

    // The key of all counters that show the amount, which is where flying gems land.
    virtual const TweenedIconsTargetKey& GenericTweenedIconsTargetKey() const = 0;
    virtual const TweenedIconsSourceKey& GenericTweenedIconsSourceKey() const = 0;

    virtual void AddPremiumCurrency(int amount, Utils::BreadCrumb source, bool updateReactiveProperties) = 0;
    virtual bool HasEnoughToSpend(int amount) const = 0;
    // Pays for what `successCommands` deliver. Payment and delivery are saved together or not at all. A price of 0 is
    // accepted, a negative one refused.
    virtual bool TrySpend(int amount, Utils::BreadCrumb source, std::vector<SaveStateCommand> successCommands) = 0;

protected:
    ~IPremiumCurrencyController() = default;
};
}
