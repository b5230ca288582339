#pragma once

namespace Corvalenta::Application
{
class ISoundsController;

// A component that makes sounds. Screens give their controller to all they hold.
class ISoundGenerator
{
public:
    virtual void Setup(ISoundsController& soundsController) = 0;

protected:
    ~ISoundGenerator() = default;
};
}
