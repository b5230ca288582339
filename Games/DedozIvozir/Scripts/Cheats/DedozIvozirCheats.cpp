/*
 * Carries typed numbers into the save record and shows the result. A click builds a command,
 * `ModifyState` applies it, the fields are filled again from the record, and the game reloads its
 * current level with the new values.
 */
#include "Games/DedozIvozir/Scripts/Cheats/DedozIvozirCheats.h"

#include "Application/Scripts/Cheats/ICheatsController.h"
#include "Application/Scripts/Cheats/TypedNumber.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Engine/Fields/Fields.h"
#include "Games/DedozIvozir/Scripts/IDedozIvozirController.h"
#include "Games/DedozIvozir/Scripts/SaveState/DedozIvozirSaveState.h"

#include <algorithm>
#include <string>

namespace Corvalenta::DedozIvozir
{
namespace
{
// The number in the field, or 0 if that is negative or no `int`.
int CountIn(const InputField& field)
{
    // A mistyped field doesn't leave its value alone: "-5" and "abc" both become 0.
    return std::max(Application::TypedNumber(field.Value()).value_or(0), 0);
}
}

void DedozIvozirCheatsPageUI::ApplyValuesCommand::Execute(DedozIvozirSaveState& record) const
{
    record.Coins = Coins;
    record.KickLevel = KickLevel;
    record.WallDistanceLevel = WallDistanceLevel;
    record.Level = Level;
}

void DedozIvozirCheatsPageUI::ResetProgressCommand::Execute(DedozIvozirSaveState& record) const
{
    // A default command holds 0 in each field, so this clears the coins, the level and both
    // upgrades.
    ApplyValuesCommand{}.Execute(record);
    // `ApplyValuesCommand` leaves the attempts as they are, so a reset has to clear them itself.
    record.LevelAttempts = 0;
}

COMPONENT(DedozIvozirCheatsPageUI, CheatsPageUI, _levelText, _coinsText, _kickLevelText, _wallDistanceLevelText,
          _applyValuesButton, _resetProgressButton)

void DedozIvozirCheatsPageUI::Setup(const Application::GameId& gameId, Application::ISaveStateController& saveState,
                                    IDedozIvozirController& game)
{
    const auto& record = saveState.GetCurrentState<DedozIvozirSaveState>(gameId);
    // The click listeners keep a copy of this lambda after `Setup` has returned. The save state,
    // the game and the record are held by reference and have to live as long as the listeners.
    const auto apply = [this, &saveState, &game, &record](const auto& command)
    {
        saveState.ModifyState(command);
        UpdateInputFields(record);
        game.ActivateMenuAndLoadCurrentLevel();
    };
    UpdateInputFields(record);
    // Without this, a second `Setup` would add another listener, and one click would apply its
    // command twice.
    _applyValuesButton->RemoveClickListeners();
    _applyValuesButton->Clicked.Subscribe(this,
                                          [this, apply]
                                          {
                                              apply(ApplyValuesCommand{CountIn(*_coinsText), CountIn(*_kickLevelText),
                                                                       CountIn(*_wallDistanceLevelText),
                                                                       CountIn(*_levelText)});
                                          });
    _resetProgressButton->RemoveClickListeners();
    _resetProgressButton->Clicked.Subscribe(this, [apply] { apply(ResetProgressCommand{}); });
}

void DedozIvozirCheatsPageUI::UpdateInputFields(const DedozIvozirSaveState& record)
{
    _levelText->Set(std::to_string(record.Level));
    _coinsText->Set(std::to_string(record.Coins));
    _kickLevelText->Set(std::to_string(record.KickLevel));
    _wallDistanceLevelText->Set(std::to_string(record.WallDistanceLevel));
}

void DedozIvozirCheatsInstaller::InstallCheatBindings(Container& container) const
{
    container.Bind<DedozIvozirCheatController>();
}
}
