#pragma once

#include "Engine/Reactive/Property.h"

namespace Corvalenta::Shared
{
// Pays the part of a level's reward that is in the game's own currency again.
class IGameEconomyIncreaseHandle
{
public:
    virtual ~IGameEconomyIncreaseHandle() = default;

    virtual void IncreaseByMultipleOf(double increase) = 0;
};

// Adds `reward` times the increase, without its fraction, to `gameCurrency`, which must outlive this handle. The game
// itself has to save the result.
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
