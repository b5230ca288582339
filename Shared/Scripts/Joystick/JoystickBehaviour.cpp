/*
 * Turns the pointer events of one finger into a steering direction. `OnPress` moves the base to
 * the finger and remembers it, `OnDrag` places the knob, and `OnUpdate` lets the base follow a
 * finger that has left its circle. Lifting the finger and disabling the joystick both end in
 * `Release`, which restores the resting state. `_finger` is set exactly while a finger steers.
 */
#include "Shared/Scripts/Joystick/JoystickBehaviour.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Time/Clock.h"
#include "Engine/UI/Canvas.h"
#include "Engine/Window/Screen.h"

#include <algorithm>

namespace Corvalenta::Shared
{
COMPONENT(JoystickBehaviour, Component, _joystickParent, _knob, _bg, _movementMargin, _joystickScreenMultiplier)

void JoystickBehaviour::OnCreated()
{
    // Read before a press can move anything, because `Release` returns both parts to these
    // positions.
    _knobRest = _knob->AnchoredPosition();
    _baseRest = _joystickParent->AnchoredPosition();
}

void JoystickBehaviour::SetSteerable(bool isSteerable)
{
    if (isSteerable == GetNode().IsSelfActive())
    {
        return;
    }
    // Comes before `Release`, whose subscribers may destroy this object.
    GetNode().SetActive(isSteerable);
    if (!isSteerable)
    {
        Release(Vector2(0));
    }
}

float JoystickBehaviour::PushLength() const
{
    // Before it is shown for the first time, the base has no size yet.
    _joystickParent->LayoutNow();
    // The scale factor converts canvas units: a reach of 100 at a factor of 1.5 gives 150.
    return KnobReach() * Get<UIElement>()->GetCanvas()->ScaleFactor();
}

void JoystickBehaviour::OnUpdate()
{
    Node& base = _joystickParent->GetNode();
    if (!_finger)
    {
        return;
    }
    // The distance of the finger from the edge of the background, whose radius is half its width.
    // At a distance of 130 and a width of 200, the finger is 30 outside.
    const float outside = glm::length(ToLocal(base, _fingerPixel)) - _bg->Size().x * 0.5f;
    if (outside > 0)
    {
        // Proportional to the height of the screen: a multiplier of 0.5 at 2000 pixels gives 1000
        // units per second.
        const float speed = _joystickScreenMultiplier * static_cast<float>(Screen::Current().Size->y);
        // Without this limit the base would overtake the finger in a long frame, and the next movement would steer the
        // other way.
        const float step = std::min(speed * DeltaTime(), outside);
        base.SetLocalPosition(base.LocalPosition() + Vector3(step * _direction, 0));
    }
}

void JoystickBehaviour::OnPress(const PointerEvent& event)
{
    Node& base = _joystickParent->GetNode();
    base.SetActive(true);
    _joystickParent->LayoutNow();
    base.SetLocalPosition({ToLocal(GetNode(), event.Position), 0});
    if (!_finger)
    {
        _finger = event.Finger;
        // The knob is placed relative to the base, so the base has to be moved first. The
        // direction is set before subscribers hear of the press.
        PlaceKnob(event.Position);
        Pressed.Raise();
    }
}

void JoystickBehaviour::OnDrag(const PointerEvent& event)
{
    // An empty `_finger` equals no finger, so drags that continue after `Release`, for example
    // once the joystick was disabled, have no effect.
    if (_finger == event.Finger)
    {
        PlaceKnob(event.Position);
        Changed.Raise();
    }
}

void JoystickBehaviour::OnRelease(const PointerEvent& event)
{
    if (_finger == event.Finger)
    {
        Release(event.Position);
    }
}

Vector2 JoystickBehaviour::ToLocal(const Node& space, Vector2 pixel) const
{
    return space.ToLocalPoint(Get<UIElement>()->GetCanvas()->ToWorld(pixel));
}

void JoystickBehaviour::PlaceKnob(Vector2 pixel)
{
    const Vector2 center = _bg->AnchoredPosition();
    // With a reach of 100, a finger 300 to the right leaves the knob at 100 and gives the
    // direction (1, 0). At 50 to the right, the direction is (0.5, 0).
    const Vector2 offset = ClampLength(ToLocal(_joystickParent->GetNode(), pixel) - center, KnobReach());
    _knob->SetAnchoredPosition(center + offset);
    _direction = offset / KnobReach();
    // Kept without the limit, since `OnUpdate` needs the finger's true distance.
    _fingerPixel = pixel;
}

void JoystickBehaviour::Release(Vector2 pixel)
{
    if (_finger)
    {
        // Raised before the reset below, so that the last direction is still there for
        // subscribers. Without a steering finger nothing is raised.
        Released.Raise(pixel);
    }
    _finger.reset();
    _direction = Vector2(0);
    // A subscriber of `Released` may have closed this screen.
    if (!IsDestroyed())
    {
        _knob->SetAnchoredPosition(_knobRest);
        _joystickParent->SetAnchoredPosition(_baseRest);
        _joystickParent->GetNode().SetActive(false);
    }
}
}
