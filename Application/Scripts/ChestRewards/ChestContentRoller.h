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

// Draws the content of chests, without giving it to the player. The result is empty if there is nothing that could be
// drawn.
class ChestContentRoller final : public Service
{
public:
    ChestContentRoller(ISaveStateController& saveState, PossibleRewards& rewards, IPetsController& pets,
                       IRemoteConfigController& remoteConfig, Random& random)
        : _saveState(saveState), _rewards(rewards), _pets(pets), _remoteConfig(remoteConfig), _random(random)
    {
    }

    // Draws the content of the next chest that the player opens. The chances depend on how many chests were opened
    // before, not on the chest's type.
    Task<Asset<IRewardConfig>> RollChestContent(CancellationToken ct);
    // Draws one of the chest's pools by weight, and then one of its rewards. Avatars, pets and things to wear that the
    // player owns are left out, and so are all pets until the player has unlocked pets.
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
