#pragma once

#include "Engine/Content/Template.h"
#include "Engine/Scene/Component.h"
#include "Games/RoziRuriz/Scripts/Level/LevelPieces.h"
#include "Games/RoziRuriz/Scripts/Level/RoziRurizLevels.h"

#include <vector>

namespace Corvalenta::RoziRuriz
{
// The floes of one match, with everything on them. All but the permanent ones sink, one after the other. A floe that
// has been chosen to sink no longer counts as ground.
class RoziRurizLevel final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    // Creates the level around the origin. Must be called once.
    void Build(const LevelLayout& layout, const Template<Node>& rival);
    void StartLevel();
    void OnDestroyed() override;

    bool HasLava() const { return GetNode().GetBelow<LavaWalkway>(Search::Active) != nullptr; }
    // A random spawn point, or the origin if there is none.
    Vector3 GetRandomSpawnPoint() const;
    // `GetNearestCollider` returns the nearest floe that counts as ground, and `GroundCollider` any such floe at
    // random. Both return null if none is left.
    Collider* GetNearestCollider(Vector3 position) const;
    Collider* GroundCollider() const;
    // The floes that count as ground and are near enough to `position` for a rival to walk there.
    std::vector<Collider*> GetCollidersInRange(Vector3 position) const;

    // Whether a fighter at this place is on a sinking floe, or falls after it.
    bool IsSinkingBelow(Vector3 position) const;

    // Whether a floe blinks or sinks there or within this distance.
    bool IsUnsafeNear(Vector3 position, float distance) const;

    // The next three methods return `position` itself if no ground is left.
    Vector3 GetNearestGroundPoint(Vector3 position) const;
    Vector3 GetRandomGroundPointInRange(Vector3 position) const;
    Vector3 GetRandomPointOnNearestCollider(Vector3 position) const;
    Vector3 GetRandomPointFromCollider(const Collider& collider) const;

private:
    void BuildCell(char sign, Vector3 place);
    // Gives each side at the sea a rim: a bank or a brink, or a gate in the banks where a walkway begins.
    void BuildRims(RoziRurizLevelPiece& piece) const;
    Node& BuildRim(RoziRurizLevelPiece& piece, float yaw) const;
    // The ice that stays beside a sinking floe becomes the new shore. A walkway that leads to the floe sinks too.
    void BuildRimsAround(const RoziRurizLevelPiece& sinking) const;
    // The walkway that begins at this side of the piece, or null.
    LavaWalkway* FindWalkway(const RoziRurizLevelPiece& piece, float yaw) const;
    // The piece with its middle there, or null if there is none or it sinks.
    RoziRurizLevelPiece* FindStandingPiece(Vector3 place) const;
    Task<> DropLevelPieces();
    Task<> DropPiece(Ref<RoziRurizLevelPiece> piece);

    Template<RoziRurizLevelPiece> _floe;
    Template<RoziRurizLevelPiece> _permanentFloe;
    Template<Node> _snowman;
    Template<Node> _bank;
    Template<Node> _brink; // the shore of a level without banks
    Template<Node> _gate;  // a bank that is open for a walkway
    Template<Node> _walkway;
    Template<Node> _onlookers;
    float _warningTime = 2; // seconds for which a floe blinks before it sinks

    Template<Node> _rival;
    float _levelPieceDropInterval = 5; // seconds
    bool _dropInRandomOrder = false;
    bool _hasBanks = false;
    float _npcTravelRange = 8;
    std::vector<Ref<RoziRurizLevelPiece>> _permanentLevelPieces;
    std::vector<Ref<RoziRurizLevelPiece>> _droppingLevelPieces;  // floes that will sink, from the middle outwards
    std::vector<Ref<RoziRurizLevelPiece>> _remainingLevelPieces; // what counts as ground
    std::vector<Ref<RoziRurizLevelPiece>> _standingLevelPieces;  // including those that blink
    std::vector<Ref<RoziRurizLevelPiece>> _sinkingLevelPieces;
    std::vector<Vector3> _spawnPoints;
};
}
