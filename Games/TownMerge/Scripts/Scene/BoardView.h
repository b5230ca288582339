#pragma once

#include "Engine/Cameras/CameraDrag.h"
#include "Engine/Scene/Component.h"
#include "Engine/Scene/ComponentType.h"

namespace Corvalenta::TownMerge
{
// Steps the camera back on a screen that is narrower than the board was framed for.
class BoardView final : public Component
{
public:
    using Companions = WithCompanions<CameraDrag>;

    void OnStart() override;
};
}
