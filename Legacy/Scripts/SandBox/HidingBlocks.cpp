/*
 * Fades the blocks between this node and the main camera. Every update casts a box from the chest
 * to the camera, collects the blocks it hits and moves their opacity a step down, while blocks
 * that are no longer hit move back up. `_opacities` carries the values from one update to the
 * next.
 */
#include "Legacy/Scripts/SandBox/HidingBlocks.h"

#include "Engine/Drawing/Camera.h"
#include "Engine/Drawing/Renderer.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Math/Numbers.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Physics/Physics.h"
#include "Engine/Time/Clock.h"
#include "Legacy/Scripts/SandBox/Block.h"
#include "Utils/Options/Contains.h"

#include <vector>

namespace Corvalenta::Legacy::SandBox
{
REGISTER(HidingBlocks)

void HidingBlocks::OnUpdate()
{
    constexpr float leastOpacity = 0.3f;
    constexpr float changePerSecond = 4;
    constexpr Vector3 visibleSize{0.5f}; // of the part around the chest that has to stay in sight
    const Vector3 chest = GetNode().Position() + Axis::Up * 0.9f;
    const Vector3 way = Camera::Main()->GetNode().Position() - chest;

    std::vector<const Block*> hiding;
    for (const QueryHit& hit : Physics::Current().BoxCastAll({chest}, visibleSize, Normalized(way), glm::length(way)))
    {
        if (Block* block = hit.GetNode().Get<Block>())
        {
            hiding.push_back(block);
            _opacities.try_emplace(*block, 1.0f);
        }
    }
    // References to destroyed blocks are null and have to go before the loop, which dereferences
    // every key.
    std::erase_if(_opacities, [](const auto& entry) { return !entry.first; });
    for (auto& [block, opacity] : _opacities)
    {
        const float wanted = Utils::Contains(hiding, block.Get()) ? leastOpacity : 1;
        // A full fade takes (1 - 0.3) / 4 = 0.175 seconds.
        opacity = MoveTowards(opacity, wanted, changePerSecond * DeltaTime());
        for (Renderer* renderer : block->GetNode().GetAllBelow<Renderer>(Search::All))
        {
            renderer->SetTint(Color::White.WithAlpha(opacity));
        }
    }
    // Comes after the loop, so that the tint with opacity 1 has been set before a block is
    // forgotten.
    std::erase_if(_opacities, [](const auto& entry) { return entry.second == 1; });
}
}
