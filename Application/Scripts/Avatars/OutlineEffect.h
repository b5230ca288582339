#pragma once

#include "Application/Scripts/Avatars/IAvatarBehaviour.h"
#include "Engine/Scene/Component.h"

#include <vector>

namespace Corvalenta::Application
{
// Draws a line around the solids below its node, until it is destroyed.
class OutlineEffect final : public Component
{
public:
    // Around those that are there now.
    void Apply(const OutlineSetup& setup);
    void TakeOff();

    void OnDestroyed() override { TakeOff(); }

private:
    std::vector<Ref<Renderer>> _outlined;
};
}
