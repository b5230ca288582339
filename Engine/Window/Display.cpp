#include "Engine/Window/Display.h"

#include "Engine/Drawing/Drawing.h"
#include "Engine/Engine.h"
#include "Engine/Input/Input.h"
#include "Engine/Platform/IPlatform.h"
#include "Engine/Scene/Scene.h"
#include "Engine/Window/Screen.h"

#include <algorithm>
#include <utility>

namespace Corvalenta
{
namespace
{
bool HasScene()
{
    const Scene persistent = Scene::Persistent();
    return std::ranges::any_of(Scene::All(), [&](const Scene& scene) { return scene != persistent; });
}
}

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
    // A scene that takes the place of another one comes one frame after that has ended. In this frame the window keeps
    // its picture, because an empty one would flash.
    const bool hadScene = std::exchange(_hasScene, HasScene());
    auto& input = _engine.Get<Input>();
    if ((_hasScene || !hadScene) && !input.IsPaused())
    {
        _engine.Get<Drawing>().ShowFrame();
        _window.Present();
    }
    _pacer.Wait(_engine.GetClock().TargetFrameRate());

    for (InputEvent& event : _window.TakeEvents())
    {
        input.Post(std::move(event));
    }
    screen.IsClosed = _window.IsClosed();
}
}
