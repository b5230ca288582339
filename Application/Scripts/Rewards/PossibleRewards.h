#pragma once

#include "Application/Scripts/Rewards/IRewardConfig.h"
#include "Engine/Content/AssetKey.h"
#include "Engine/Services/Service.h"
#include "Utils/Scope.h"

#include <vector>

namespace Corvalenta::Application
{
class ISaveStateController;

// Finds out which rewards are of use to the player, for everything that chooses or offers rewards.
class PossibleRewards final : public Service, public IInitializable
{
public:
    explicit PossibleRewards(ISaveStateController& saveState) : _saveState(saveState) {}

    void Initialize() override { _forOwned = _forOwnedKey.Load(); }

    // Whether the reward gives an avatar, a pet or something to wear that the player already owns.
    bool IsOwned(const IRewardConfig& reward) const;
    // Returns `reward`, or a replacement for it if the player already owns what it gives. Null stays null.
    const IRewardConfig* UnlessOwned(const IRewardConfig* reward) const;

    // Loads all rewards at the same time, and returns those of use in their order. Left out are rewards that fail to
    // load, and things that the player owns or that a loaded handler is about to give.
    Task<std::vector<Asset<IRewardConfig>>> Load(std::vector<AssetKey<IRewardConfig>> rewards, CancellationToken ct);
    // Marks `reward` as about to be given for as long as the result lives, so that nobody else chooses the same thing.
    Utils::Scope Promise(const IRewardConfig& reward);

private:
    // Always false for rewards with an amount, because the player can use any number of them.
    bool IsPromisedThing(const IRewardConfig& reward) const;

    ISaveStateController& _saveState;
    AssetKey<IRewardConfig> _forOwnedKey{"Application/Rewards/ForOwned"};
    Asset<IRewardConfig> _forOwned;
    std::vector<const IRewardConfig*> _promised;
};
}
