/*
 * Turns collected wood into new pieces. The first log puts a construction at a free cell, further
 * logs pile up on it, and the fifth hands it to a task that waits for the log to land and then
 * lets the `RaftBehaviour` add the real piece. Meanwhile the cell stays reserved, and the next log
 * already starts another construction. A hit can leave the open construction without a neighbour,
 * in which case it slides to a new cell.
 */
#include "Games/RiviRuzozu/Scripts/Raft/RaftBuilder.h"

#include "Engine/Core/Log.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Engine/Tweens/Sequence.h"
#include "Games/RiviRuzozu/Scripts/Raft/RaftBehaviour.h"
#include "Games/RiviRuzozu/Scripts/Raft/RaftPiece.h"
#include "Games/RiviRuzozu/Scripts/Resource/IResource.h"
#include "Games/RiviRuzozu/Scripts/Sea.h"
#include "Shared/Scripts/Motions/Squash.h"

namespace Corvalenta::RiviRuzozu
{
namespace
{
constexpr int WoodPerPiece = 5;
constexpr int PiecesOfLargeRaft = 49;     // seven by seven; a wider one cannot reach every enemy between the shores
constexpr double CompletionSeconds = 0.6; // long enough for the last log to land
}

COMPONENT(RaftPieceConstruction, Component, _woodTransform, _woodOffset, _buildPieceEffect, _colliderParent)

void RaftPieceConstruction::Setup(Cell cell, float rotation)
{
    _coordinates = cell;
    _rotation = rotation;
    GetNode().SetLocalPose({FromSea(cell), FromEuler(0, rotation, 0)});
}

void RaftPieceConstruction::Relocate(Cell cell, float rotation)
{
    // The new cell counts at once, although the slide takes 0.3 seconds. A piece that is completed
    // meanwhile goes to the new place.
    _coordinates = cell;
    _rotation = rotation;
    Sequence slide(*this);
    _relocation =
        slide.Append(LocalMoveTo(*this, FromSea(cell), 0.3)).Join(LocalRotateTo(*this, {0, rotation, 0}, 0.3));
}

void RaftPieceConstruction::AddWood(IResource& wood)
{
    if (wood.GetResourceType() != ResourceType::Wood)
    {
        LogWarning("Can only add wood to raft piece construction");
        return;
    }

    Node& log = wood.Pickup(*_woodTransform);
    Sequence placing(log);
    placing.Append(LocalRotateTo(log, Vector3{0}, 0.5))
        .Join(LocalJumpTo(log, {0, 0, _woodOffset * static_cast<float>(_woodCount)}, 2, 0.5))
        .AppendCall([this, &log] { _buildPieceEffect.Instantiate(log, log.WorldPose()); })
        .Append(Shared::Squash(log));
    wood.SetMotion(placing);

    ++_woodCount;
    // Here the new log is included: after three of five the collider has 3 / 5 = 0.6 of its full
    // length.
    _growth = ScaleTo(*_colliderParent, {1, 1, static_cast<float>(_woodCount) / WoodPerPiece}, 0.3);
}

COMPONENT(RaftBuilder, Component, _raftPieceConstructionPrefab, _completionEffect)

bool RaftBuilder::NeedsWood() const
{
    // Pieces on their way count too: 48 pieces and one reserved cell make 49, so more wood is
    // taken only if the raft is full.
    return std::ssize(TakenCells()) < PiecesOfLargeRaft || Raft().IsFull();
}

void RaftBuilder::AddWood(IResource& wood)
{
    if (!_currentRaftPieceConstruction)
    {
        const std::vector<Cell> taken = TakenCells();
        const Cell cell = RecommendedCell(taken);
        _currentRaftPieceConstruction = _raftPieceConstructionPrefab.Instantiate(GetNode());
        _currentRaftPieceConstruction->Setup(cell, YawTowardsNeighbour(cell, taken).value_or(0));
    }

    Raft().Events().WoodCollected.Raise();
    _currentRaftPieceConstruction->AddWood(wood);
    if (_currentRaftPieceConstruction->WoodCount() >= WoodPerPiece)
    {
        // The member is emptied before the task starts, so the next log opens a new construction
        // instead of joining the finished one.
        CompleteConstruction(std::exchange(_currentRaftPieceConstruction, nullptr)).Forget();
        Raft().Events().RaftPieceConstructed.Raise();
    }
}

void RaftBuilder::KeepConstructionAttached()
{
    const std::vector<Cell> taken = TakenCells();
    if (_currentRaftPieceConstruction && !YawTowardsNeighbour(_currentRaftPieceConstruction->Coordinates(), taken))
    {
        const Cell cell = RecommendedCell(taken);
        _currentRaftPieceConstruction->Relocate(cell, YawTowardsNeighbour(cell, taken).value_or(0));
    }
}

RaftBehaviour& RaftBuilder::Raft() const
{
    return *Get<RaftBehaviour>();
}

std::vector<Cell> RaftBuilder::TakenCells() const
{
    std::vector<Cell> cells = Raft().Cells();
    cells.insert(cells.end(), _upcomingRaftPieceCoordinates.begin(), _upcomingRaftPieceCoordinates.end());
    return cells;
}

Task<> RaftBuilder::CompleteConstruction(Ref<RaftPieceConstruction> construction)
{
    const Cell cell = construction->Coordinates();
    // Without this entry the next construction could choose the same cell during the wait.
    _upcomingRaftPieceCoordinates.push_back(cell);
    co_await Delay(CompletionSeconds);

    _completionEffect.Instantiate(Raft().AddRaftPiece(cell, construction->Rotation()).GetNode());
    Destroy(construction->GetNode());
    // Released only after the piece is in the raft's list, so the cell never looks free in
    // between.
    std::erase(_upcomingRaftPieceCoordinates, cell);
}
}
