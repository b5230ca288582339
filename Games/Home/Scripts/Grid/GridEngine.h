#pragma once

#include "Engine/Cameras/VirtualCamera.h"
#include "Engine/Content/Template.h"
#include "Engine/Core/Ref.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Math/Curve.h"
#include "Engine/Math/Grid.h"
#include "Engine/Math/Ray.h"
#include "Engine/Math/Vector.h"
#include "Engine/Particles/ParticleEmitter.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Reactive/Event.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Scene/Component.h"
#include "Engine/Scene/Node.h"
#include "Engine/Tasks/Cancellation.h"
#include "Engine/Tasks/Task.h"
#include "Engine/Time/TimeSpan.h"
#include "Games/Home/Scripts/Grid/GridConfigs.h"
#include "Games/Home/Scripts/Grid/GridItemHolder.h"
#include "Games/Home/Scripts/Grid/GridSectionDepositPoint.h"
#include "Games/Home/Scripts/Grid/GridSectionVisualBehaviour.h"
#include "Games/Home/Scripts/Grid/GridTypes.h"
#include "Shared/Scripts/Camera/ICameraController.h"
#include "Utils/Values/ShortGuid.h"

#include <map>
#include <optional>
#include <vector>

namespace Corvalenta::Home
{
// The plot in the scene: items, sections and walls, and what lies under a finger. Everything that must be saved is kept
// elsewhere.
class GridEngine final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    // Raised with true when the player enters the trigger of an item, and with false when the player leaves it. Each
    // new item with a trigger raises false first.
    Event<Utils::ShortGuid, bool> PlayerTriggerChanged;

    // Hides all sections. `SetupGridSection` shows them.
    void Setup(Shared::ICameraController& cameras);

    // ---- Sections ----

    // The section on whose pad the player stands. Null if the player stands on no pad.
    const ReadOnlyProperty<const GridSectionConfig*>& CurrentTriggeredSection() const
    {
        return _currentTriggeredSection;
    }
    void SetupGridSection(const GridSectionConfig& config, GridSectionState state, int spentAmount);
    void UnlockGridSection(const GridSectionConfig& config);
    void AppearGridSection(const GridSectionConfig& config);
    void AnimateSectionSpend(const GridSectionConfig& config, int particleCount, int remainingCostAfterSpend);
    void AnimateSectionTo(const GridSectionConfig& config, GridSectionDepositPoint::Look look);
    TimeSpan GetSpendIntervalAfterIteration(int iterationCount) const;
    int GetSpendAmountAfterIteration(int iterationCount) const;
    void UpdateGridColliders(const std::vector<GridBox>& colliderBoxes);

    // ---- Items. For an unknown guid, all but `AddItem` do nothing ----

    void AddItem(const Utils::ShortGuid& guid, const GridItemConfig& config, GridPosition position,
                 GridRotation rotation);
    void RemoveItem(const Utils::ShortGuid& guid);
    GridItemHolder* FindHolder(const Utils::ShortGuid& guid) const;
    template <class T>
    T* GetItemComponent(const Utils::ShortGuid& guid) const
    {
        const GridItemHolder* const holder = FindHolder(guid);
        return holder ? holder->GetLoadedGridItemComponent<T>() : nullptr;
    }
    void SetItemFloating(const Utils::ShortGuid& guid, bool isFloating);
    // The cell that is nearest to the lowest corner of the item. If the item is gliding, its goal counts.
    std::optional<GridPosition> GetItemCurrentMinGridPosition(const Utils::ShortGuid& guid,
                                                              const GridItemConfig& config,
                                                              GridRotation rotation) const;
    // Moves an item without an animation.
    void PutItemAt(const Utils::ShortGuid& guid, GridPosition position, const GridItemConfig& config,
                   GridRotation rotation);
    void SnapItemToGridPosition(const Utils::ShortGuid& guid, GridPosition position, const GridItemConfig& config,
                                GridRotation rotation);
    void TurnItemTo(const Utils::ShortGuid& guid, GridPosition position, const GridItemConfig& config,
                    GridRotation rotation);
    // Returns when the camera has arrived.
    Task<> ActivateCloseUpCamera(const Utils::ShortGuid& guid, CancellationToken ct);

    // ---- Dragging. Screen positions are in pixels, and refer to the curved world as it is drawn ----

    std::optional<Utils::ShortGuid> GetItemAtScreenPosition(Vector2Int screenPosition) const;
    std::optional<GridPosition> GetClosestGridPositionToScreenPositionOnYPlane(Vector2Int screenPosition) const;
    void SetItemToPreciseScreenPositionOnYPlane(const Utils::ShortGuid& guid, Vector2Int screenPosition);
    void ShowGridVisualization();
    void HideGridVisualization();
    // Without cells, all markers disappear.
    void UpdatePlacementIndicators(const std::vector<GridPosition>& cells, bool isPositive);

private:
    GridSectionVisualBehaviour* FindVisual(const GridSectionConfig& config) const;
    GridSectionDepositPoint* FindDepositPoint(const GridSectionConfig& config) const;
    Vector3 CenterOf(GridPosition minCell, GridSize footprint) const;
    GridPosition NearestCorner(Vector3 point) const;
    std::vector<Ray> BentRay(Vector2Int screenPosition) const;
    std::optional<Vector3> GroundPointAt(Vector2Int screenPosition) const;
    void PlaceMarkers(std::vector<Ref<Node>>& markers, const Template<Node>& prefab,
                      const std::vector<GridPosition>& cells);

    Ref<Node> _itemsContainer;
    Ref<Node> _gridColliderContainer;
    Ref<Node> _placementIndicatorContainer;
    Template<GridItemHolder> _holderPrefab;
    Template<Node> _positiveMarkerPrefab;
    Template<Node> _negativeMarkerPrefab;
    Template<BoxCollider> _colliderPrefab;
    Template<GridSectionDepositPoint> _depositPointPrefab;
    // The world is drawn bent, so the way from a finger into it is a row of short straight rays.
    float _segmentLength = 3;
    int _maxSegments = 100;
    Ref<VirtualCamera> _closeupCamera;
    Ref<ParticleEmitter> _sharedResourceParticles;
    Ref<Node> _sharedResourceParticlesAttractor;
    // Both curves run over the number of payments so far. They give the seconds until the next payment, and its coins.
    Curve _spendIntervalOverTimeCurve;
    Curve _spendAmountOverTimeCurve;

    Grid _grid;
    Shared::ICameraController* _cameras = nullptr;
    std::map<Utils::ShortGuid, Ref<GridItemHolder>> _items;
    std::vector<GridSectionVisualBehaviour*> _gridSections;
    std::vector<Ref<Node>> _positivePlacementIndicators;
    std::vector<Ref<Node>> _negativePlacementIndicators;
    Property<const GridSectionConfig*> _currentTriggeredSection;
};
}
