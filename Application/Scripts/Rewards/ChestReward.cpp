/*
 * Rolls the contents of a chest on load, then passes claiming and showing on to the rolled
 * handler. That handler must arrive already loaded, because nothing here calls `Load` on it.
 */
#include "Application/Scripts/Rewards/ChestReward.h"

#include "Application/Scripts/ChestRewards/IChestRewardsController.h"
#include "Application/Scripts/Shop/ChestPurchaseUI.h"
#include "Application/Scripts/UI/IUIController.h"
#include "Engine/Fields/Fields.h"

namespace Corvalenta::Application
{
FIELDS(ChestRewardConfig, Required(_chestConfig))
REGISTER(ChestRewardConfig)

Task<> ChestRewardHandler::LoadReward(CancellationToken ct)
{
    _loadedChestReward = co_await _chestRewards.RollChestReward(_config.ChestConfig(), ct);
}

void ChestRewardHandler::ClaimReward(const std::string& source)
{
    if (_loadedChestReward)
    {
        _loadedChestReward->Claim(source);
    }
}

Task<> ChestRewardHandler::ShowReward(CancellationToken ct)
{
    if (_loadedChestReward)
    {
        const auto opening = std::make_shared<ChestPurchaseUIHandle>(ChestPurchaseUIHandle::ChestAnimationType::Common);
        // Not awaited: the next line waits on the shared handle until the opening is hidden, and
        // only then do the contents appear.
        _ui.ShowUI(opening, ct).Forget();
        co_await opening->WaitUntilHide(ct);
        co_await _loadedChestReward->Show(ct);
    }
}
}
