#pragma once

#include "Application/Scripts/TweenedIcons/ITweenedIconsParts.h"
#include "Engine/Scene/Component.h"

namespace Corvalenta::Shared
{
// Icons fly from where the main camera sees its node.
class WorldIconSource final : public Component, public Application::ITweenedIconsSource
{
public:
    Vector2 ScreenPosition() const override;
};
}
