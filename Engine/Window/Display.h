#pragma once

#include "Engine/Window/FramePacer.h"
#include "Engine/Window/Window.h"

namespace Corvalenta
{
class Engine;

// The player's window. It shows the frames, keeps the frame rate and passes on the player's input. It must outlive the
// engine, which draws into it until its end.
class Display
{
public:
    explicit Display(Engine& engine);

private:
    void ShowFrame();

    Engine& _engine;
    Window _window;
    FramePacer _pacer;
    bool _hasScene = false;
};
}
