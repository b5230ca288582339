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

// Strength and speed for a while. Their time stands still while the game is blocked.
class IPowerUpController
{
public:
    virtual const ReadOnlyProperty<bool>& IsStrengthUpActive() const = 0;
    virtual const ReadOnlyProperty<bool>& IsSpeedUpActive() const = 0;
    // What was left right after the last activation.
    virtual const ReadOnlyProperty<std::optional<TimeSpan>>& StrengthUpDuration() const = 0;
    virtual const ReadOnlyProperty<std::optional<TimeSpan>>& SpeedUpDuration() const = 0;
    virtual void SetupAfterSceneLoad() = 0;
    // Shows the saved pick-ups.
    virtual void SetupAfterLevelLoad() = 0;
    virtual void SpawnPowerUp(PowerUpType type, Vector3 position) = 0;
    // For an advertisement. If that is not watched, the pick-up stays.
    virtual Task<> CollectPowerUp(Ref<PowerUpBehaviour> powerUp, CancellationToken ct) = 0;
    // These add to the time that is left.
    virtual void ActivateStrengthUp() = 0;
    virtual void ActivateSpeedUp() = 0;

protected:
    ~IPowerUpController() = default;
};
}
