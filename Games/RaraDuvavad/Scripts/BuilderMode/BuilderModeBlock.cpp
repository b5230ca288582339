/*
 * Shows one house of the town at its cell and animates what the player does with it. The cell is
 * kept in the `TownHouse`, and the node follows it with a tween. `Dragged` turns the collider off,
 * and both `Move` and `Dropped` turn it on again. All animations share `_movement`, so a running
 * one is completed before the next starts.
 */
#include "Games/RaraDuvavad/Scripts/BuilderMode/BuilderModeBlock.h"

#include "Engine/Drawing/Renderer.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Tweens/Easing.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Engine/Tweens/Sequence.h"
#include "Shared/Scripts/Town/TownHouse.h"

namespace Corvalenta::RaraDuvavad
{
COMPONENT(BuilderModeBlock, Component, _house, _collider, _walls, _roof, _wallColors, _roofParts, _roofColors)

void BuilderModeBlock::Paint()
{
    // With these steps, no neighbors share one of the six wall colors.
    const Vector3Int cell = Coordinates();
    // Cell (1, 2, 1) gives 1 + 6 + 2 = 9, which is color 3 of six.
    const auto place = static_cast<std::size_t>(cell.x + 3 * cell.y + 2 * cell.z);
    _walls->SetTint(_wallColors[place % _wallColors.size()]);
    for (const auto& part : _roofParts)
    {
        part->SetTint(_roofColors[place % _roofColors.size()]);
    }
}

Vector3Int BuilderModeBlock::Coordinates() const
{
    return _house->Coordinates;
}

void BuilderModeBlock::Move(Vector3Int cell)
{
    _house->Coordinates = cell;
    // Must follow the assignment, since the colors are chosen by the stored cell.
    Paint();
    _collider->SetEnabled(true);
    _movement.Complete();
    _movement = Sequence(*this)
                    .Append(MoveTo(*this, Vector3(cell), 0.2).Eased(Ease::Linear))
                    .Append(PunchScale(*this, Vector3(0.2f), 0.3, 1, 0.2f));
}

void BuilderModeBlock::HideCoveredRoof()
{
    _roof->SetActive(!_house->Neighbor(Shared::BlockDirection::Above));
}

void BuilderModeBlock::ShowRoof()
{
    _roof->SetActive(true);
}

void BuilderModeBlock::Cheer()
{
    _movement.Complete();
    _movement = PunchScale(*this, Vector3(0.3f), 0.3, 1, 1);
}

void BuilderModeBlock::Selected()
{
    _movement.Complete();
    GetNode().SetLocalScale(0.8f);
}

void BuilderModeBlock::Dragged()
{
    _collider->SetEnabled(false);
    _house->ClearSupports();
    ShowRoof();
}

void BuilderModeBlock::Dropped()
{
    _collider->SetEnabled(true);
    // Undoes the smaller scale that `Selected` has set.
    GetNode().SetLocalScale(1);
}
}
