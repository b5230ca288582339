/*
 * Lets developers change this game's level, coins, upgrades, boost tokens and time from a page of
 * its own. The page only holds references to its controls. The controller receives that page in
 * `Setup` and works through the game controllers that its constructor takes. The installer is a
 * separate type that puts its bindings into a container.
 */
#pragma once

#include "Application/Scripts/Cheats/CheatsInstallerBase.h"
#include "Application/Scripts/Cheats/CheatsPageUI.h"
#include "Application/Scripts/Cheats/GameCheatsPageController.h"

namespace Corvalenta
{
class Button;
class Container;
class InputField;
}

namespace Corvalenta::Application
{
class IBoostTokensController;
class ICheatsController;
class ISaveStateController;
class ITimeController;
}

namespace Corvalenta::RaraDuvavad
{
class ILevelController;
class LevelRunController;

// Holds no values of its own: what is typed or pressed stays in the controls, and the controller
// is handed the page by reference.
class RaraDuvavadCheatsPageUI final : public Application::CheatsPageUI
{
public:
    void Fields(FieldVisitor& visit) override;

    Ref<InputField> CurrentLevelIndex;
    Ref<InputField> CoinsAmount;
    Ref<InputField> StrengthLevelIndex;
    Ref<InputField> CapacityLevelIndex;
    Ref<Button> ResetLevelButton;
    Ref<Button> SkipLevelButton;
    Ref<Button> ApplyValuesButton;
    Ref<Button> ResetProgressButton; // despite its name, only ends the running level
    Ref<Button> SpeedBoostButton;
    Ref<Button> BoostTokenTutorialButton; // gives the free tokens of the tutorial
};

// The developers' page for this game. The key C also ends the running level.
class RaraDuvavadCheatsController final : public Application::GameCheatsPageController<RaraDuvavadCheatsPageUI>
{
public:
    // Only `cheats` goes to the base class. The other five are kept as references, so they must
    // outlive this controller.
    RaraDuvavadCheatsController(Application::ICheatsController& cheats, Application::ISaveStateController& saveState,
                                Application::IBoostTokensController& tokens, Application::ITimeController& time,
                                ILevelController& level, LevelRunController& levelRun)
        : GameCheatsPageController(cheats),
          _saveState(saveState),
          _tokens(tokens),
          _time(time),
          _level(level),
          _levelRun(levelRun)
    {
    }

    void Initialize() override;

private:
    // This class has no member for the page, which is why its helpers take it as a parameter too.
    void Setup(RaraDuvavadCheatsPageUI& page) override;
    void EndLevel(RaraDuvavadCheatsPageUI& page);
    void UpdateInputFields(RaraDuvavadCheatsPageUI& page);

    Application::ISaveStateController& _saveState;
    Application::IBoostTokensController& _tokens;
    Application::ITimeController& _time;
    ILevelController& _level;
    LevelRunController& _levelRun;
};

// Passes itself to its base template, so that the base can reach `InstallCheatBindings` without a
// virtual call.
struct RaraDuvavadCheatsInstaller : Application::CheatsInstallerBase<RaraDuvavadCheatsInstaller>
{
    void InstallCheatBindings(Container& container) const;
};
}
