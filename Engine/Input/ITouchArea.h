#pragma once

namespace Corvalenta
{
// A UI element, such as a joystick's, that lies over the world and takes fingers for the game. The element's
// component implements this, so that the scripted player of the tests finds it and knows that it hides nothing.
class ITouchArea
{
public:
    virtual ~ITouchArea() = default;
};
}
