#pragma once

#include "Engine/Cameras/VirtualCamera.h"
#include "Engine/Scene/Component.h"
#include "Engine/Scene/ComponentType.h"

namespace Corvalenta::Utils
{
// Widens the field of view of the node's `VirtualCamera` on screens narrower than 9:16, so that the player sees as far
// to both sides as on a 9:16 screen.
class NarrowScreenLens final : public Component
{
public:
    using Companions = WithCompanions<VirtualCamera>;

    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;
};
}
