/*
 * Carries a sandbox block from its first blow to its end, and grows or removes its grass.
 * `TakeDamage` lowers the health, shows the blow and, when no health is left, hands over to `Die`
 * or `BreakIntoSmaller`. The ways of dying share `Vanish`, which marks the block dead before it
 * tumbles, and end with the grid deleting it. Breaking instead takes the block out of the grid,
 * puts one piece into each of its cells and destroys the node directly.
 */
#include "Legacy/Scripts/SandBox/Block.h"

#include "Engine/Core/Log.h"
#include "Engine/Drawing/MeshRenderer.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Fields/TypeTable.h"
#include "Engine/Math/Numbers.h"
#include "Engine/Math/Quaternion.h"
#include "Engine/Particles/ParticleEmitter.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Tasks/Flows.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Engine/Tweens/Sequence.h"
#include "Legacy/Scripts/Prototypes/Motions.h"
#include "Legacy/Scripts/SandBox/Digger.h"
#include "Legacy/Scripts/SandBox/GameManager.h"
#include "Legacy/Scripts/SandBox/GridManager.h"

#include <algorithm>
#include <utility>

namespace Corvalenta::Legacy::SandBox
{
COMPONENT(Block, Component, Size, Immovable, Indestructible, Solid, Sand, Liquid, Soil, BlockGrassGrowth, SpeedBoost,
          EnemyGoal, ConstructionID, _health, _minDamageScale, _randomRotation, _damageRandomRotation, _menuScale,
          _stackScale, Optional(_blockToBreakInto), _breakToCascading, _breakToDeadBlocks, _rends, Optional(_green),
          Optional(_damageParticles), Optional(_testMarker))
FIELDS(GridPallette, Blocks)
REGISTER(GridPallette)

namespace
{
constexpr Vector3 FlatGreen{1, 0.01f, 1}; // grass covers the whole soil before it rises
constexpr double SecondsBetweenDeadPieces = 0.03;
}

std::vector<Vector3Int> GetBlockSubCoordinates(Vector3Int coordinates, Vector3Int size)
{
    std::vector<Vector3Int> cells;
    for (int x = 0; x < size.x; ++x)
    {
        for (int y = 0; y < size.y; ++y)
        {
            for (int z = 0; z < size.z; ++z)
            {
                cells.push_back(coordinates + Vector3Int(x, y, z));
            }
        }
    }
    return cells;
}

int GetArrayIndexByName(const std::vector<Template<Block>>& array, std::string_view name)
{
    const auto found = std::ranges::find(array, name, [](const auto& block) { return block->Name(); });
    return found != array.end() ? static_cast<int>(found - array.begin()) : 0;
}

std::string CellText(Vector3Int cell)
{
    return fmt::format("({}, {}, {})", cell.x, cell.y, cell.z);
}

void Block::OnStart()
{
    Tilt(_randomRotation);
}

void Block::Tilt(float maxDegrees)
{
    // With 0, the rotation is not touched at all, so the node keeps the one it already has.
    if (maxDegrees > 0)
    {
        GetNode().SetLocalRotation(FromEuler(Motions::RandomizedVector3(Vector3(0), Vector3(maxDegrees))));
    }
}

Color Block::GetColor() const
{
    return _rends.empty() ? Color::White : _rends.front()->GetColor();
}

float Block::IconScale() const
{
    constexpr float cellsAtFullSize = 8; // smaller blocks are enlarged, larger ones reduced
    // The scale falls with the number of cells: a single cell gives 8, a block of 2 x 2 x 2 gives
    // 1, and one of 4 x 2 x 2 gives 0.5.
    return _menuScale > 0 ? _menuScale : cellsAtFullSize / static_cast<float>(Size.x * Size.y * Size.z);
}

void Block::SetCoordinates(Vector3Int coordinates)
{
    _coordinates = coordinates;
    // The list is computed from `Size` at this moment, so a later change of `Size` needs another
    // call. `Occupies` reads `Size` directly.
    _subCoordinates = GetBlockSubCoordinates(coordinates, Size);
}

bool Block::Occupies(Vector3Int cell) const
{
    // The offset from the lowest cell must be at least 0 and less than the size: a block at x = 3
    // with size 2 covers x = 3 and x = 4.
    const Vector3Int way = cell - _coordinates;
    return way.x >= 0 && way.x < Size.x && way.y >= 0 && way.y < Size.y && way.z >= 0 && way.z < Size.z;
}

void Block::SetColliding(bool isColliding)
{
    if (auto* collider = Get<Collider>())
    {
        collider->SetEnabled(isColliding);
    }
}

// ---- Blows ----

void Block::TakeDamage(float amount, const Node* attacker, bool collect)
{
    // A dead block stays visible for a while. Without this check, another blow could make it die
    // and be collected twice.
    if (_dead)
    {
        return;
    }
    // The health drops before the animation, which derives the scale of the model from it.
    _health -= amount;
    AnimTakeDamage(attacker, /*animScale=*/true);
    if (_health <= 0)
    {
        _blockToBreakInto ? BreakIntoSmaller(attacker) : Die(collect);
    }
}

void Block::AnimTakeDamage(const Node* attacker, bool animScale)
{
    if (!std::exchange(_damageRotated, true))
    {
        Tilt(_damageRandomRotation);
    }
    Node& model = *GetNode().FindBelow("Model");
    // Ends the wobble of the previous blow, so that two of them never turn the model at the same
    // time.
    _rotTween.Complete();
    if (attacker)
    {
        Motions::TurnAway(model, *model.FindBelow("Model Rotator"), GetNode().Position(), attacker->Position());
    }
    if (_damageParticles)
    {
        _damageParticles->Emit(10);
    }
    _rotTween = Motions::Wobble(model);
    if (animScale && _minDamageScale < 1)
    {
        // At half health and a smallest scale of 0.6, the model shrinks to 0.8.
        ScaleTo(model, Lerp(_minDamageScale, 1.0f, _health / _originalHealth), 0.3);
    }
}

void Block::MarkDead()
{
    _dead = true;
    _moves.Destroy();
    // Otherwise the tumbling block would push the player.
    SetColliding(false);
}

void Block::Vanish()
{
    MarkDead();
    if (_damageParticles)
    {
        // The field is emptied as the emitter is let go, so the block does not use it again.
        std::exchange(_damageParticles, nullptr)->LetGo();
    }
    Motions::Tumble(GetNode());
    ScaleTo(*this, 0, Motions::TumbleSeconds);
}

void Block::Collect()
{
    GameManager::Instance()->AddBlockToInventory(Name(), GetNode().WorldPose(), 1);
}

void Block::Die(bool collect)
{
    Vanish();
    if (collect)
    {
        Collect();
        // The boost belongs to collecting: a block that dies uncollected leaves the speed as it
        // is.
        if (Digger* digger = Digger::Instance(); digger && SpeedBoost)
        {
            digger->SetDigSpeed(1); // adds to the present speed
        }
    }
    // The grid deletes the block only after the hop, so the animation can finish first.
    Motions::HopAway(GetNode()).OnDone([this] { GridManager::Instance()->DeleteBlock(this); });
}

void Block::DieWithDelay(double delay)
{
    // Marked now, so that nobody else collects the block during the delay.
    MarkDead();
    // Runs once after the delay. Until then `TakeDamage` ignores the block, because it is already
    // dead.
    Repeat(*this, delay, 1, [this] { DieNoJump(); });
}

void Block::DieNoJump()
{
    Vanish();
    Collect();
    GridManager::Instance()->DeleteBlock(this);
}

void Block::BreakIntoSmaller(const Node* attacker)
{
    GridManager& grid = *GridManager::Instance();
    // The block gives up its cells before the pieces are registered in them.
    grid.Unregister(*this);
    SetColliding(false);
    std::vector<Ref<Block>> pieces;
    for (const Vector3Int& cell : _subCoordinates)
    {
        Block* piece =
            grid.CreateBlock(_blockToBreakInto, cell, /*findFreeVerticalPosition=*/false, /*ignoreBusy=*/true);
        if (!piece)
        {
            LogInfo("No {}", _blockToBreakInto->Name());
            continue;
        }
        // Pieces that cascade lose `Solid` and gain `Sand`. Otherwise both keep the values of
        // their template.
        piece->Solid = piece->Solid && !_breakToCascading;
        piece->Sand = piece->Sand || _breakToCascading;
        if (attacker)
        {
            piece->AnimTakeDamage(attacker, /*animScale=*/false);
        }
        pieces.push_back(piece);
        if (_breakToDeadBlocks)
        {
            // The piece is already in the list, hence the - 1: the first piece dies after 0 s, the
            // second after 0.03 s, the third after 0.06 s. Cells without a piece do not lengthen
            // the wait.
            piece->DieWithDelay(SecondsBetweenDeadPieces * static_cast<double>(pieces.size() - 1));
        }
    }
    // Growth is checked in a second pass, when all pieces are in place, because a piece may cover
    // the soil of another. A reference can be empty by then.
    for (const Ref<Block>& piece : pieces)
    {
        if (piece)
        {
            grid.CheckGrowth(*piece, /*speed=*/1, /*instant=*/true);
        }
    }
    Destroy(GetNode());
}

// ---- Looks ----

void Block::GrowGreen(float speed)
{
    // Grass that is still shrinking has an active node, so a call during that time is ignored and
    // the grass does not grow back by itself.
    if (!_green || _green->IsSelfActive() || _greenActive)
    {
        return;
    }
    _greenActive = true;
    _green->SetActive(true);
    _green->SetLocalScale({0, FlatGreen.y, 0});
    // The grass first spreads flat over the soil and then rises: with `speed` 1, this takes 2 s
    // and 1 s.
    _tween = Sequence(*this).Append(ScaleTo(*_green, FlatGreen, 2 * speed)).Append(ScaleTo(*_green, 1, speed));
}

void Block::RemoveGreen(bool instant)
{
    _greenActive = false;
    if (!_green || !_green->IsSelfActive())
    {
        return;
    }
    if (instant)
    {
        _green->SetActive(false);
        return;
    }
    // Reverses the growth: the grass sinks flat, then shrinks to nothing, 1 s each. The node is
    // switched off only at the end, so that both steps can be seen.
    _tween = Sequence(*this)
                 .Append(ScaleTo(*_green, FlatGreen, 1))
                 .Append(ScaleTo(*_green, 0, 1))
                 .AppendCall([this] { _green->SetActive(_greenActive); });
}

void Block::TurnIntoIcon()
{
    if (auto* collider = Get<Collider>())
    {
        Destroy(*collider);
    }
    GetNode().SetLocalScale(GetNode().LocalScale() * IconScale());
    if (_damageParticles)
    {
        Destroy(_damageParticles->GetNode());
    }
    // Comes last, because the steps above still use the fields of this component.
    Destroy(*this);
}

void Block::ShowMarkers(const std::vector<Vector3Int>& cells) const
{
    for (const Vector3Int& cell : cells)
    {
        _testMarker.Instantiate(GetNode(), {GridManager::Instance()->CoodinatesToWorldPosition(cell)});
    }
}
}
