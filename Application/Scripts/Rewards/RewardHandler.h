#pragma once

#include "Engine/Services/Service.h"
#include "Engine/Tasks/Task.h"
#include "Utils/Scope.h"

#include <functional>
#include <string>

namespace Corvalenta::Application
{
enum class RewardHandlerState
{
    None = 0, // not used: a handler begins as `Initialized`
    Initialized = 1,
    Loaded = 2,
    Claimed = 3,
    Shown = 4
};

// Gives one reward: it is loaded, then claimed, then shown, each once. A call out of this order does nothing but log a
// warning. What was loaded is released with the handler.
class RewardHandler : public Service
{
public:
    RewardHandlerState State() const { return _state; }
    virtual bool CanRewardBeClaimed() const { return true; }

    Task<> Load(CancellationToken ct);
    // Gives the reward at once. `source` is a short text such as "chest".
    void Claim(const std::string& source);
    // Shows the reward. Returns when the player has closed its screen.
    Task<> Show(CancellationToken ct);

    // `begin` is called when the reward begins to be shown, and its result is held until that ends. This also works for
    // a handler that is part of another one, such as a bundle.
    void WhileShown(std::function<Utils::Scope()> begin) { _beginShowing = std::move(begin); }
    // Keeps `scope` until the handler is destroyed.
    void Hold(Utils::Scope scope) { _held = std::move(scope); }

protected:
    virtual Task<> LoadReward(CancellationToken ct) { return {}; }
    virtual void ClaimReward(const std::string& source) = 0;
    virtual Task<> ShowReward(CancellationToken ct) { return {}; }

private:
    bool IsAllowed(const char* call, RewardHandlerState needed) const;

    RewardHandlerState _state = RewardHandlerState::Initialized;
    std::function<Utils::Scope()> _beginShowing;
    Utils::Scope _held;
};
}
