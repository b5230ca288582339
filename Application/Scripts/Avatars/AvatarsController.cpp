/*
 * Keeps track of the avatars that the player owns, the one worn and whether some are new.
 * `Initialize` copies the saved record into members that hold the live values. After that, methods
 * change the record through commands first and then bring those members in line. The class also
 * loads configs, icons and models for other code, and makes the handlers for avatar rewards.
 */
#include "Application/Scripts/Avatars/AvatarsController.h"

#include "Application/Scripts/Avatars/AvatarsAnalyticsController.h"
#include "Application/Scripts/Avatars/AvatarsCommands.h"
#include "Application/Scripts/Avatars/IAvatarBehaviour.h"
#include "Application/Scripts/Avatars/ModelSlot.h"
#include "Application/Scripts/Rewards/AvatarReward.h"
#include "Application/Scripts/SaveState/ApplicationSaveState.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Engine/Core/Log.h"
#include "Engine/Tasks/Flows.h"

namespace Corvalenta::Application
{
namespace
{
// The value of all entries in `_ownedAvatars`, of which only the keys have a meaning.
constexpr bool NoMeaning = false;
}

AvatarsController::AvatarsController(ISaveStateController& saveState, AvatarsAnalyticsController& analytics,
                                     IRewardsController& rewards, RewardHandlers& rewardHandlers)
    : _saveState(saveState), _analytics(analytics), _rewards(rewards), _rewardHandlers(rewardHandlers)
{
}

void AvatarsController::Initialize()
{
    _rewardRegistration = _rewards.RegisterRewardHandlerProvider(*this);
    for (const std::string& id : *Record().UnlockedAvatars)
    {
        _ownedAvatars.Set(AvatarId{id}, NoMeaning);
    }

    const std::optional<std::string> current = Record().Current;
    // An empty list means that no avatar has been unlocked yet, which needs no warning; a saved
    // avatar without a config does.
    if (Record().UnlockedAvatars->empty())
    {
        WearDefaultAvatar();
    }
    else if (!current || !_configs.Contains(*current))
    {
        LogWarning("The saved avatar '{}' does not exist: the player wears the default one.", current.value_or(""));
        WearDefaultAvatar();
    }
    else
    {
        _currentAvatar.Set(AvatarId{current});
    }
    UpdateHasNewAvatars();
}

// Looks the record up on each call, so that reads after `ModifyState` see the new state.
const AvatarsSaveState& AvatarsController::Record() const
{
    return *_saveState.GetCurrentState().AvatarsSaveState;
}

void AvatarsController::WearDefaultAvatar()
{
    // Nothing is reported: the player has not chosen this avatar, and analytics are not set up yet.
    _saveState.ModifyState(UnlockAvatarCommand{.Avatar = DefaultAvatarId, .IsNewAvatar = false});
    _saveState.ModifyState(SetCurrentAvatarCommand{DefaultAvatarId});
    _ownedAvatars.Set(DefaultAvatarId, NoMeaning);
    _currentAvatar.Set(DefaultAvatarId);
}

void AvatarsController::UpdateHasNewAvatars()
{
    _hasNewAvatars.Set(!Record().NewItems->empty());
}

void AvatarsController::AddAvatar(const AvatarId& avatarId, bool isNewAvatar)
{
    _saveState.ModifyState(UnlockAvatarCommand{avatarId, isNewAvatar});
    // For an avatar that is owned already, no event is sent and the new mark is not updated, but
    // `_avatarUnlocked` is still raised.
    if (!OwnsAvatar(avatarId))
    {
        if (avatarId.Value)
        {
            _ownedAvatars.Set(avatarId, NoMeaning);
        }
        _analytics.SendAvatarObtained(avatarId);
        UpdateHasNewAvatars();
    }
    _avatarUnlocked.Raise(avatarId);
}

void AvatarsController::SetAvatarUsed(const AvatarId& avatarToSet)
{
    _saveState.ModifyState(SetCurrentAvatarCommand{avatarToSet});
    _analytics.SendAvatarSelected(avatarToSet);
    // Reads the id back from the record, since the command replaces an empty one: passing no
    // avatar gives `default` here, while analytics gets the id as passed.
    _currentAvatar.Set(AvatarId{Record().Current});
}

void AvatarsController::ClearNewAvatars()
{
    // The qualifier is needed: inside the class, the plain name means this method.
    _saveState.ModifyState(Application::ClearNewAvatars{});
    _analytics.SendAvatarsSeen();
    UpdateHasNewAvatars();
}

Task<Asset<IAvatarConfig>> AvatarsController::GetAvatarConfig(AvatarId avatarId, CancellationToken ct)
{
    return _configs.Get(avatarId.Value, std::move(ct));
}

Task<std::vector<Asset<IAvatarConfig>>> AvatarsController::GetAllAvatarConfigs(CancellationToken ct)
{
    return _configs.GetAll(std::move(ct));
}

// Loads the icons together and returns those that arrived, in the order of `entries`. The result
// can be shorter: if the second of three icons is missing, it holds the first and the third with
// their ids. It is empty if the target node is gone by then.
Task<std::vector<AvatarIcon>> AvatarsController::GetIconsForAvatarsWithDisposalTarget(std::vector<AvatarId> entries,
                                                                                      Node& attachedForDisposal,
                                                                                      CancellationToken ct)
{
    // Turns false if the node is destroyed during the wait, which the plain reference could not
    // show.
    const Ref<Node> target = attachedForDisposal;
    std::vector<Task<Asset<Node>>> loads;
    for (const AvatarId& id : entries)
    {
        loads.push_back(LoadIcon(id, ct));
    }
    const std::vector<Asset<Node>> loaded = co_await WhenAll(std::move(loads));

    std::vector<AvatarIcon> icons;
    for (std::size_t i = 0; i < entries.size(); ++i)
    {
        if (loaded[i] && target)
        {
            loaded[i].KeepFor(*target);
            icons.push_back({entries[i], Template<Node>{loaded[i]}});
        }
    }
    co_return icons;
}

Task<Asset<Node>> AvatarsController::LoadIcon(AvatarId avatarId, CancellationToken ct)
{
    const Asset<IAvatarConfig> config = co_await GetAvatarConfig(avatarId, ct);
    // `Load` takes no token, so a cancelled request has to stop here.
    ct.ThrowIfCancelled();
    co_return config ? co_await config->AvatarIcon().Load() : Asset<Node>{};
}

Task<IAvatarBehaviour*> AvatarsController::UpdateAvatar(Node& root, CancellationToken ct)
{
    // Uses the avatar worn at the time of the call; a change during the load does not affect it.
    return UpdateAvatar(_currentAvatar.Get(), root, std::move(ct));
}

Task<IAvatarBehaviour*> AvatarsController::UpdateAvatar(AvatarId avatarId, Node& root, CancellationToken ct)
{
    const Node* const model = co_await ReplaceModel(root, LoadPrefab(GetAvatarConfig(avatarId, ct), ct), ct);
    // Null tells the caller that no model was put under `root`.
    co_return model ? model->Get<IAvatarBehaviour>() : nullptr;
}

Owned<RewardHandler> AvatarsController::GetHandler(const IRewardConfig& rewardConfig)
{
    if (const auto* const avatar = dynamic_cast<const IAvatarRewardConfig*>(&rewardConfig))
    {
        return _rewardHandlers.Create(*avatar);
    }
    // A reward of another kind gets an empty handler.
    return {};
}
}
