/*
 * Carries out a reward that consists of a hat. `Give` adds the hat and reports the claim, while
 * `Present` shows it and may then put it on the avatar. The saved flag `FirstHatEquipDone` limits
 * this automatic equipping to one time.
 */
#include "Application/Scripts/Hats/HatReward.h"

#include "Application/Scripts/Hats/IHatsController.h"
#include "Application/Scripts/Rewards/RewardTypes.h"
#include "Application/Scripts/SaveState/ApplicationSaveState.h"
#include "Application/Scripts/SaveState/FirstTimeUserExperienceCommands.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Application/Scripts/SaveState/SaveStateQueries.h"
#include "Engine/Fields/Fields.h"

namespace Corvalenta::Application
{
void HatRewardConfig::Fields(FieldVisitor& visit)
{
    visit("_hatConfig", _config);
}
REGISTER(HatRewardConfig)

HatRewardHandler::HatRewardHandler(const IHatRewardConfig& reward, IHatsController& hats,
                                   ISaveStateController& saveState, IRewardsAnalyticsController& analytics,
                                   IUIController& ui)
    : ExtensionRewardHandler(reward, RewardTypes::Hat, ui), _hats(hats), _saveState(saveState), _analytics(analytics)
{
}

void HatRewardHandler::Give(const IAvatarExtensionConfig& config)
{
    _hats.AddHat(config.Id(), /*isNewHat=*/true);
    _analytics.SendHatRewardClaimed(config.Id());
}

Task<> HatRewardHandler::Present(const IAvatarExtensionConfig& config, CancellationToken ct)
{
    // The shared presentation is awaited first, so the avatar does not change while it is still
    // running.
    co_await ExtensionRewardHandler::Present(config, ct);
    co_await EquipFirstHatIfNonEquipped(config.Id(), ct);
}

Task<> HatRewardHandler::EquipFirstHatIfNonEquipped(AvatarExtensionId hatId, CancellationToken ct)
{
    // Once the flag is set, later rewards leave the avatar alone, even if the player has taken his
    // hat off again.
    if (_saveState.GetCurrentState().FirstTimeUserExperienceSaveState->FirstHatEquipDone)
    {
        co_return;
    }
    const Asset<IAvatarExtensionConfig> worn = co_await GetPlayerHatConfig(_saveState.GetCurrentState(), _hats, ct);
    // The load above may outlast the screen. A cancelled call must neither change the hat nor use
    // up the one automatic equip.
    ct.ThrowIfCancelled();
    if (!worn)
    {
        _hats.SetHatUsed(hatId);
        // Set only if a hat was put on here. A player who already wears one does not use up the
        // flag: if he takes it off later, the next hat reward can still equip its hat.
        _saveState.ModifyState(FirstHatEquipSaveCommand{.FirstEquipDone = true});
    }
}
}
