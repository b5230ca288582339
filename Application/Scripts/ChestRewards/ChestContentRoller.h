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
class IPetRewardConfig;
class IPetsController;
class IRemoteConfigController;
class ISaveStateController;

// Decides what a chest holds; it gives nothing. Where there is nothing to draw, the result is empty.
class ChestContentRoller final : public Service
{
public:
    ChestContentRoller(ISaveStateController& saveState, IPetsController& pets, IRemoteConfigController& remoteConfig,
                       Random& random)
        : _saveState(saveState), _pets(pets), _remoteConfig(remoteConfig), _random(random)
    {
    }

    // For the next chest that is opened: that goes by how many came before it, whatever its type.
    Task<Asset<IRewardConfig>> RollChestContent(CancellationToken ct);
    // A pool by its weight, then one of its rewards. Never a hat or pet that the player has, nor any pet too early.
    Task<Asset<IRewardConfig>> RollRewardFromChest(const IChestConfig& chest, CancellationToken ct);

private:
    std::string NextChestKey() const;
    Task<bool> IsRewardConfigAPossibleReward(const IRewardConfig& reward, CancellationToken ct);

    ISaveStateController& _saveState;
    IPetsController& _pets;
    IRemoteConfigController& _remoteConfig;
    Random& _random;
};
}
