/*
 * Filters rewards by what the player owns, according to the save state, and by what loaded
 * handlers have promised to give. Ownership is decided from asset keys, promises from the address
 * of the configuration. A promise lasts as long as the scope returned for it.
 */
#include "Application/Scripts/Rewards/PossibleRewards.h"

#include "Application/Scripts/Avatars/AvatarsSaveState.h"
#include "Application/Scripts/Pets/PetsSaveState.h"
#include "Application/Scripts/Rewards/AvatarReward.h"
#include "Application/Scripts/Rewards/IAvatarExtensionRewardConfig.h"
#include "Application/Scripts/Rewards/PetReward.h"
#include "Application/Scripts/SaveState/ApplicationSaveState.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Engine/Core/Ref.h"
#include "Engine/Tasks/Flows.h"
#include "Utils/Options/Contains.h"

#include <algorithm>

namespace Corvalenta::Application
{
// Nothing has to be loaded for this answer: the configurations of all these things have their ids as asset keys.
bool PossibleRewards::IsOwned(const IRewardConfig& reward) const
{
    const ApplicationSaveState& state = _saveState.GetCurrentState();
    if (const auto* const extension = dynamic_cast<const IAvatarExtensionRewardConfig*>(&reward))
    {
        return state.AvatarsSaveState->OwnsItem(extension->ExtensionType(), extension->Config().Key);
    }
    if (const auto* const avatar = dynamic_cast<const IAvatarRewardConfig*>(&reward))
    {
        return Utils::Contains(*state.AvatarsSaveState->UnlockedAvatars, avatar->AvatarConfig().Key);
    }
    const auto* const pet = dynamic_cast<const IPetRewardConfig*>(&reward);
    // The last kind tested: anything that is not a pet, such as gems, gives false here and never
    // counts as owned.
    return pet && Utils::Contains(*state.PetsSaveState->UnlockedPets, pet->PetConfig().Key);
}

const IRewardConfig* PossibleRewards::UnlessOwned(const IRewardConfig* reward) const
{
    // If no replacement is available, an owned reward is returned unchanged. The replacement
    // itself is not tested for ownership. It belongs to `_forOwned`, so callers must not use it
    // after this service is gone.
    return reward && _forOwned && IsOwned(*reward) ? _forOwned.Get() : reward;
}

Task<std::vector<Asset<IRewardConfig>>> PossibleRewards::Load(std::vector<AssetKey<IRewardConfig>> rewards,
                                                              CancellationToken ct)
{
    std::vector<Asset<IRewardConfig>> possible;
    // Requests every asset before the first wait, so that the loop below takes about as long as
    // the slowest load and not the sum of them all.
    std::ranges::transform(rewards, std::back_inserter(possible), &AssetKey<IRewardConfig>::Load);
    for (const Asset<IRewardConfig>& reward : possible)
    {
        co_await reward;
    }
    // Filtering comes after the last wait, so things that were gained or promised during loading
    // are left out too. The null test must come first, because the other two dereference the
    // asset.
    std::erase_if(possible, [this](const Asset<IRewardConfig>& reward)
                  { return !reward || IsOwned(*reward) || IsPromisedThing(*reward); });
    co_return possible;
}

bool PossibleRewards::IsPromisedThing(const IRewardConfig& reward) const
{
    return !dynamic_cast<const IRewardWithAmount*>(&reward) && Utils::Contains(_promised, &reward);
}

Utils::Scope PossibleRewards::Promise(const IRewardConfig& reward)
{
    // The same reward may be promised more than once, and each call adds an entry of its own.
    _promised.push_back(&reward);
    // A handler may outlive this service when the application ends.
    return Utils::Scope{[self = Ref{*this}, &reward]
                        {
                            if (self)
                            {
                                // Removes a single entry. A reward promised twice stays promised
                                // until both scopes have ended.
                                self->_promised.erase(std::ranges::find(self->_promised, &reward));
                            }
                        }};
}
}
