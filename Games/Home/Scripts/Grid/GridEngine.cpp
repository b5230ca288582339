/*
 * Places the plot's items, section visuals, colliders and markers in the scene, and finds what
 * lies under a screen position. Callers speak in cells, with an item's position naming the lowest
 * corner of its footprint; `CenterOf` turns that into a world point for the holder, and
 * `NearestCorner` leads back to a cell. Screen positions go through `BentRay`, then to a physics
 * hit or a ground point. `Setup` must run first, since it stores the cameras and collects the
 * visuals that the section methods search.
 */
#include "Games/Home/Scripts/Grid/GridEngine.h"

#include "Engine/Drawing/Camera.h"
#include "Engine/Drawing/Drawing.h"
#include "Engine/Math/Numbers.h"
#include "Engine/Math/Pose.h"
#include "Engine/Math/Quaternion.h"
#include "Engine/Physics/Physics.h"
#include "Games/Home/Scripts/Grid/Layers.h"
#include "Utils/Scene/CurvedSegmentRays.h"
#include "Utils/Scene/Nodes.h"
#include "Utils/Scene/PlayerColliderTriggerBehaviour.h"
#include "Utils/Values/TimerText.h"

#include <algorithm>
#include <cstddef>
#include <stdexcept>
#include <utility>

