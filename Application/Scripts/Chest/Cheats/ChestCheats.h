/*
 * Declares the chest page of the developers' menu and the installer that binds its controller.
 */
#pragma once

#include "Application/Scripts/Cheats/CheatsInstallerBase.h"
#include "Application/Scripts/Cheats/CheatsPageUI.h"

namespace Corvalenta
{
class Button;
}

namespace Corvalenta::Application
{
class ISaveStateController;

class ChestCheatsPageUI final : public CheatsPageUI
{
public:
    void Fields(FieldVisitor& visit) override;
    // The button's handler keeps this reference, so the save state controller must outlive the
    // subscription.
    void Setup(ISaveStateController& saveState);

private:
    Ref<Button> _addPendingRewardChestButton; // the player is offered the chest at the next start
};

struct ChestCheatsInstaller : CheatsInstallerBase<ChestCheatsInstaller>
{
    void InstallCheatBindings(Container& container) const;
};
}
