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
constexpr int ScarceShare = 8; // land is scarce while less than one tile of so many is free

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

// A house is in nobody's way to the storeys below it: a finger reaches them by their walls.
bool IsSameTower(const TownMergeBlock& one, const TownMergeBlock& other)
{
    return &one == &other || (one.House && other.House && one.Coordinates.x == other.Coordinates.x &&
                              one.Coordinates.z == other.Coordinates.z);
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
    _isLandScarce = IsLandScarce();
    const Camera* const camera = Camera::Main();
    for (const Ref<TownMergeBlock>& block : GetBoard().Blocks())
    {
        block->IsBehindGlass =
            camera && WaitsForPlayer(*block) && MarkFiguresBefore(*block, camera->GetNode().Position());
    }
}

bool SeeThrough::IsLandScarce() const
{
    const Board& board = GetBoard();
    const auto isFree = [&board](const TownMergeBlock& tile)
    { return tile.Ground && !tile.Sunken && !board.GetBlock(Above(tile.Coordinates)); };
    return board.Count(isFree) * ScarceShare < board.GetUnsunkenGroundAmouunt();
}

bool SeeThrough::WaitsForPlayer(const TownMergeBlock& block) const
{
    const bool isInNobodysWay = block.House && !(_isLandScarce && GetBoard().IsOnRaisedLand(block));
    if (!block.IsShown() || isInNobodysWay)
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
    // A house is in reach while a finger can point at the top of its walls. Roofs have no colliders and don't matter.
    const Vector3 point = hidden.Middle() + Axis::Up * (hidden.House ? 0.45f : 0);
    bool isHidden = false;
    // Roofs and heads have no colliders. To find them, cast the ray again, lowered by their height: if a roof is in the
    // way of the first ray, the lowered one meets the collider below that roof.
    for (const float drop : {0.0f, RoofHeight, HeadHeight})
    {
        const Ray look{eye - Axis::Up * drop, Normalized(point - eye)};
        for (const QueryHit& hit : Physics::Current().RaycastAll(look, glm::distance(eye, point)))
        {
            const auto* const block = hit.GetNode().Get<TownMergeBlock>();
            Node* const figure = block && !IsSameTower(*block, hidden) ? FigureOf(*block) : nullptr;
            if (figure && drop <= (hidden.House ? 0 : RiseOf(*block)))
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
