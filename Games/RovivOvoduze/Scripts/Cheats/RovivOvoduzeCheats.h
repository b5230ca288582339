/*
 * Declares a cheats page and the installer that binds its controller. The page does nothing until
 * `Setup` has given it the record on which its buttons act.
 */
#pragma once

#include "Application/Scripts/Cheats/CheatsInstallerBase.h"
#include "Application/Scripts/Cheats/CheatsPageUI.h"
#include "Engine/Core/Ref.h"

namespace Corvalenta
{
class Button;
class Container;
class FieldVisitor;
class InputField;
}

namespace Corvalenta::RovivOvoduze
{
class RestaurantRecord;

// Sets the restaurant's money, and two flags that open further items.
class RovivOvoduzeCheatsPageUI final : public Application::CheatsPageUI
{
public:
    void Fields(FieldVisitor& visit) override;

    // The button handlers keep `record` by reference, so it must live as long as they can be
    // called.
    void Setup(RestaurantRecord& record);

private:
    void ApplyCoins(RestaurantRecord& record);

    Ref<InputField> _coinsAmount;
    Ref<Button> _applyButton;
    Ref<Button> _unlockCleaning1;
    Ref<Button> _unlockCleaning2; // marks the cashier as hired
};

struct RovivOvoduzeCheatsInstaller : Application::CheatsInstallerBase<RovivOvoduzeCheatsInstaller>
{
    void InstallCheatBindings(Container& container) const;
};
}
