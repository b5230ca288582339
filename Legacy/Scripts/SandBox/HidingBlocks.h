#pragma once

#include "Engine/Scene/Component.h"

#include <map>

namespace Corvalenta::Legacy::SandBox
{
class Block;

// Makes blocks see-through while they hide this node from the camera, such as a hill into which the player digs.
class HidingBlocks final : public Component
{
public:
    void OnUpdate() override;

private:
    std::map<Ref<Block>, float> _opacities; // of the blocks that are not fully opaque
};
}
