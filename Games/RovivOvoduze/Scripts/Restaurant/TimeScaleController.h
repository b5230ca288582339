#pragma once

#include "Engine/Reactive/Property.h"
#include "Engine/Services/Service.h"
#include "Utils/Scope.h"

namespace Corvalenta::Shared
{
class IUniversalMetaController;
}

namespace Corvalenta::RovivOvoduze
{
// The speed of the restaurant's clock: 0 while the game has paused it or the meta layer is busy, otherwise 1. Pauses do
// not nest: one `Unpause` ends them all.
class TimeScaleController final : public Service, public IInitializable
{
public:
    explicit TimeScaleController(Shared::IUniversalMetaController& meta);

    void Initialize() override;

    const ReadOnlyProperty<float>& TimeScale() const { return _timeScale; }
    bool IsPaused() const { return _timeScale.Get() == 0; }
    void Pause();
    void Unpause();
    // Pauses the restaurant until the returned scope ends.
    Utils::Scope PauseForScope();

private:
    void Recompute();

    Shared::IUniversalMetaController& _meta;
    Property<float> _timeScale{1};
    bool _isPausedByGame = false;
};
}
