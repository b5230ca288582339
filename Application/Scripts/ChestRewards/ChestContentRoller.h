#pragma once

#include "Application/Scripts/Rewards/IRewardConfig.h"
#include "Engine/Content/Asset.h"
#include "Engine/Services/Service.h"

#include <string>

namespace Corvalenta
{
class Random;
}

namespace Corvalenta::Application
{
class IChestConfig;
class IPetsController;
class IRemoteConfigController;
class ISaveStateController;
class PossibleRewards;

// Decides what a chest holds; it gives nothing. Where there is nothing to draw, the result is empty.
class ChestContentRoller final : public Service
{
public:
    ChestContentRoller(ISaveStateController& saveState, PossibleRewards& rewards, IPetsController& pets,
                       IRemoteConfigController& remoteConfig, Random& random)
        : _saveState(saveState), _rewards(rewards), _pets(pets), _remoteConfig(remoteConfig), _random(random)
    {
    }

    // For the next chest that is opened: that goes by how many came before it, whatever its type.
    Task<Asset<IRewardConfig>> RollChestContent(CancellationToken ct);
    // A pool by its weight, then one of its rewards. Nothing to wear and no avatar or pet that the player has, nor any
    // pet too early.
    Task<Asset<IRewardConfig>> RollRewardFromChest(const IChestConfig& chest, CancellationToken ct);

private:
    std::string NextChestKey() const;

    ISaveStateController& _saveState;
    PossibleRewards& _rewards;
    IPetsController& _pets;
    IRemoteConfigController& _remoteConfig;
    Random& _random;
};
}
