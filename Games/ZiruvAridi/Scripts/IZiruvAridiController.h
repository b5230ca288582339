#pragma once

#include "Application/Scripts/GameInitialization/IGameController.h"

namespace Corvalenta::ZiruvAridi
{
class IZiruvAridiController : public Application::IGameController
{
public:
    // Covers the screen and ends the run, which the shell then begins anew.
    virtual void Restart() = 0;

protected:
    ~IZiruvAridiController() = default;
};
}
