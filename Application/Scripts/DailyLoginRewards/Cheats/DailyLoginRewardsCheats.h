/*
 * Declares the cheat page for the daily rewards and the installer that binds it.
 */
#pragma once

#include "Application/Scripts/Cheats/CheatsInstallerBase.h"
#include "Application/Scripts/Cheats/CheatsPageUI.h"

namespace Corvalenta
{
class Button;
class InputField;
class Text;
}

namespace Corvalenta::Application
{
class ISaveStateController;

class DailyLoginRewardsCheatsPageUI final : public CheatsPageUI
{
public:
    void Fields(FieldVisitor& visit) override;
    /* Subscribes to the save state and to the controls, so a second call would add to what the
       first one set up. */
    void Setup(ISaveStateController& saveState);

private:
    void UpdateUIData(ISaveStateController& saveState);

    Ref<Text> _currentClaimTimeValue;
    Ref<Button> _resetLastClaimTimeButton;
    Ref<InputField> _claimCounterInputField;
};

/* Passes itself to its base as a template argument, which lets the base reach
   `InstallCheatBindings` although it is not virtual. */
struct DailyLoginRewardsCheatsInstaller : CheatsInstallerBase<DailyLoginRewardsCheatsInstaller>
{
    void InstallCheatBindings(Container& container) const;
};
}
