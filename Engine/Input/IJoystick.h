#pragma once

#include "Engine/Input/ITouchArea.h"

namespace Corvalenta
{
// An element on which the player steers: a finger comes down and is pushed in the direction to go. Its component
// implements this so that the scripted player finds it.
class IJoystick : public ITouchArea
{
public:
    // Whether a finger is steering now. It ends with the finger, or when the joystick is taken away.
    virtual bool IsHeld() const = 0;
    // How far the finger is pushed for full speed, in pixels.
    virtual float PushLength() const = 0;
};
}
