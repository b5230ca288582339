#pragma once

#include "Engine/Cameras/VirtualCamera.h"
#include "Engine/Scene/Component.h"
#include "Engine/Scene/ComponentType.h"

namespace Corvalenta::Utils
{
// On a screen narrower than 9:16 it widens the lens of the node's `VirtualCamera`, so that the player sees as far to
// the sides as on a usual one.
class NarrowScreenLens final : public Component
{
public:
    using Companions = WithCompanions<VirtualCamera>;

    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;
};
}
