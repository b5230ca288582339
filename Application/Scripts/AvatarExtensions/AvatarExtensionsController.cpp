/*
 * Keeps the live data that subscribers watch in step with the saved record. A change goes to the
 * save state as a command, and `UpdateExtensions` then copies the result back, so no method edits
 * the live data directly. Kinds enter the map from the save or through a registered handler, and
 * are not removed again. Rewards take another path: `GetHandler` finds the handler of the reward's
 * kind and lets it create the object that gives the reward.
 */
#include "Application/Scripts/AvatarExtensions/AvatarExtensionsController.h"

#include "Application/Scripts/AvatarExtensions/AvatarExtensionsAnalyticsController.h"
#include "Application/Scripts/AvatarExtensions/IAvatarExtensionsHandler.h"
#include "Application/Scripts/Avatars/AvatarsCommands.h"
#include "Application/Scripts/Avatars/IAvatarBehaviour.h"
#include "Application/Scripts/Avatars/ModelSlot.h"
#include "Application/Scripts/Rewards/IAvatarExtensionRewardConfig.h"
#include "Application/Scripts/Rewards/RewardHandler.h"
#include "Application/Scripts/SaveState/ApplicationSaveState.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Utils/Options/Contains.h"

#include <algorithm>

namespace Corvalenta::Application
{
// The live data is filled before this object offers itself as a source of reward handlers.
void AvatarExtensionsController::Initialize()
{
    UpdateExtensions();
    _rewardRegistration = _rewards.RegisterRewardHandlerProvider(*this);
}

// Has to follow each `ModifyState`, or subscribers keep seeing the old state. A kind that is only
// in the save gets its entry here, while one that is only registered stays as it is.
void AvatarExtensionsController::UpdateExtensions()
{
    for (const auto& [type, record] : *_saveState.GetCurrentState().AvatarsSaveState->UnlockedAvatarExtensions)
    {
        _ownedExtensions[type].Update(record);
    }
}

// The pointer stays valid as long as this controller: entries of a `std::map` do not move when
// others are added, and none is erased.
const IAvatarExtensionData* AvatarExtensionsController::GetExtensionsByType(std::string_view type) const
{
    const auto data = _ownedExtensions.find(type);
    return data != _ownedExtensions.end() ? &data->second : nullptr;
}

bool AvatarExtensionsController::OwnsExtensionByType(std::string_view type, const Id& id) const
{
    const IAvatarExtensionData* const data = GetExtensionsByType(type);
    return data && Utils::Contains(data->Items(), id);
}

void AvatarExtensionsController::ClaimAvatarExtension(std::string_view type, const Id& id)
{
    // The command saves the thing and the report goes out before `UpdateExtensions` runs, so
    // subscribers that react to the new item find it already saved.
    _saveState.ModifyState(
        UnlockAvatarExtensionCommand{.ExtensionType = std::string{type}, .Extension = id, .IsNew = true});
    _analytics.SendAvatarExtensionObtained(type, id);
    UpdateExtensions();
}

void AvatarExtensionsController::EquipExtension(std::string_view type, std::optional<Id> id)
{
    // A kind that is neither saved nor registered is ignored: nothing is saved or reported.
    if (GetExtensionsByType(type))
    {
        _saveState.ModifyState(SetCurrentExtensionCommand{std::string{type}, id});
        _analytics.AvatarExtensionEquipped(type, id);
        UpdateExtensions();
    }
}

void AvatarExtensionsController::ClearNewByType(std::string_view type)
{
    _saveState.ModifyState(ClearNewExtensionsByTypeCommand{std::string{type}});
    UpdateExtensions();
}

std::vector<std::string>
AvatarExtensionsController::ResetUnapplicableExtensions(std::vector<const IAvatarExtension*> extensions)
{
    std::vector<std::string> wearable = FilterUnallowedExtensions(std::move(extensions));
    // Every known kind without a slot is cleared, even if nothing of it is worn. With "Hats" and
    // "Outfits" known and an avatar that has only a slot for hats, "Outfits" is set to empty and
    // "Hats" is left alone. These changes are not reported to analytics.
    for (const auto& [type, data] : _ownedExtensions)
    {
        if (!Utils::Contains(wearable, type))
        {
            _saveState.ModifyState(SetCurrentExtensionCommand{type, std::nullopt});
        }
    }
    // Done once after the loop, so subscribers are told only when all kinds have been saved.
    UpdateExtensions();
    return wearable;
}

// Returns one kind for each extension, in the given order and with duplicates kept. The pointers
// must not be null.
std::vector<std::string>
AvatarExtensionsController::FilterUnallowedExtensions(std::vector<const IAvatarExtension*> extensions) const
{
    std::vector<std::string> wearable;
    for (const IAvatarExtension* const extension : extensions)
    {
        wearable.emplace_back(extension->ExtensionType());
    }
    return wearable;
}

// Only the pointer is kept, so the handler has to unregister before it is destroyed.
void AvatarExtensionsController::RegisterExtensionHandler(IAvatarExtensionsHandler& handler)
{
    _handlers.push_back(&handler);
    // Adds an empty entry, so that the kind can be equipped and watched before the player owns any
    // of it. An entry already filled from the save is left untouched, so handlers may register
    // before or after `Initialize`.
    _ownedExtensions.try_emplace(handler.GetExtensionType());
}

// The kind's data stays, so pointers from `GetExtensionsByType` remain valid. An unknown handler
// is ignored.
void AvatarExtensionsController::UnregisterExtensionHandler(IAvatarExtensionsHandler& handler)
{
    if (const auto found = std::ranges::find(_handlers, &handler); found != _handlers.end())
    {
        _handlers.erase(found);
    }
}

// Empty if the reward is not a wearable thing or no handler is registered for its kind. If two
// handlers share a kind, the one registered first is used.
Owned<RewardHandler> AvatarExtensionsController::GetHandler(const IRewardConfig& rewardConfig)
{
    if (const auto* const reward = dynamic_cast<const IAvatarExtensionRewardConfig*>(&rewardConfig))
    {
        const auto handler =
            std::ranges::find(_handlers, reward->ExtensionType(), &IAvatarExtensionsHandler::GetExtensionType);
        if (handler != _handlers.end())
        {
            return (*handler)->GetRewardHandler(*reward);
        }
    }
    return {};
}

LabelledConfigs<IAvatarExtensionConfig>& AvatarExtensionsController::ConfigsOf(const std::string& configKey)
{
    // Creates the set of configurations on the first request for a label and returns the same one
    // afterwards. The reference stays valid when other labels are added.
    return _configs.try_emplace(configKey, configKey).first->second;
}

auto AvatarExtensionsController::GetExtensionConfig(Id id, std::string configKey, std::string type,
                                                    CancellationToken ct) -> Task<Config>
{
    return ConfigsOf(configKey).Get(id.Id, std::move(ct));
}

auto AvatarExtensionsController::GetAllExtensionConfigs(std::string type, std::string configKey, CancellationToken ct)
    -> Task<std::vector<Config>>
{
    return ConfigsOf(configKey).GetAll(std::move(ct));
}

// The strings are taken by value because they must outlive the caller's own while the task is
// suspended. `slot` is a reference, so the node has to exist until the task ends.
Task<Node*> AvatarExtensionsController::AttachCurrentToObject(Node& slot, std::string configKey, std::string type,
                                                              CancellationToken ct)
{
    const IAvatarExtensionData* const data = GetExtensionsByType(type);
    if (!data)
    {
        // An unknown kind leaves the children of `slot` as they are.
        co_return nullptr;
    }
    // What the player wears is read once, before loading. If it changes meanwhile, the model is
    // not updated until the next call.
    co_return co_await ReplaceModel(slot, LoadPrefab(ConfigsOf(configKey).Get(TextOf(data->Current()), ct), ct), ct);
}
}
