#pragma once

#include "Engine/Engine.h"
#include "Engine/Reactive/Property.h"

namespace Corvalenta
{
// The picture that the game fills, also where nobody sees it.
class Screen final : public EngineSystem
{
public:
    explicit Screen(Engine& engine) : Size(engine.Options().ScreenSize) {}

    static Screen& Current() { return Engine::Current().Get<Screen>(); }

    // In pixels. Follows the window.
    Property<Vector2Int> Size;

    // Whether the player closed the window.
    Property<bool> IsClosed;

    float Aspect() const { return static_cast<float>(Size.Get().x) / static_cast<float>(Size.Get().y); }
};
}
