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
// On a unit's template: how it is framed in screens.
class TroopUnitUIBehaviour final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    Vector2 UIOffset{0};
    float UIScale = 1;
};

// Shows a unit that stands still, in the `ModelView` of its node.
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

    void SetUnit(const TroopData& troopData, Direction direction, bool isEnemyStyle);

private:
    Task<> Load(AssetKey<Node> prefab, CancellationToken ct);
    void ShowModel();

    std::string _prefabKey;
    Direction _direction = Direction::FacingRight;
    bool _isEnemyStyle = false;
    CancellationSource _loading;
    // Loaded, but not shown yet: a view takes no model while it is hidden.
    Template<Node> _waitingModel;
};

// Shows units side by side in the displays below a node, and hides the displays that are left.
class SquadDisplay final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    void Show(std::span<const TroopData* const> units, TroopUnitDisplay::Direction direction, bool isEnemyStyle);
};
}
