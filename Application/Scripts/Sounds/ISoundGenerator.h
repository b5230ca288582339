#pragma once

namespace Corvalenta::Application
{
class ISoundsController;

// A component that makes sounds. Screens call `Setup` for all of these that they contain.
class ISoundGenerator
{
public:
    virtual void Setup(ISoundsController& soundsController) = 0;

protected:
    ~ISoundGenerator() = default;
};
}
