#pragma once

#include "Application/Scripts/GameInitialization/IGameController.h"

namespace Corvalenta::ZiruvAridi
{
class IZiruvAridiController : public Application::IGameController
{
public:
    // Shows the loading screen and ends the game's run. The shell then starts the game again.
    virtual void Restart() = 0;

protected:
    ~IZiruvAridiController() = default;
};
}
