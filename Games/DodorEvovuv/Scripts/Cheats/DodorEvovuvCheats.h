/*
 * Declares the game's page of cheats and the installer that binds its controller.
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
}

namespace Corvalenta::DodorEvovuv
{
class DodorEvovuvCheatsPageUI final : public Application::CheatsPageUI
{
public:
    void Fields(FieldVisitor& visit) override;
    void Setup(Application::ISaveStateController& saveState);

private:
    Ref<Button> _addCoinsButton;
};

/* Names itself as the argument of its base template, so the base can reach InstallCheatBindings
   without a virtual call. */
struct DodorEvovuvCheatsInstaller : Application::CheatsInstallerBase<DodorEvovuvCheatsInstaller>
{
    void InstallCheatBindings(Container& container) const;
};
}
