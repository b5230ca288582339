#pragma once

#include "Engine/Reactive/Property.h"

namespace Corvalenta::Shared
{
// Pays a game's own currency once more.
class IGameEconomyIncreaseHandle
{
public:
    virtual ~IGameEconomyIncreaseHandle() = default;

    virtual void IncreaseByMultipleOf(double increase) = 0;
};

// Adds the whole part of reward times increase to a property, which must outlive it. Saving is the game's business.
class BasicGameEconomyIncreaseHandle final : public IGameEconomyIncreaseHandle
{
public:
    BasicGameEconomyIncreaseHandle(int reward, Property<int>& gameCurrency)
        : _reward(reward), _gameCurrency(gameCurrency)
    {
    }

    void IncreaseByMultipleOf(double increase) override;

private:
    int _reward;
    Property<int>& _gameCurrency;
};

// For games without a currency of their own.
class EmptyEconomyHandle final : public IGameEconomyIncreaseHandle
{
public:
    void IncreaseByMultipleOf(double increase) override {}
};
}
