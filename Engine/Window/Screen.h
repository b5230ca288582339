#pragma once

#include "Engine/Engine.h"
#include "Engine/Reactive/Property.h"

#include <algorithm>

namespace Corvalenta
{
// The size and state of the picture that the game fills. It also exists in runs without a window.
class Screen final : public EngineSystem
{
public:
    explicit Screen(Engine& engine) : Size(engine.Options().ScreenSize) {}

    static Screen& Current() { return Engine::Current().Get<Screen>(); }

    // The size in pixels, which follows the window's.
    Property<Vector2Int> Size;

    // Whether the player closed the window.
    Property<bool> IsClosed;

    float Aspect() const { return static_cast<float>(Size.Get().x) / static_cast<float>(Size.Get().y); }

    // The length in pixels by which sideways movements of a finger are measured. This is the screen's width, but on a
    // wide screen only the width that a phone of the same height would have. So a finger need not travel farther
    // there.
    float SwipeWidth() const
    {
        const Vector2 size{Size.Get()};
        return std::min(size.x, size.y * 9 / 16);
    }
};
}
