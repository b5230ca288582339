/*
 * Gives developers a page with the saved progress, and keys that restart or speed up the game.
 * `Tick` polls the keys in each frame, and `SetFast` keeps the flag and the clock's scale in step.
 */
#include "Games/ZiruvAridi/Scripts/Cheats/ZiruvAridiCheats.h"

#include "Application/Scripts/Cheats/ICheatsController.h"
#include "Engine/Fields/Fields.h"
#include "Engine/UI/Text.h"
#include "Games/ZiruvAridi/Scripts/IZiruvAridiController.h"
#include "Games/ZiruvAridi/Scripts/SaveState/ZiruvAridiSaveState.h"
#include "Utils/DeveloperKeys.h"

namespace Corvalenta::ZiruvAridi
{
COMPONENT(ZiruvAridiCheatsPageUI, CheatsPageUI, _worldNumberLabel, _trackNumberLabel, _totalLevelNumberLabel,
          _sliderSpeedLabels)

void ZiruvAridiCheatsPageUI::Setup(Application::ISaveStateController& saveState)
{
    // The labels are filled once per call and do not follow later changes of the record.
    const ZiruvAridiSaveState& record = GetZiruvAridiSaveState(saveState);
    _worldNumberLabel->Set(record.CurrentWorld);
    _trackNumberLabel->Set(record.CurrentLevel);
    _totalLevelNumberLabel->Set(record.TotalWonLevelsCount);
}

void ZiruvAridiCheatsController::Tick()
{
    if (Utils::DeveloperPressed(Key::R))
    {
        _game.Restart();
    }
    if (Utils::DeveloperPressed(Key::F))
    {
        SetFast(true);
    }
    // The flag is tested first, so the clock is touched only when the key's state changes and not
    // in each frame.
    if (_isFast && !Utils::DeveloperHolds(Key::F))
    {
        SetFast(false);
    }
}

void ZiruvAridiCheatsController::Dispose()
{
    // Otherwise the next game would stay fast, because nobody would notice when the key is released.
    if (_isFast)
    {
        SetFast(false);
    }
    GameCheatsPageController::Dispose();
}

void ZiruvAridiCheatsController::SetFast(bool isFast)
{
    _isFast = isFast;
    // The scale is replaced and not multiplied, so releasing the key gives 1, whatever was set
    // before.
    _clock.SetTimeScale(isFast ? 5 : 1);
}

void ZiruvAridiCheatsInstaller::InstallCheatBindings(Container& container) const
{
    container.Bind<ZiruvAridiCheatsController>();
}
}
