#pragma once

#include "Application/Scripts/TweenedIcons/ITweenedIconsParts.h"
#include "Engine/Scene/Component.h"

namespace Corvalenta::Shared
{
// Lets icons start flying from the place where the main camera shows this component's node.
class WorldIconSource final : public Component, public Application::ITweenedIconsSource
{
public:
    Vector2 ScreenPosition() const override;
};
}
