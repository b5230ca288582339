#pragma once

#include "Engine/Engine.h"
#include "Engine/Math/Rect.h"
#include "Engine/UI/UIComponent.h"

#include <optional>

namespace Corvalenta::Legacy
{
// What notches and round corners leave of the screen. A window has neither: whoever knows a device that does, or wants
// to see a screen as on one, sets it.
struct SafeArea final : EngineSystem
{
    std::optional<Rect> Pixels; // empty: the whole screen
};

// Keeps its element within the safe area of a canvas that fills the screen.
class BideBySafeArea final : public UIComponent
{
public:
    void OnCreated() override { Apply(); }
    void OnUpdate() override { Apply(); }

private:
    void Apply();
};
}
