#pragma once

#include "Engine/Tasks/Task.h"

#include <string>

namespace Corvalenta::Application
{
// The store that takes the player's money. What a product gives is the business of who sells it.
class IStoreSDK
{
public:
    // As the store writes it, with its currency; empty for a product that it does not know.
    virtual std::string PriceText(const std::string& productId) const = 0;
    // Asks the player. True once it is paid.
    virtual Task<bool> Purchase(std::string productId, CancellationToken ct) = 0;

protected:
    ~IStoreSDK() = default;
};
}
