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
// Offers more premium currency to a player who has too little.
class IShopConnectedPremiumCurrencyController
{
public:
    virtual const ReadOnlyProperty<int>& CurrentAmount() const = 0;
    // Pays at once where there is enough. After the offer it is false whatever the player bought: he asks again.
    virtual Task<bool> TrySpend(int amount, Utils::BreadCrumb source, std::vector<SaveStateCommand> successCommands,
                                CancellationToken ct) = 0;

protected:
    ~IShopConnectedPremiumCurrencyController() = default;
};
}
