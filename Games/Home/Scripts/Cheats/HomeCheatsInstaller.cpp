/*
 * Gives developers two key shortcuts and a cheats page for Home. The installer binds one
 * controller, which looks at the keys on each tick and hands the save state to its page in Setup.
 * Changes to saved data go through small commands, which the save state controller applies to the
 * part of the state that their Execute takes.
 */
#include "Games/Home/Scripts/Cheats/HomeCheatsInstaller.h"

#include "Application/Scripts/Cheats/CheatsPageUI.h"
#include "Application/Scripts/Cheats/GameCheatsPageController.h"
#include "Application/Scripts/Cheats/ICheatsController.h"
#include "Application/Scripts/SaveState/ApplicationSaveState.h"
#include "Application/Scripts/SaveState/FirstTimeUserExperienceSaveState.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Application/Scripts/SoftCurrency/ISoftCurrencyController.h"
#include "Engine/Core/Ref.h"
#include "Engine/Engine.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Input/InputEvent.h"
#include "Engine/Services/Service.h"
#include "Engine/UI/Button.h"
#include "Games/Home/Scripts/HomeController.h"
#include "Games/Home/Scripts/SaveState/HomeSaveState.h"
#include "Utils/DeveloperKeys.h"

namespace Corvalenta::Home
{
namespace
{
// Takes away only the coins.
struct ResetAllProgressCommand
{
    void Execute(Application::ApplicationSaveState& state) const { state.SoftCurrency = 0; }
};

// Clears this one flag and leaves the rest of the record as it is.
struct ResetItemTutorialFlagSaveStateCommand
{
    void Execute(Application::FirstTimeUserExperienceSaveState& record) const { record.HasSeenItemTutorial = false; }
};

class HomeCheatsPageUI final : public Application::CheatsPageUI
{
public:
    void Fields(FieldVisitor& visit) override;

    void Setup(Application::ISaveStateController& saveState)
    {
        // The lambda keeps a reference, so the save state controller must live as long as the
        // button can be clicked.
        _clearItemTutorialButton->Clicked.Subscribe(
            this, [&saveState] { saveState.ModifyState(ResetItemTutorialFlagSaveStateCommand{}); });
    }

private:
    Ref<Button> _clearItemTutorialButton;
};

COMPONENT(HomeCheatsPageUI, CheatsPageUI, _clearItemTutorialButton)

// For developers. The key R starts Home again; with Shift it also takes away all coins.
class HomeCheatsController final : public Application::GameCheatsPageController<HomeCheatsPageUI>, public ITickable
{
public:
    HomeCheatsController(Application::ICheatsController& cheats, HomeController& home,
                         Application::ISaveStateController& saveState, Application::ISoftCurrencyController& wallet)
        : GameCheatsPageController(cheats), _home(home), _saveState(saveState), _wallet(wallet)
    {
    }

    void Tick() override
    {
        // Checked first, so Shift without R does nothing.
        if (!Utils::DeveloperHolds(Key::R))
        {
            return;
        }
        if (Utils::DeveloperHolds(Key::Shift))
        {
            _saveState.ModifyState(ResetAllProgressCommand{});
            // The command writes to the save state alone, so the wallet has to take its amount
            // from there again.
            _wallet.UpdateCurrentAmountFromSaveState();
        }
        // Comes after the coins have been taken, so that Home starts again with the new amount.
        _home.CHEATS_ResetHome();
    }

private:
    void Setup(HomeCheatsPageUI& page) override { page.Setup(_saveState); }

    HomeController& _home;
    Application::ISaveStateController& _saveState;
    Application::ISoftCurrencyController& _wallet;
};
}

void HomeCheatsInstaller::InstallCheatBindings(Container& container) const
{
    // The controller's type is local to this source file, so other files cannot bind or request it
    // by name.
    container.Bind<HomeCheatsController>();
}
}
