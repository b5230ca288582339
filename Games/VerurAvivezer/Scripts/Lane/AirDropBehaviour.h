#pragma once

#include "Engine/Content/Template.h"
#include "Engine/Core/Ref.h"
#include "Engine/Drawing/WorldText.h"
#include "Engine/Input/Input.h"
#include "Engine/Math/Vector.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Scene/Component.h"
#include "Engine/Scene/Node.h"

namespace Corvalenta::VerurAvivezer
{
class AirDropBehaviour;

class IAirDropCallback
{
public:
    virtual ~IAirDropCallback() = default;
    virtual void OnAidDropLanded(AirDropBehaviour& drop) = 0;
    // Called at most once.
    virtual void OnAirDropClicked(AirDropBehaviour& drop) = 0;
    // Called in every frame after the time is up, until the drop has been destroyed.
    virtual void OnAirDropTimedOut(AirDropBehaviour& drop) = 0;
};

// A crate that comes down on a parachute. After landing it can be tapped once, until its time is up.
class AirDropBehaviour final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnUpdate() override;

    // `airDropTime` is how long the crate can be tapped, in seconds that pass as fast as the battle.
    void Setup(Vector3 landingPoint, IAirDropCallback& callback, ReadOnlyProperty<float> battleSpeed, float airDropTime,
               bool isFreeDrop);

    // Destroys the crate with an effect.
    void Burst();

private:
    void Land();
    void OnFinger(const Finger& finger);
    void ShowTime();

    Ref<Node> _parachute;
    float _flightTime = 3;  // seconds
    float _swingAngle = 15; // degrees
    Ref<WorldText> _timerText;
    Ref<Node> _adMark; // shown if opening the crate costs an advertisement
    Template<Node> _burstEffect;

    Ref<IAirDropCallback> _callback;
    ReadOnlyProperty<float> _battleSpeed{0.0f};
    float _airdropTime = 0; // seconds left
    bool _isFreeDrop = false;
    bool _airdropClicked = false;
    bool _hasLanded = false;
};
}
