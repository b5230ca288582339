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

// The gems. It never shows a screen: `IShopConnectedPremiumCurrencyController` offers more where there are too few.
class IPremiumCurrencyController
{
public:
    // They lag behind the saved record after an addition that asked for no update.
    virtual const ReadOnlyProperty<int>& CurrentAmount() const = 0;
    virtual const ReadOnlyProperty<bool>& HasGainedPremiumCurrency() const = 0;

    // Of every counter that shows the amount.
    virtual const TweenedIconsTargetKey& GenericTweenedIconsTargetKey() const = 0;
    virtual const TweenedIconsSourceKey& GenericTweenedIconsSourceKey() const = 0;

    virtual void AddPremiumCurrency(int amount, Utils::BreadCrumb source, bool updateReactiveProperties) = 0;
    virtual bool HasEnoughToSpend(int amount) const = 0;
    // The commands are what is bought: saved together with the payment, or not at all. A price of 0 delivers them; a
    // negative one is refused.
    virtual bool TrySpend(int amount, Utils::BreadCrumb source, std::vector<SaveStateCommand> successCommands) = 0;

protected:
    ~IPremiumCurrencyController() = default;
};
}
