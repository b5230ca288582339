#pragma once

#include "Engine/Core/Ref.h"
#include "Engine/Math/Vector.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Tasks/Task.h"
#include "Engine/Time/TimeSpan.h"
#include "Games/RaraDuvavad/Scripts/PowerUp/PowerUpType.h"

#include <optional>

namespace Corvalenta::RaraDuvavad
{
class PowerUpBehaviour;

// Two power-ups that last for a while: strength and speed. Their time stands still while the game is blocked.
class IPowerUpController
{
public:
    virtual const ReadOnlyProperty<bool>& IsStrengthUpActive() const = 0;
    virtual const ReadOnlyProperty<bool>& IsSpeedUpActive() const = 0;
    // `StrengthUpDuration` and `SpeedUpDuration` hold the time that was left right after the last activation. The
    // display's dial is full at that time. They are empty until the first activation after the game was opened, even if
    // a saved power-up is still running.
    virtual const ReadOnlyProperty<std::optional<TimeSpan>>& StrengthUpDuration() const = 0;
    virtual const ReadOnlyProperty<std::optional<TimeSpan>>& SpeedUpDuration() const = 0;
    virtual void SetupAfterSceneLoad() = 0;
    // Shows the pick-ups that are saved in the level.
    virtual void SetupAfterLevelLoad() = 0;
    virtual void SpawnPowerUp(PowerUpType type, Vector3 position) = 0;
    // Shows an advertisement, and gives the power-up if it was watched to its end. Otherwise the pick-up stays in the
    // level.
    virtual Task<> CollectPowerUp(Ref<PowerUpBehaviour> powerUp, CancellationToken ct) = 0;
    // `ActivateStrengthUp` and `ActivateSpeedUp` add to the time of a power-up that is running.
    virtual void ActivateStrengthUp() = 0;
    virtual void ActivateSpeedUp() = 0;

protected:
    ~IPowerUpController() = default;
};
}
