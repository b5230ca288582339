#pragma once

#include "Engine/Engine.h"
#include "Engine/Math/Rect.h"
#include "Engine/UI/UIComponent.h"

#include <optional>

namespace Corvalenta::Legacy
{
// The part of the screen that no notch or round corner hides. Windows have neither, so `Pixels` is normally empty. Set
// it to see a screen as on a device with a notch.
struct SafeArea final : EngineSystem
{
    std::optional<Rect> Pixels; // if empty, the whole screen is visible
};

// Keeps its element within the `SafeArea`. The canvas must fill the screen. No game uses it at present.
class BideBySafeArea final : public UIComponent
{
public:
    void OnCreated() override { Apply(); }
    void OnUpdate() override { Apply(); }

private:
    void Apply();
};
}
