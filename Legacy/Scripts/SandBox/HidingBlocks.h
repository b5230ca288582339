#pragma once

#include "Engine/Scene/Component.h"

#include <vector>

namespace Corvalenta::Legacy::SandBox
{
class Block;

// Makes blocks see-through while they hide this node from the camera, such as a hill into which the player digs.
class HidingBlocks final : public Component
{
public:
    void OnUpdate() override;

private:
    struct Fading
    {
        Ref<Block> Hiding;
        float Opacity = 1;
    };

    std::vector<Fading> _blocks;
};
}
