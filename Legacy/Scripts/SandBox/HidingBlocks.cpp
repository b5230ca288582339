#include "Legacy/Scripts/SandBox/HidingBlocks.h"

#include "Engine/Drawing/Camera.h"
#include "Engine/Drawing/Renderer.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Physics/Physics.h"
#include "Engine/Time/Clock.h"
#include "Legacy/Scripts/SandBox/Block.h"
#include "Utils/Options/Contains.h"

#include <algorithm>

namespace Corvalenta::Legacy::SandBox
{
REGISTER(HidingBlocks)

void HidingBlocks::OnUpdate()
{
    constexpr float leastOpacity = 0.3f;
    constexpr float changePerSecond = 4;
    constexpr Vector3 size{0.5f};
    const Vector3 chest = GetNode().Position() + Axis::Up * 0.9f;
    const Vector3 way = Camera::Main()->GetNode().Position() - chest;

    std::vector<Ref<Block>> hiding;
    for (const QueryHit& hit : Physics::Current().BoxCastAll({chest}, size, Normalized(way), glm::length(way)))
    {
        if (Block* block = hit.GetNode().Get<Block>())
        {
            hiding.emplace_back(block);
            if (std::ranges::find(_blocks, hiding.back(), &Fading::Hiding) == _blocks.end())
            {
                _blocks.push_back({hiding.back()});
            }
        }
    }
    std::erase_if(_blocks, [](const Fading& fading) { return !fading.Hiding; });
    for (Fading& fading : _blocks)
    {
        const float change = (Utils::Contains(hiding, fading.Hiding) ? -1 : 1) * changePerSecond * DeltaTime();
        fading.Opacity = std::clamp(fading.Opacity + change, leastOpacity, 1.0f);
        for (Renderer* renderer : fading.Hiding->GetNode().GetAllBelow<Renderer>(Search::All))
        {
            renderer->SetTint(Color(1, 1, 1, fading.Opacity));
        }
    }
    std::erase_if(_blocks, [](const Fading& fading) { return fading.Opacity >= 1; });
}
}
