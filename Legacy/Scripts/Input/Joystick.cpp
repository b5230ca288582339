/*
 * Turns a finger or the WASD keys into a direction of length 0 to 1 for the finger. The first
 * finger to press owns the stick until it is lifted, and `Rest` puts everything back.
 */
#include "Legacy/Scripts/Input/Joystick.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Input/Input.h"

#include <algorithm>

namespace Corvalenta::Legacy
{
COMPONENT(Joystick, UIComponent, _joystickParent, _bg, _knob, _movementMargin, _wasdEnabled)

void Joystick::OnCreated()
{
    _parentStart = _joystickParent->AnchoredPosition();
    _knobStart = _knob->AnchoredPosition();
}

void Joystick::OnUpdate()
{
    if (_wasdEnabled)
    {
        SteerByKeys();
    }
}

void Joystick::SteerByKeys()
{
    const Input& input = GetInput();
    const auto axis = [&input](Key forth, Key back)
    { return static_cast<float>(input.IsHeld(forth)) - static_cast<float>(input.IsHeld(back)); };
    const Vector2 direction(axis(Key::D, Key::A), axis(Key::W, Key::S));
    const auto keys = {Key::W, Key::A, Key::S, Key::D};
    // A released key must write its zero once, or the stick would keep steering. Otherwise idle
    // keys leave the finger's direction alone.
    if (direction != Vector2(0) || std::ranges::any_of(keys, [&input](Key key) { return input.WentUp(key); }))
    {
        _direction = direction;
    }
}

void Joystick::OnEnabled()
{
    Rest();
}

void Joystick::OnDisabled()
{
    // A disabled component is not told when the finger is lifted.
    _finger.reset();
    _direction = Vector2(0);
}

void Joystick::OnPress(const PointerEvent& event)
{
    _joystickParent->SetScreenPosition(event.Position);
    if (_isSteering && !_finger)
    {
        _finger = event.Finger;
        SetKnob(event.Position);
        Pressed.Raise();
    }
}

void Joystick::OnDrag(const PointerEvent& event)
{
    if (_isSteering && _finger == event.Finger)
    {
        SetKnob(event.Position);
        Changed.Raise();
    }
}

void Joystick::OnRelease(const PointerEvent& event)
{
    if (_finger != event.Finger)
    {
        return;
    }
    if (_isSteering)
    {
        // Raised before `Rest`, so listeners can still read the last direction.
        Released.Raise();
    }
    Rest();
}

float Joystick::PushLength() const
{
    const float width = _bg->Size().x;
    const float pixelsPerUnit = width > 0 ? _bg->ScreenRect().Size.x / width : 1;
    // A width of 200, a margin of 20 and 400 pixels on screen give (100 - 20) * 2 = 160 pixels.
    return (width / 2 - _movementMargin) * pixelsPerUnit;
}

void Joystick::SetKnob(Vector2 pixel)
{
    const Vector2 center = _bg->ScreenCenter();
    const float radius = PushLength();
    const Vector2 way = radius > 0 ? ClampLength(pixel - center, radius) : Vector2(0);
    _knob->SetScreenPosition(center + way);
    // With a radius of 50, an offset of (60, 80) is cut to (30, 40), which gives (0.6, 0.8).
    // Without a positive radius, the direction is zero.
    _direction = radius > 0 ? way / radius : Vector2(0);
}

void Joystick::Rest()
{
    _finger.reset();
    _direction = Vector2(0);
    _knob->SetAnchoredPosition(_knobStart);
    _joystickParent->SetAnchoredPosition(_parentStart);
}
}
