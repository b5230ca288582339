#include "Games/TownMerge/Scripts/Board/SeeThrough.h"

#include "Engine/Cameras/CameraDirector.h"
#include "Engine/Cameras/VirtualCamera.h"
#include "Engine/Drawing/Camera.h"
#include "Engine/Drawing/Renderer.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Math/Numbers.h"
#include "Engine/Physics/Physics.h"
#include "Engine/Time/Clock.h"
#include "Games/TownMerge/Scripts/Board/Board.h"
#include "Games/TownMerge/Scripts/Board/TownMergeBlockHouse.h"
#include "Games/TownMerge/Scripts/Rules/Progress.h"
#include "Games/TownMerge/Scripts/Scene/TownMergeEngine.h"

namespace Corvalenta::TownMerge
{
namespace
{
constexpr float SecondsBetweenLooks = 0.15f;
constexpr float GlassOpacity = 0.25f;
constexpr float SecondsBeforeFading = 0.5f; // what only passes by changes nothing
constexpr float RoofHeight = 0.6f;          // that counts, above the collider
constexpr float FadeSpeed = 3;              // of the opacity, per second

bool IsCloseUpShown()
{
    const CameraDirector* const director = Camera::Main()->Get<CameraDirector>();
    return director && director->LiveCamera() && director->LiveCamera()->Priority() > 0;
}

void SetOpacity(const Node& house, float opacity)
{
    for (Renderer* const renderer : house.GetAllBelow<Renderer>(Search::All))
    {
        renderer->SetTint(renderer->GetTint().WithAlpha(opacity));
    }
}
}

REGISTER(SeeThrough)

void SeeThrough::OnLateUpdate()
{
    if (Get<TownMergeEngine>()->IsInitialized() && (_secondsToLook -= DeltaTime()) <= 0)
    {
        _secondsToLook = SecondsBetweenLooks;
        LookForHousesInTheWay();
    }
    std::erase_if(_houses, [](const auto& entry)
                  { return !entry.first || (entry.second.Opacity == 1 && !entry.second.IsInTheWay); });
    // In every frame, for a house gets new windows and stilts whenever the town changes.
    for (auto& [house, glass] : _houses)
    {
        const bool isSolid = !glass.IsInTheWay || house->Get<TownMergeBlockHouse>()->IsNew();
        glass.SecondsInTheWay = isSolid ? 0 : glass.SecondsInTheWay + DeltaTime();
        const float wanted = glass.SecondsInTheWay > SecondsBeforeFading ? GlassOpacity : 1;
        glass.Opacity = MoveTowards(glass.Opacity, wanted, FadeSpeed * DeltaTime());
        SetOpacity(*house, glass.Opacity);
    }
}

void SeeThrough::LookForHousesInTheWay()
{
    for (auto& [house, glass] : _houses)
    {
        glass.IsInTheWay = false;
    }
    const Camera* const camera = Camera::Main();
    for (const Ref<TownMergeBlock>& block : GetBoard().Blocks())
    {
        block->IsBehindGlass =
            camera && WaitsForPlayer(*block) && MarkHousesBetween(camera->GetNode().Position(), block->Middle());
    }
}

bool SeeThrough::WaitsForPlayer(const TownMergeBlock& block) const
{
    if (!block.IsShown() || block.House)
    {
        return false;
    }
    if (block.Character)
    {
        // One who moves into his house is meant to vanish in it.
        return GetBoard().CellOf(block.GetNode().Position()) == block.Coordinates &&
               !GetBoard().GetHouseBlock(block.Coordinates);
    }
    return !IsCloseUpShown() && (!block.Ground || GetEngine().GetProgress().CanRaise(block));
}

bool SeeThrough::MarkHousesBetween(Vector3 eye, Vector3 point)
{
    bool isHidden = false;
    // The second look is lower by what a roof rises above its house's collider, which then is in its way.
    for (const float drop : {0.0f, RoofHeight})
    {
        const Ray look{eye - Axis::Up * drop, Normalized(point - eye)};
        for (const QueryHit& hit : Physics::Current().RaycastAll(look, glm::distance(eye, point)))
        {
            const auto* const block = hit.GetNode().Get<TownMergeBlock>();
            if (block && block->House && (drop == 0 || !GetBoard().GetHouseBlock(Above(block->Coordinates))))
            {
                _houses[block->House->GetNode()].IsInTheWay = isHidden = true;
            }
        }
    }
    return isHidden;
}
}
