#pragma once

#include "Application/Scripts/Rewards/IRewardConfig.h"
#include "Engine/Content/AssetKey.h"
#include "Engine/Services/Service.h"
#include "Utils/Scope.h"

#include <vector>

namespace Corvalenta::Application
{
class ISaveStateController;

// For whoever chooses a reward, and leaves out what is of no use to the player.
class PossibleRewards final : public Service, public IInitializable
{
public:
    explicit PossibleRewards(ISaveStateController& saveState) : _saveState(saveState) {}

    void Initialize() override { _forOwned = _forOwnedKey.Load(); }

    // An avatar, a pet or something to wear that the player has already.
    bool IsOwned(const IRewardConfig& reward) const;
    // The reward, or what is given in its place where he owns it. Null stays null.
    const IRewardConfig* UnlessOwned(const IRewardConfig* reward) const;

    // Those that load, in their order, without what he owns and without things that are promised to him. All are
    // loaded at the same time.
    Task<std::vector<Asset<IRewardConfig>>> Load(std::vector<AssetKey<IRewardConfig>> rewards, CancellationToken ct);
    // Somebody is about to give it, for as long as the result lives.
    Utils::Scope Promise(const IRewardConfig& reward);

private:
    // He can always use more of what has an amount.
    bool IsPromisedThing(const IRewardConfig& reward) const;

    ISaveStateController& _saveState;
    AssetKey<IRewardConfig> _forOwnedKey{"Application/Rewards/ForOwned"};
    Asset<IRewardConfig> _forOwned;
    std::vector<const IRewardConfig*> _promised;
};
}
