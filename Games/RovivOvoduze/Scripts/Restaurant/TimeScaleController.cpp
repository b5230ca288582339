/*
 * The game's flag and the meta layer's busy state meet in `Recompute`, which derives the scale
 * from both, so neither lifts the other's pause.
 */
#include "Games/RovivOvoduze/Scripts/Restaurant/TimeScaleController.h"

#include "Shared/Scripts/UniversalMeta/IUniversalMetaController.h"

namespace Corvalenta::RovivOvoduze
{
TimeScaleController::TimeScaleController(Shared::IUniversalMetaController& meta) : _meta(meta) {}

void TimeScaleController::Initialize()
{
    _meta.IsBusy().Subscribe(this, [this] { Recompute(); });
}

void TimeScaleController::Pause()
{
    _isPausedByGame = true;
    Recompute();
}

void TimeScaleController::Unpause()
{
    _isPausedByGame = false;
    Recompute();
}

Utils::Scope TimeScaleController::PauseForScope()
{
    Pause();
    // The scope keeps a pointer to this controller and must end before it does.
    return Utils::Scope{[this] { Unpause(); }};
}

void TimeScaleController::Recompute()
{
    _timeScale.Set(_isPausedByGame || _meta.IsBusy().Get() ? 0.0f : 1.0f);
}
}
