#pragma once

#include "Engine/Core/Ref.h"
#include "Engine/Reactive/Event.h"
#include "Engine/Scene/Component.h"
#include "Engine/Tasks/Task.h"
#include "Engine/Time/DateTime.h"
#include "Engine/Time/TimeSpan.h"

namespace Corvalenta
{
class Collider;
class FieldVisitor;
class WorldShape;
class WorldText;
}

namespace Corvalenta::RovivOvoduze
{
struct SpawnPowerup;

// A power-up on the floor. It disappears by itself when its time is up.
class BoosterBehaviour final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    // Raised each time the player walks into the power-up.
    Event<> Touched;

    void Setup(const SpawnPowerup& powerup, DateTime now);
    void OnTriggerEnter(Collider& other) override;

private:
    Task<> CountDown(TimeSpan lifetime);

    Ref<WorldText> _text;
    Ref<WorldText> _timerText;
    Ref<WorldShape> _fill;
};
}
