/*
 * Shows one power-up with its value, its remaining seconds and a fill that shrinks with them.
 * Setup writes the value and starts CountDown, which follows the clock and destroys the node at
 * the end. A touch is only reported through Touched; PowerupsController decides what it earns.
 */
#include "Games/RovivOvoduze/Scripts/Boosters/BoosterBehaviour.h"

#include "Application/Scripts/Time/ITimeController.h"
#include "Engine/Drawing/WorldShape.h"
#include "Engine/Drawing/WorldText.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Scene/Node.h"
#include "Engine/Tasks/Beat.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/Tweens/Easing.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Engine/Tweens/Tween.h"
#include "Games/RovivOvoduze/Scripts/DudodEvodavConsts.h"
#include "Games/RovivOvoduze/Scripts/PlayerCharacter/RovivOvoduzePlayerCharacterBehaviour.h"
#include "Games/RovivOvoduze/Scripts/SaveState/RovivOvoduzeSaveState.h"
#include "Utils/Values/TimerText.h"

#include <cmath>
#include <fmt/format.h>

namespace Corvalenta::RovivOvoduze
{
COMPONENT(BoosterBehaviour, Component, _text, _timerText, _fill)

void BoosterBehaviour::Setup(const SpawnPowerup& powerup, const Application::ITimeController& time)
{
    // Money shows its sum, such as "400", and a boost its factor in percent: 1.8 becomes "180%".
    _text->SetText(powerup.Type == DudodEvodavConsts::MoneyPowerup ? fmt::format("{:g}", powerup.Value)
                                                                   : fmt::format("{:g}%", powerup.Value * 100));
    ScaleTo(*this, 1, 0.4).From(0.1f).Eased(Ease::OutBack);
    CountDown(powerup.EndTime, time).Forget();
}

void BoosterBehaviour::OnTriggerEnter(Collider& other)
{
    if (other.Get<RovivOvoduzePlayerCharacterBehaviour>())
    {
        Touched.Raise();
    }
}

Task<> BoosterBehaviour::CountDown(DateTime end, const Application::ITimeController& time)
{
    // The date goes on while the game stands still. Rounded, because a wait ends a little late.
    const auto secondsLeft = [&] { return std::round((end - time.UtcNow()).TotalSeconds()); };
    // Measured when the countdown starts, so a power-up restored with 30 seconds left begins with
    // a full fill again.
    const double lifetime = secondsLeft();
    Beat second;
    for (double left = lifetime; left > 0; left = secondsLeft())
    {
        _timerText->SetText(Utils::ToShortenedTimerString(Utils::Seconds(left)));
        // Each tween lasts as long as the wait below, so the fill glides without a stop from one
        // second's share to the next.
        TweenValue<float>(
            *this, [this] { return _fill->GetFill(); }, [this](float share) { _fill->SetFill(share); },
            static_cast<float>(left / lifetime), 1)
            .Eased(Ease::Linear);
        co_await second.Next(1);
    }
    // An end time already past skips the loop and comes straight here.
    Destroy(GetNode());
}
}
