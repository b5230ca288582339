/*
 * Connects the reward popup with the save state: callers open it through the public interface, and
 * the popup asks back through a private one whether an item is owned. The popup itself thus needs
 * no access to the save state.
 */
#pragma once

#include "Application/Scripts/RewardInfoPopup/IRewardInfoPopupController.h"
#include "Application/Scripts/RewardInfoPopup/RewardInfoPopupUI.h"
#include "Engine/Services/Service.h"

namespace Corvalenta::Application
{
class ISaveStateController;
class IUIController;

class RewardInfoPopupController final : public Service,
                                        public IRewardInfoPopupController,
                                        private RewardInfoPopupUIHandle::ICallbacks
{
public:
    RewardInfoPopupController(IUIController& uiController, ISaveStateController& saveStateController)
        : _uiController(uiController), _saveStateController(saveStateController)
    {
    }

    Task<> ShowRewardInfoPopup(std::string title, const IRollableRewardConfig& rewards, CancellationToken ct) override;

private:
    /* Private here, but the popup can call it through `ICallbacks`. */
    bool OwnsExtension(const std::string& extensionType, const IAvatarExtensionConfig& config) const override;

    IUIController& _uiController;
    ISaveStateController& _saveStateController;
};
}
