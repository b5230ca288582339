/*
 * Adds a pet to the player's pets when it is claimed, and shows its model and texts afterwards.
 */
#include "Application/Scripts/Rewards/PetReward.h"

#include "Application/Scripts/ChestRewards/RewardsUI.h"
#include "Application/Scripts/Pets/IPetsController.h"
#include "Application/Scripts/Rewards/IRewardsAnalyticsController.h"
#include "Application/Scripts/UI/IUIController.h"
#include "Engine/Fields/Fields.h"

namespace Corvalenta::Application
{
FIELDS(PetRewardConfig, _petConfig)
REGISTER(PetRewardConfig)

void PetRewardHandler::Give(const IPetConfig& pet)
{
    _pets.AddPet(pet.Id(), /*isNewPet=*/true);
    _analytics.SendPetRewardClaimed(pet.Id());
}

Task<> PetRewardHandler::Present(const IPetConfig& pet, CancellationToken ct)
{
    // Without visuals the screen is skipped, but the pet has already been given. `visuals` lives
    // until the screen's task has finished, which keeps it available while its model is in use.
    if (const auto visuals = co_await pet.LoadPetVisuals(ct))
    {
        co_await _ui.ShowUI(std::make_shared<RewardsUIHandle>(visuals->Model(), pet.PetName(), pet.Description(),
                                                              /*isPremium=*/false, RewardTypes::Pet),
                            ct);
    }
}
}
