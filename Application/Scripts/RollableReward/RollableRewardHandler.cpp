/*
 * Draws a reward on loading, and passes the claim and the show on to the drawn handler. Without
 * one, both do nothing.
 */
#include "Application/Scripts/RollableReward/RollableRewardHandler.h"

#include "Application/Scripts/RollableReward/IRollableRewardController.h"

namespace Corvalenta::Application
{
Task<> RollableRewardHandler::LoadReward(CancellationToken ct)
{
    _rolled = co_await _controller.RollRewardFromChest(_config, ct);
}

void RollableRewardHandler::ClaimReward(const std::string& source)
{
    if (_rolled)
    {
        _rolled->Claim(source);
    }
}

Task<> RollableRewardHandler::ShowReward(CancellationToken ct)
{
    return _rolled ? _rolled->Show(std::move(ct)) : Task<>{};
}
}
