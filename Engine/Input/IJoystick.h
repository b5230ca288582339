#pragma once

#include "Engine/Input/ITouchArea.h"

namespace Corvalenta
{
// A UI element on which the player steers: a finger touches it and is pushed in the direction to go. The element's
// component implements this, so that the scripted player of the tests finds it.
class IJoystick : public ITouchArea
{
public:
    // Whether a finger is steering now. This ends when the finger is lifted or the joystick is taken away.
    virtual bool IsHeld() const = 0;
    // How far the finger is pushed for full speed, in pixels.
    virtual float PushLength() const = 0;
};
}
