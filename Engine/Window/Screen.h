#pragma once

#include "Engine/Engine.h"
#include "Engine/Reactive/Property.h"

#include <algorithm>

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

    // In pixels, what a finger's way to the side is measured by: the width. On a wide screen it is that of a phone of
    // the same height, which shows the world as large.
    float SwipeWidth() const
    {
        const Vector2 size{Size.Get()};
        return std::min(size.x, size.y * 9 / 16);
    }
};
}
