#pragma once

namespace Corvalenta
{
// A UI element that lies over the world to take fingers for the game, as that of a joystick does. The element's
// component implements this, so that the scripted player of the tests finds it and knows that it hides nothing.
class ITouchArea
{
public:
    virtual ~ITouchArea() = default;
};
}
