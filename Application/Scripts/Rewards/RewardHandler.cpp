/*
 * Enforces the order of load, claim and show around the virtual methods that do the work. Each
 * step checks the state first and moves it forward only when the work has succeeded.
 */
#include "Application/Scripts/Rewards/RewardHandler.h"

#include "Engine/Core/Log.h"

namespace Corvalenta::Application
{
namespace
{
// Indexed by the value of `RewardHandlerState`, so both must keep the same order: `Loaded` is 2
// and finds the third name.
constexpr const char* StateNames[] = {"None", "Initialized", "Loaded", "Claimed", "Shown"};
}

Task<> RewardHandler::Load(CancellationToken ct)
{
    if (IsAllowed("Load", RewardHandlerState::Initialized))
    {
        co_await LoadReward(ct);
        _state = RewardHandlerState::Loaded;
    }
}

void RewardHandler::Claim(const std::string& source)
{
    if (IsAllowed("Claim", RewardHandlerState::Loaded))
    {
        ClaimReward(source);
        _state = RewardHandlerState::Claimed;
    }
}

Task<> RewardHandler::Show(CancellationToken ct)
{
    if (IsAllowed("Show", RewardHandlerState::Claimed))
    {
        // Held in a local, so it also ends when showing throws or is cancelled. In that case the
        // state stays `Claimed`.
        const Utils::Scope showing = _beginShowing ? _beginShowing() : Utils::Scope{};
        co_await ShowReward(ct);
        // A screen that was cancelled ends in the same way as one that the player has closed.
        ct.ThrowIfCancelled();
        _state = RewardHandlerState::Shown;
    }
}

bool RewardHandler::IsAllowed(const char* call, RewardHandlerState needed) const
{
    if (_state != needed)
    {
        LogWarning("Attempt to call {} on reward handler in invalid state: {}", call,
                   StateNames[static_cast<std::size_t>(_state)]);
    }
    return _state == needed;
}
}
