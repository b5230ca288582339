/*
 * Runs a crate from its descent to its end. `Setup` starts the flight, and `Land` then shows the
 * timer, begins to listen for taps and reports the landing. From then on `OnUpdate` counts down
 * and `OnFinger` reports a tap. The crate does not remove itself: whoever receives the callbacks
 * has to call `Burst`.
 */
#include "Games/VerurAvivezer/Scripts/Lane/AirDropBehaviour.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Math/Numbers.h"
#include "Engine/Time/Clock.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Shared/Scripts/WorldTouch/WorldTouch.h"

#include <algorithm>
#include <fmt/format.h>

namespace Corvalenta::VerurAvivezer
{
COMPONENT(AirDropBehaviour, Component, _parachute, _flightTime, _swingAngle, _timerText, _adMark, _burstEffect)

void AirDropBehaviour::Setup(Vector3 landingPoint, IAirDropCallback& callback, ReadOnlyProperty<float> battleSpeed,
                             float airDropTime, bool isFreeDrop)
{
    _callback = callback;
    _battleSpeed = std::move(battleSpeed);
    _airdropTime = airDropTime;
    _isFreeDrop = isFreeDrop;
    _timerText->GetNode().SetActive(false);
    ShowTime();
    MoveTo(*this, landingPoint, _flightTime).Eased(Ease::InOutSine).OnDone([this] { Land(); });
    // One swing a second, in turn to the side and back, until the crate lands. An odd number of seconds, such as the
    // default, would leave it tilted.
    RotateTo(*this, {0, 0, _swingAngle}, 1).Eased(Ease::InOutSine).Yoyo(std::max(ToInt(_flightTime), 1));
}

void AirDropBehaviour::Land()
{
    _hasLanded = true;
    _timerText->GetNode().SetActive(true);
    _adMark->SetActive(!_isFreeDrop);
    _parachute->SetActive(false);
    PunchScale(*this, {0.2f, -0.2f, 0}, 0.3, 3);
    GetInput().FingerBegan.Subscribe(this, &AirDropBehaviour::OnFinger);
    if (_callback)
    {
        _callback->OnAidDropLanded(*this);
    }
}

void AirDropBehaviour::OnFinger(const Finger& finger)
{
    // The crate found under the finger must be this one, since each landed crate hears of all
    // touches. A tap does not stop the countdown, so a timeout can still follow it.
    if (!_airdropClicked && _callback &&
        Shared::FindUnder<AirDropBehaviour>(finger, {.IncludesTriggers = true}) == this)
    {
        _airdropClicked = true;
        _callback->OnAirDropClicked(*this);
    }
}

void AirDropBehaviour::OnUpdate()
{
    if (!_hasLanded || !_callback)
    {
        return;
    }
    // Scaled by the battle's speed: 10 seconds last 5 real seconds at speed 2, and stand still at
    // speed 0.
    _airdropTime -= DeltaTime() * _battleSpeed.Get();
    ShowTime();
    if (_airdropTime <= 0)
    {
        _callback->OnAirDropTimedOut(*this);
    }
}

void AirDropBehaviour::Burst()
{
    // The effect is placed under the crate's parent, because as a child of the crate it would be
    // destroyed with it.
    _burstEffect.Instantiate(GetNode().Parent(), {GetNode().Position()});
    Destroy(GetNode());
}

void AirDropBehaviour::ShowTime()
{
    _timerText->SetText(_isFreeDrop ? "FREE" : fmt::format("{}s", CeilToInt(_airdropTime)));
}
}
