#pragma once

#include "Application/Scripts/Avatars/IAvatarBehaviour.h"
#include "Engine/Scene/Component.h"

#include <vector>

namespace Corvalenta::Application
{
// Draws an outline around the renderers below its node, until the component is destroyed.
class OutlineEffect final : public Component
{
public:
    // Outlines the renderers that are there at this moment. Those that are added later have no outline.
    void Apply(const OutlineSetup& setup);
    void TakeOff();

    void OnDestroyed() override { TakeOff(); }

private:
    std::vector<Ref<Renderer>> _outlined;
};
}
