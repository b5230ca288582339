#pragma once

#include "Engine/Core/Ref.h"
#include "Engine/Reactive/Event.h"
#include "Engine/Scene/Component.h"
#include "Engine/Tasks/Task.h"
#include "Engine/Time/DateTime.h"

namespace Corvalenta
{
class Collider;
class FieldVisitor;
class WorldShape;
class WorldText;
}

namespace Corvalenta::Application
{
class ITimeController;
}

namespace Corvalenta::RovivOvoduze
{
struct SpawnPowerup;

// A power-up on the floor. It disappears by itself at its end time.
class BoosterBehaviour final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    // Raised each time the player walks into the power-up.
    Event<> Touched;

    void Setup(const SpawnPowerup& powerup, const Application::ITimeController& time);
    void OnTriggerEnter(Collider& other) override;

private:
    Task<> CountDown(DateTime end, const Application::ITimeController& time);

    Ref<WorldText> _text;
    Ref<WorldText> _timerText;
    Ref<WorldShape> _fill;
};
}