namespace Corvalenta::Home
{
COMPONENT(GridEngine, Component, _itemsContainer, _gridColliderContainer, _placementIndicatorContainer, _holderPrefab,
          _positiveMarkerPrefab, _negativeMarkerPrefab, _colliderPrefab, _depositPointPrefab, _segmentLength,
          _maxSegments, _closeupCamera, _sharedResourceParticles, _sharedResourceParticlesAttractor,
          _spendIntervalOverTimeCurve, _spendAmountOverTimeCurve)

void GridEngine::Setup(Shared::ICameraController& cameras)
{
    _cameras = &cameras;
    // Sections whose nodes are inactive now are not collected, and later calls for them do
    // nothing.
    _gridSections = GetNode().GetAllBelow<GridSectionVisualBehaviour>(Search::Active);
    for (GridSectionVisualBehaviour* visual : _gridSections)
    {
        visual->Setup(GridSectionState::Hidden, std::nullopt);
    }
}

// The address of `config` is kept by the subscription and in `_currentTriggeredSection`, so the
// object must stay alive and in place as long as they do.
void GridEngine::SetupGridSection(const GridSectionConfig& config, GridSectionState state, int spentAmount)
{
    GridSectionVisualBehaviour* const visual = FindVisual(config);
    if (!visual)
    {
        return;
    }
    visual->Setup(
        state,
        {{_depositPointPrefab, spentAmount, &config, {_sharedResourceParticles, _sharedResourceParticlesAttractor}}});
    visual->IsPlayerInSpendTrigger().Subscribe(this,
                                               [this, &config](bool isInside)
                                               {
                                                   // Leaving a pad clears the property only if that pad
                                                   // is still the current one. If the player steps from
                                                   // A to B and B reports first, the late false from A
                                                   // leaves B in place.
                                                   if (isInside || _currentTriggeredSection.Get() == &config)
                                                   {
                                                       _currentTriggeredSection.Set(isInside ? &config : nullptr);
                                                   }
                                               });
}

void GridEngine::UnlockGridSection(const GridSectionConfig& config)
{
    if (auto* const visual = FindVisual(config))
    {
        visual->Unlock();
    }
}

void GridEngine::AppearGridSection(const GridSectionConfig& config)
{
    if (auto* const visual = FindVisual(config))
    {
        visual->Appear();
    }
}

void GridEngine::AnimateSectionSpend(const GridSectionConfig& config, int particleCount, int remainingCostAfterSpend)
{
    if (auto* const point = FindDepositPoint(config))
    {
        point->AnimateSpend(particleCount, remainingCostAfterSpend);
    }
}

void GridEngine::AnimateSectionTo(const GridSectionConfig& config, GridSectionDepositPoint::Look look)
{
    if (auto* const point = FindDepositPoint(config))
    {
        point->AnimateTo(look);
    }
}

GridSectionVisualBehaviour* GridEngine::FindVisual(const GridSectionConfig& config) const
{
    const auto found =
        std::ranges::find_if(_gridSections, [&](const auto* visual) { return visual->IsLinkedToSection(config); });
    return found != _gridSections.end() ? *found : nullptr;
}

GridSectionDepositPoint* GridEngine::FindDepositPoint(const GridSectionConfig& config) const
{
    const auto* const visual = FindVisual(config);
    return visual ? visual->DepositPoint() : nullptr;
}

TimeSpan GridEngine::GetSpendIntervalAfterIteration(int iterationCount) const
{
    return Utils::Seconds(_spendIntervalOverTimeCurve(static_cast<float>(iterationCount)));
}

int GridEngine::GetSpendAmountAfterIteration(int iterationCount) const
{
    return RoundToInt(_spendAmountOverTimeCurve(static_cast<float>(iterationCount)));
}

void GridEngine::UpdateGridColliders(const std::vector<GridBox>& colliderBoxes)
{
    Utils::DestroyChildren(*_gridColliderContainer);
    for (const GridBox& box : colliderBoxes)
    {
        const Vector3 size = _grid.CellSize * Vector3(box.Size.X, box.Size.Y, box.Size.Z);
        // `CenterOf` gives the middle of the floor, so half the height is added to stand the box
        // on it. A box 2 high is centred 1 above its floor.
        _colliderPrefab.Instantiate(*_gridColliderContainer)
            .SetShape({CenterOf(box.Position, box.Size) + Axis::Up * size.y / 2.0f, size});
    }
}

void GridEngine::AddItem(const Utils::ShortGuid& guid, const GridItemConfig& config, GridPosition position,
                         GridRotation rotation)
{
    if (_items.contains(guid))
    {
        throw std::logic_error{"The item " + guid.ToString() + " is on the plot already."};
    }
    const Pose pose{CenterOf(position, Footprint(config.Size(), rotation)), FromEuler(ToEulerAngles(rotation))};
    GridItemHolder& holder = _holderPrefab.Instantiate(*_itemsContainer, pose);
    _items.emplace(guid, holder);
    holder.LoadItem(config);
    // The trigger belongs to the loaded item, so it can be looked up only after `LoadItem`. The
    // lambda copies the guid, because the caller's reference may be gone when the event is raised.
    if (const auto* const trigger = holder.GetLoadedGridItemComponent<Utils::PlayerColliderTriggerBehaviour>())
    {
        trigger->IsPLayerInTrigger().Subscribe(&holder, [this, guid](bool isInside)
                                               { PlayerTriggerChanged.Raise(guid, isInside); });
    }
}

void GridEngine::RemoveItem(const Utils::ShortGuid& guid)
{
    if (GridItemHolder* const holder = FindHolder(guid))
    {
        // Taken out of the map first, so that a lookup during the destruction no longer finds the
        // item.
        _items.erase(guid);
        Destroy(holder->GetNode());
    }
}

GridItemHolder* GridEngine::FindHolder(const Utils::ShortGuid& guid) const
{
    const auto item = _items.find(guid);
    return item != _items.end() ? item->second.Get() : nullptr;
}

void GridEngine::SetItemFloating(const Utils::ShortGuid& guid, bool isFloating)
{
    if (auto* const item = GetItemComponent<GridItemBehaviour>(guid))
    {
        item->SetFloating(isFloating);
    }
}

std::optional<GridPosition> GridEngine::GetItemCurrentMinGridPosition(const Utils::ShortGuid& guid,
                                                                      const GridItemConfig& config,
                                                                      GridRotation rotation) const
{
    const GridItemHolder* const holder = FindHolder(guid);
    if (!holder)
    {
        return std::nullopt;
    }
    // This undoes `CenterOf`. With cells of size 1 and the grid's origin at zero, a 2 by 1 item at
    // cell (3, 5) has its centre at (4, 5.5); taking off half the footprint gives (3, 5) again.
    const GridSize footprint = Footprint(config.Size(), rotation);
    return NearestCorner(holder->Place() - _grid.CellSize * Vector3(footprint.X, 0, footprint.Z) / 2.0f);
}

void GridEngine::PutItemAt(const Utils::ShortGuid& guid, GridPosition position, const GridItemConfig& config,
                           GridRotation rotation)
{
    if (GridItemHolder* const holder = FindHolder(guid))
    {
        holder->PutAt(CenterOf(position, Footprint(config.Size(), rotation)));
    }
}

void GridEngine::SnapItemToGridPosition(const Utils::ShortGuid& guid, GridPosition position,
                                        const GridItemConfig& config, GridRotation rotation)
{
    if (GridItemHolder* const holder = FindHolder(guid))
    {
        holder->SnapToPosition(CenterOf(position, Footprint(config.Size(), rotation)));
    }
}

void GridEngine::TurnItemTo(const Utils::ShortGuid& guid, GridPosition position, const GridItemConfig& config,
                            GridRotation rotation)
{
    if (GridItemHolder* const holder = FindHolder(guid))
    {
        // The centre depends on the footprint after the turn. From the corner (0, 0), 2 by 1 unit
        // cells have it at (1, 0.5), but 1 by 2 cells at (0.5, 1), so the holder may have to shift
        // too.
        holder->TurnTo(CenterOf(position, Footprint(config.Size(), rotation)), rotation);
    }
}

Task<> GridEngine::ActivateCloseUpCamera(const Utils::ShortGuid& guid, CancellationToken ct)
{
    const GridItemHolder* const holder = FindHolder(guid);
    if (!holder)
    {
        return {};
    }
    // The target is set before the camera is applied, so that the blend already heads for this
    // item.
    _closeupCamera->SetFollow(&holder->GetNode());
    _closeupCamera->SetLookAt(&holder->GetNode());
    _cameras->ApplyCamera(*_closeupCamera);
    return _cameras->WaitForBlending(std::move(ct));
}

Vector3 GridEngine::CenterOf(GridPosition minCell, GridSize footprint) const
{
    // The height of the footprint is left out, so the result lies on the floor of the cell. With
    // unit cells from a zero origin, the corner (2, 0, 4) and a footprint of 3 by 2 give (3.5, 0,
    // 5).
    return _grid.CellMin({minCell.X, minCell.Y, minCell.Z}) +
           _grid.CellSize * Vector3(footprint.X, 0, footprint.Z) / 2.0f;
}

GridPosition GridEngine::NearestCorner(Vector3 point) const
{
    // The half cell turns the lookup of the containing cell into rounding: with cells of size 1,
    // 2.6 becomes 3.1 and so cell 3, while 2.4 becomes 2.9 and stays in cell 2.
    const Vector3Int cell = _grid.WorldToCell(point + _grid.CellSize / 2.0f);
    return {cell.x, 0, cell.z};
}

std::vector<Ray> GridEngine::BentRay(Vector2Int screenPosition) const
{
    std::vector<Ray> segments;
    // Before `Setup`, or without a render camera, the list stays empty and the callers find
    // nothing.
    if (const Camera* const camera = _cameras ? _cameras->RenderCamera() : nullptr)
    {
        for (const Ray segment : Utils::GetCurvedSegmentRays(
                 Drawing::Current().Bend, camera->ScreenToRay(screenPosition), _segmentLength, _maxSegments))
        {
            segments.push_back(segment);
        }
    }
    return segments;
}

std::optional<Utils::ShortGuid> GridEngine::GetItemAtScreenPosition(Vector2Int screenPosition) const
{
    // The segments follow the ray outwards, so the search ends at the first one that hits an item.
    // A hit without a holder above it does not end the search.
    for (const Ray& segment : BentRay(screenPosition))
    {
        const auto hit = Physics::Current().Raycast(segment, _segmentLength, {.Layers = ~BoundaryLayerMask});
        if (const auto* const holder = hit ? hit->GetNode().GetAbove<GridItemHolder>(Search::Active) : nullptr)
        {
            // The map is keyed by guid, so the holder is searched among its values. One that
            // `RemoveItem` has already taken out gives no item.
            const auto item =
                std::ranges::find_if(_items, [holder](const auto& entry) { return entry.second == holder; });
            return item != _items.end() ? std::optional{item->first} : std::nullopt;
        }
    }
    return std::nullopt;
}

std::optional<Vector3> GridEngine::GroundPointAt(Vector2Int screenPosition) const
{
    // A bent segment can be longer than `_segmentLength`, so the ground is searched between its two ends.
    const std::vector<Ray> segments = BentRay(screenPosition);
    for (std::size_t i = 1; i < segments.size(); ++i)
    {
        const Vector3 from = segments[i - 1].Origin;
        const Vector3 to = segments[i].Origin;
        // Only a step from above the ground down to it or below counts, which keeps the divisor
        // above zero. From a height of 2 to one of -1, the crossing lies 2 / 3 of the way along.
        if (from.y > 0 && to.y <= 0)
        {
            return WithY(Lerp(from, to, from.y / (from.y - to.y)), 0);
        }
    }
    return std::nullopt;
}

std::optional<GridPosition> GridEngine::GetClosestGridPositionToScreenPositionOnYPlane(Vector2Int screenPosition) const
{
    return GroundPointAt(screenPosition).transform([this](Vector3 point) { return NearestCorner(point); });
}

void GridEngine::SetItemToPreciseScreenPositionOnYPlane(const Utils::ShortGuid& guid, Vector2Int screenPosition)
{
    GridItemHolder* const holder = FindHolder(guid);
    if (const auto point = GroundPointAt(screenPosition); point && holder)
    {
        // The point is passed on without being rounded to a cell. If the finger points at no
        // ground, the item stays where it is.
        holder->PutAt(*point);
    }
}

void GridEngine::ShowGridVisualization()
{
    for (const GridSectionVisualBehaviour* visual : _gridSections)
    {
        visual->CellOverlay().Show();
    }
}

void GridEngine::HideGridVisualization()
{
    for (const GridSectionVisualBehaviour* visual : _gridSections)
    {
        visual->CellOverlay().Hide();
    }
}

void GridEngine::UpdatePlacementIndicators(const std::vector<GridPosition>& cells, bool isPositive)
{
    const std::vector<GridPosition> none;
    // One of the two lists always receives no cells, so a change of `isPositive` removes the
    // markers of the other kind.
    PlaceMarkers(_positivePlacementIndicators, _positiveMarkerPrefab, isPositive ? cells : none);
    PlaceMarkers(_negativePlacementIndicators, _negativeMarkerPrefab, isPositive ? none : cells);
}

void GridEngine::PlaceMarkers(std::vector<Ref<Node>>& markers, const Template<Node>& prefab,
                              const std::vector<GridPosition>& cells)
{
    // Markers are reused: going from 5 cells to 3 destroys two and moves the rest.
    while (markers.size() > cells.size())
    {
        Destroy(*markers.back());
        markers.pop_back();
    }
    for (std::size_t i = 0; i < cells.size(); ++i)
    {
        if (i == markers.size())
        {
            markers.emplace_back(prefab.Instantiate(*_placementIndicatorContainer));
        }
        markers[i]->SetPosition(CenterOf(cells[i], {1, 1, 1}));
    }
}
}
