/*
 * Opens the popup about possible rewards and tells it, from the save state, which of them the
 * player already owns.
 */
#include "Application/Scripts/RewardInfoPopup/RewardInfoPopupController.h"

#include "Application/Scripts/AvatarExtensions/IAvatarExtensionConfig.h"
#include "Application/Scripts/Avatars/AvatarsSaveState.h"
#include "Application/Scripts/SaveState/ApplicationSaveState.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Application/Scripts/UI/IUIController.h"

namespace Corvalenta::Application
{
Task<> RewardInfoPopupController::ShowRewardInfoPopup(std::string title, const IRollableRewardConfig& rewards,
                                                      CancellationToken ct)
{
    // The callback interface is a private base, so the conversion has to happen here;
    // `std::make_shared` would have no access to it.
    const ICallbacks& callbacks = *this;
    // The handle refers to `rewards` without copying them, so they must outlive the popup.
    return _uiController.ShowUI(std::make_shared<RewardInfoPopupUIHandle>(rewards, std::move(title), callbacks),
                                std::move(ct));
}

bool RewardInfoPopupController::OwnsExtension(const std::string& extensionType,
                                              const IAvatarExtensionConfig& config) const
{
    return _saveStateController.GetCurrentState().AvatarsSaveState->OwnsItem(extensionType, config.Id().Id);
}
}
