#pragma once

#include "Engine/Window/FramePacer.h"
#include "Engine/Window/Window.h"

namespace Corvalenta
{
class Engine;

// The player's window onto a game: it shows every frame, sets their pace, and hands in what the player does. Outlives
// the engine, which draws into it to the end.
class Display
{
public:
    explicit Display(Engine& engine);

private:
    void ShowFrame();

    Engine& _engine;
    Window _window;
    FramePacer _pacer;
};
}
