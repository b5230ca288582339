/*
 * Connects a cheat page to the game's save record. The installer binds the controller, which holds
 * the services and passes them to the page's `Setup`. The page then turns each click on its
 * buttons into a command that writes to the record.
 */
#pragma once

#include "Application/Scripts/Cheats/CheatsInstallerBase.h"
#include "Application/Scripts/Cheats/CheatsPageUI.h"
#include "Application/Scripts/Cheats/GameCheatsPageController.h"
#include "Application/Scripts/GameInitialization/GameId.h"
#include "Engine/Core/Ref.h"
#include "Engine/Services/Container.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/InputField.h"

namespace Corvalenta::Application
{
class ICheatsController;
class ISaveStateController;
}

namespace Corvalenta::DedozIvozir
{
struct DedozIvozirSaveState;
class IDedozIvozirController;

class DedozIvozirCheatsPageUI final : public Application::CheatsPageUI
{
public:
    /* `Setup` fills the fields by position, so a new order here needs the same order there. Fields
       that aren't given are 0, on which `ResetProgressCommand` relies. */
    struct ApplyValuesCommand
    {
        int Coins = 0;
        int KickLevel = 0;
        int WallDistanceLevel = 0;
        int Level = 0;

        void Execute(DedozIvozirSaveState& record) const;
    };

    struct ResetProgressCommand
    {
        void Execute(DedozIvozirSaveState& record) const;
    };

    void Fields(FieldVisitor& visit) override;
    /* Can be called again for the same page: it replaces the listeners and fills the fields anew. */
    void Setup(const Application::GameId& gameId, Application::ISaveStateController& saveState,
               IDedozIvozirController& game);

private:
    void UpdateInputFields(const DedozIvozirSaveState& record);

    Ref<InputField> _levelText;
    Ref<InputField> _coinsText;
    Ref<InputField> _kickLevelText;
    Ref<InputField> _wallDistanceLevelText;
    Ref<Button> _applyValuesButton;
    Ref<Button> _resetProgressButton;
};

class DedozIvozirCheatController final : public Application::GameCheatsPageController<DedozIvozirCheatsPageUI>
{
public:
    DedozIvozirCheatController(Application::ICheatsController& cheats, IDedozIvozirController& game,
                               Application::ISaveStateController& saveState, const Application::GameId& gameId)
        : GameCheatsPageController(cheats), _game(game), _saveState(saveState), _gameId(gameId)
    {
    }

private:
    void Setup(DedozIvozirCheatsPageUI& page) override { page.Setup(_gameId, _saveState, _game); }

    /* The game and the save state are only referenced and have to outlive the controller, while
       the id is kept as a copy. */
    IDedozIvozirController& _game;
    Application::ISaveStateController& _saveState;
    Application::GameId _gameId;
};

struct DedozIvozirCheatsInstaller : Application::CheatsInstallerBase<DedozIvozirCheatsInstaller>
{
    void InstallCheatBindings(Container& container) const;
};
}
