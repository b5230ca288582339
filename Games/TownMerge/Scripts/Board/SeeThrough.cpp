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
#include "Games/TownMerge/Scripts/Characters/TownMergeCharacter.h"
#include "Games/TownMerge/Scripts/Rules/Progress.h"
#include "Games/TownMerge/Scripts/Scene/TownMergeEngine.h"

namespace Corvalenta::TownMerge
{
namespace
{
constexpr float SecondsBetweenLooks = 0.15f;
constexpr float GlassOpacity = 0.4f;        // visible enough to recognize the house or settler
constexpr float SecondsBeforeFading = 0.5f; // figures that only pass by stay solid
// How far roofs and heads rise above their colliders. What is behind them is hidden too.
constexpr float RoofHeight = 0.6f;
constexpr float HeadHeight = 0.9f;
constexpr float FadeSpeed = 3; // change of opacity per second

// The camera over the board has priority 0, and each close-up has a higher one.
bool IsCloseUpShown()
{
    const CameraDirector* const director = Camera::Main()->Get<CameraDirector>();
    return director && director->LiveCamera() && director->LiveCamera()->Priority() > 0;
}

void SetOpacity(const Node& figure, float opacity)
{
    for (Renderer* const renderer : figure.GetAllBelow<Renderer>(Search::All))
    {
        renderer->SetTint(renderer->GetTint().WithAlpha(opacity));
    }
}

Node* FigureOf(const TownMergeBlock& block)
{
    return block.House ? &block.House->GetNode() : block.Character ? &block.Character->GetNode() : nullptr;
}
}

REGISTER(SeeThrough)

void SeeThrough::OnLateUpdate()
{
    if (Get<TownMergeEngine>()->IsInitialized() && (_secondsToLook -= DeltaTime()) <= 0)
    {
        _secondsToLook = SecondsBetweenLooks;
        LookForFiguresInTheWay();
    }
    std::erase_if(_figures, [](const auto& entry)
                  { return !entry.first || (entry.second.Opacity == 1 && !entry.second.IsInTheWay); });
    // Set the opacity in every frame, because a house gets new windows and stilts whenever the town changes.
    for (auto& [figure, glass] : _figures)
    {
        const auto* const house = figure->Get<TownMergeBlockHouse>();
        const bool isSolid = !glass.IsInTheWay || (house && house->IsNew());
        glass.SecondsInTheWay = isSolid ? 0 : glass.SecondsInTheWay + DeltaTime();
        const float wanted = glass.SecondsInTheWay > SecondsBeforeFading ? GlassOpacity : 1;
        glass.Opacity = MoveTowards(glass.Opacity, wanted, FadeSpeed * DeltaTime());
        SetOpacity(*figure, glass.Opacity);
    }
}

void SeeThrough::LookForFiguresInTheWay()
{
    for (auto& [figure, glass] : _figures)
    {
        glass.IsInTheWay = false;
    }
    const Camera* const camera = Camera::Main();
    for (const Ref<TownMergeBlock>& block : GetBoard().Blocks())
    {
        block->IsBehindGlass =
            camera && WaitsForPlayer(*block) && MarkFiguresBefore(*block, camera->GetNode().Position());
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
        // A settler who is moving into a house is meant to vanish in it.
        return GetBoard().CellOf(block.GetNode().Position()) == block.Coordinates &&
               !GetBoard().GetHouseBlock(block.Coordinates);
    }
    return !IsCloseUpShown() && (!block.Ground || GetEngine().GetProgress().CanRaise(block));
}

bool SeeThrough::MarkFiguresBefore(const TownMergeBlock& hidden, Vector3 eye)
{
    const Vector3 point = hidden.Middle();
    bool isHidden = false;
    // Roofs and heads have no colliders. To find them, cast the ray again, lowered by their height: if a roof is in the
    // way of the first ray, the lowered one meets the collider below that roof.
    for (const float drop : {0.0f, RoofHeight, HeadHeight})
    {
        const Ray look{eye - Axis::Up * drop, Normalized(point - eye)};
        for (const QueryHit& hit : Physics::Current().RaycastAll(look, glm::distance(eye, point)))
        {
            const auto* const block = hit.GetNode().Get<TownMergeBlock>();
            Node* const figure = block && block != &hidden ? FigureOf(*block) : nullptr;
            if (figure && drop <= RiseOf(*block))
            {
                _figures[*figure].IsInTheWay = isHidden = true;
            }
        }
    }
    return isHidden;
}

float SeeThrough::RiseOf(const TownMergeBlock& block) const
{
    const bool hasRoof = !GetBoard().GetHouseBlock(Above(block.Coordinates));
    return block.Character ? HeadHeight : hasRoof ? RoofHeight : 0;
}
}
