#pragma once

#include "Engine/Content/Template.h"
#include "Engine/Scene/Component.h"
#include "Engine/Tweens/TweenSlot.h"
#include "Games/RiviRuzozu/Scripts/Raft/RaftLayout.h"

#include <vector>

namespace Corvalenta::RiviRuzozu
{
class IResource;
class RaftBehaviour;

// The logs that lie at a raft's edge until they are enough for a piece.
class RaftPieceConstruction final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    Cell Coordinates() const { return _coordinates; }
    float Rotation() const { return _rotation; }
    int WoodCount() const { return _woodCount; }

    // `rotation` is the yaw in degrees that the piece will have.
    void Setup(Cell cell, float rotation);
    // Slides to another cell, together with its logs.
    void Relocate(Cell cell, float rotation);
    void AddWood(IResource& wood);

private:
    Ref<Node> _woodTransform;         // the logs lie below this node
    float _woodOffset = 0.2f;         // from one log to the next
    Template<Node> _buildPieceEffect; // shown when a log lands
    Ref<Node> _colliderParent;        // scaled to cover the logs

    Cell _coordinates{0, 0};
    float _rotation = 0;
    int _woodCount = 0;
    TweenSlot _relocation;
    TweenSlot _growth;
};

// Builds new pieces out of wood, for the raft on the same node.
class RaftBuilder final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    // A large raft only grows when nobody else finds room on it.
    bool NeedsWood() const;
    void AddWood(IResource& wood);
    // Must be called after a hit. If the unfinished piece has lost its last neighbour, it moves to a cell that has one.
    void KeepConstructionAttached();

private:
    RaftBehaviour& Raft() const;
    // The cells of all pieces, and of those that are finished but not yet shown.
    std::vector<Cell> TakenCells() const;
    Task<> CompleteConstruction(Ref<RaftPieceConstruction> construction);

    Template<RaftPieceConstruction> _raftPieceConstructionPrefab;
    Template<Node> _completionEffect;

    Ref<RaftPieceConstruction> _currentRaftPieceConstruction;
    std::vector<Cell> _upcomingRaftPieceCoordinates;
};
}
