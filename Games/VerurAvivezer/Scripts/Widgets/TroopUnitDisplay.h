#pragma once

#include "Engine/Content/AssetKey.h"
#include "Engine/Content/Template.h"
#include "Engine/Math/Vector.h"
#include "Engine/Scene/Component.h"
#include "Engine/Scene/Node.h"
#include "Engine/Tasks/Cancellation.h"
#include "Engine/Tasks/Task.h"
#include "Games/VerurAvivezer/Scripts/Config/AgeConfig.h"

#include <span>
#include <string>

namespace Corvalenta::VerurAvivezer
{
// On a unit's template: offset and scale with which screens show the unit.
class TroopUnitUIBehaviour final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    Vector2 UIOffset{0};
    float UIScale = 1;
};

// Shows a unit without animation in the `ModelView` of its node.
class TroopUnitDisplay final : public Component
{
public:
    enum class Direction
    {
        FacingRight,
        FacingLeft
    };

    void Fields(FieldVisitor& visit) override;
    void OnEnabled() override { ShowModel(); }

    void SetUnit(const TroopData& troopData, Direction direction, bool isEnemyStyle = false);

private:
    Task<> Load(AssetKey<Node> prefab, CancellationToken ct);
    void ShowModel();

    std::string _prefabKey;
    Direction _direction = Direction::FacingRight;
    bool _isEnemyStyle = false;
    CancellationSource _loading;
    // A model that has been loaded but is not shown yet, because a hidden `ModelView` accepts none.
    Template<Node> _waitingModel;
};

// Shows units side by side, using the `TroopUnitDisplay`s below its node. Hides those that are not needed.
class SquadDisplay final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    void Show(std::span<const TroopData* const> units, TroopUnitDisplay::Direction direction,
              bool isEnemyStyle = false);
};
}
