#pragma once

#include "Application/Scripts/SaveState/SaveStateCommand.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Tasks/Task.h"

namespace Corvalenta::Utils
{
class BreadCrumb;
}

namespace Corvalenta::Application
{
// Offers more gems to a player who has too few.
class IShopConnectedPremiumCurrencyController
{
public:
    virtual const ReadOnlyProperty<int>& CurrentAmount() const = 0;
    // Pays at once if the player has enough. Otherwise the player is offered more, and the result is false even if they
    // buy some: they have to repeat what they wanted to pay for.
    virtual Task<bool> TrySpend(int amount, Utils::BreadCrumb source, std::vector<SaveStateCommand> successCommands,
                                CancellationToken ct) = 0;

protected:
    ~IShopConnectedPremiumCurrencyController() = default;
};
}
