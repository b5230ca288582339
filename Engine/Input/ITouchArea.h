#pragma once

namespace Corvalenta
{
// An element that lies over the world to take fingers for the game, such as a joystick's. Its component implements this
// so that the scripted player finds it, and knows that it hides nothing.
class ITouchArea
{
public:
    virtual ~ITouchArea() = default;
};
}
