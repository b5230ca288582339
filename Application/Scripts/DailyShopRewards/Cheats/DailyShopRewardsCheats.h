/*
 * Declares the cheat page for the daily shop offers and the installer that binds it. Setup hands
 * the page its save state, fills its texts and connects its buttons, so it must be called before
 * the page is of use.
 */
#pragma once

#include "Application/Scripts/Cheats/CheatsInstallerBase.h"
#include "Application/Scripts/Cheats/CheatsPageUI.h"

namespace Corvalenta
{
class Button;
class Text;
}

namespace Corvalenta::Application
{
class ISaveStateController;

class DailyShopRewardsCheatsPageUI final : public CheatsPageUI
{
public:
    void Fields(FieldVisitor& visit) override;
    void Setup(ISaveStateController& saveState);

private:
    void UpdateUIData(ISaveStateController& saveState);

    Ref<Text> _currentClaimTimeValue;
    Ref<Button> _resetLastClaimTimeButton;
    Ref<Text> _adWatches;
    Ref<Button> _resetAdWatchesButton;
};

struct DailyShopRewardsCheatsInstaller : CheatsInstallerBase<DailyShopRewardsCheatsInstaller>
{
    void InstallCheatBindings(Container& container) const;
};
}
