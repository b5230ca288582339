#include "Engine/Window/Display.h"

#include "Engine/Drawing/Drawing.h"
#include "Engine/Engine.h"
#include "Engine/Input/Input.h"
#include "Engine/Platform/IPlatform.h"
#include "Engine/Window/Screen.h"

namespace Corvalenta
{
Display::Display(Engine& engine)
    : _engine(engine), _window({.Title = engine.GetPlatform().ProductName(), .Size = engine.Get<Screen>().Size})
{
    engine.Get<Drawing>().BeginShowing();
    engine.OnPhase(Phase::Drawing, [this] { ShowFrame(); });
}

void Display::ShowFrame()
{
    Screen& screen = _engine.Get<Screen>();
    screen.Size = _window.Size();
    _engine.Get<Drawing>().ShowFrame();
    _window.Present();
    _pacer.Wait(_engine.GetClock().TargetFrameRate());

    auto& input = _engine.Get<Input>();
    for (InputEvent& event : _window.TakeEvents())
    {
        input.Post(std::move(event));
    }
    screen.IsClosed = _window.IsClosed();
}
}
