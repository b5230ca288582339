/*
 * Declares the component that other code sees as an `IRaft`. It owns the raft's events and its
 * list of pieces, and publishes crew count, zone and pause as properties that the private update
 * methods and the subscription in `Setup` refresh. A new raft is empty: `Setup` connects it to its
 * surroundings, the player flag and the crew's colour come next, and `ConstructPresetRaft` then
 * adds the first pieces. After that, pieces come from the builder through `AddRaftPiece` and go
 * through `OnProjectileCollision`.
 */
#pragma once

#include "Engine/Content/Template.h"
#include "Engine/Drawing/Material.h"
#include "Engine/Scene/Component.h"
#include "Games/RiviRuzozu/Scripts/Raft/IRaft.h"
#include "Games/RiviRuzozu/Scripts/Raft/RaftLayout.h"

#include <functional>

namespace Corvalenta::RiviRuzozu
{
class IHomeIsland;
class RaftPiece;

// A raft's pieces and what stands on them. The node must also have a `RaftDrive`, a `RaftBuilder` and a
// `PlayerTouchDetector`.
class RaftBehaviour final : public Component, public IRaft
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnDestroyed() override { _disposables.clear(); }

    // `onResourceCollision` is called for everything that a piece sails over.
    void Setup(std::function<void(IResource&)> onResourceCollision, const Stream<bool>& isGameplayPaused);

    // All pieces, the oldest first.
    const std::vector<Ref<RaftPiece>>& Pieces() const { return _raftPieces; }
    // Builds a new vector on each call, in the order of `Pieces()`.
    std::vector<Cell> Cells() const;
    // `rotation` is the piece's yaw in degrees.
    RaftPiece& AddRaftPiece(Cell cell, float rotation);

    const RaftEvents& Events() const override { return _events; }
    Vector2 Position() const override;
    Node& Center() const override { return GetNode(); }
    int CurrentSize() const override { return static_cast<int>(_raftPieces.size()); }
    int CannonCount() const override;
    const ReadOnlyProperty<int>& CurrentNonMainCharacterCount() const override { return _currentNonMainCharacterCount; }
    const ReadOnlyProperty<bool>& IsInHomeIslandZone() const override { return _isInHomeIslandZone; }
    const ReadOnlyProperty<bool>& IsTouchingPlayer() const override;
    const ReadOnlyProperty<bool>& IsGameplayPaused() const override { return _isGameplayPaused; }
    Shared::IWaypointGuideTarget& WaypointGuideTarget() const override { return *_waypointGuideTarget; }

    void SetPlayerRaft(bool isPlayerRaft) override { _isPlayerRaft = isPlayerRaft; }
    void SetCharacterMaterialFromList(int index) override;
    void ConstructPresetRaft(int size, std::span<const int> cannonIndices,
                             std::span<const CrewMember> characters) override;

    bool IsPlayerRaft() const override { return _isPlayerRaft; }
    const Material& CharacterMaterial() const override { return _characterMaterial; }
    void SetRaftSpeed(float speed) override;
    float CannonChargeTime() const override { return _cannonChargeTime; }
    void SetCannonChargeTime(float seconds) override { _cannonChargeTime = seconds; }

    bool CanCollectResource(const IResource& resource) const override;
    bool IsFull() const override;
    // Doesn't ask `CanCollectResource` itself, so the caller must do that first. A person is
    // ignored if no piece is free.
    void CollectResource(IResource& resource) override;
    bool DeliverCharacterToHome() override;

    std::vector<Ref<ICannonTargetable>> CurrentPrimaryTargetsOfAllCannons() const override;
    void NotifyCannonsToCheckForSecondaryTarget() override;

    void AttachToCameraAsFollowTarget(VirtualCamera& camera) override;
    void ManageDisposable(Utils::Scope disposable) override { _disposables.push_back(std::move(disposable)); }

private:
    // The result is null if no piece fits. It is a plain pointer into the list's pieces, meant for
    // use at once and not for keeping.
    RaftPiece* FirstPiece(const std::function<bool(const RaftPiece&)>& fits) const;
    RaftPiece* ClosestUnoccupiedPiece(const IResource& resource) const;
    RaftPiece* PieceForMetal(const IResource& metal) const;

    void OnProjectileCollision(RaftPiece* piece, Vector3 direction);
    // Only deals with who stands on the piece. Its cannon and the piece itself are left to
    // `OnProjectileCollision`.
    void ClearHitPiece(RaftPiece& piece, Vector3 direction);
    RaftPiece* FindRefuge(const RaftPiece& hitPiece) const;

    void RecountCrew();
    void TellExpansion();
    void UpdateHomeIsland();

    Material _characterMaterial; // the authored one is the player's; enemies choose from the list
    std::vector<Material> _characterMaterials;
    Template<RaftPiece> _raftPiecePrefab;
    Template<Node> _createEffect;
    Ref<Shared::IWaypointGuideTarget> _waypointGuideTarget;

    RaftEvents _events;
    // The oldest first. Only `AddRaftPiece` appends and only `OnProjectileCollision` erases, and
    // both refresh the values below that depend on it.
    std::vector<Ref<RaftPiece>> _raftPieces;
    // Empty until `Setup` has run; contacts with resources are ignored until then.
    std::function<void(IResource&)> _onResourceCollision;
    Property<bool> _isInHomeIslandZone{false};
    Property<bool> _isGameplayPaused{false};
    Property<int> _currentNonMainCharacterCount{0};
    // The island that `DeliverCharacterToHome` sends people to, or null outside all zones.
    // `_isInHomeIslandZone` must agree with it, so change it only in `UpdateHomeIsland`.
    Ref<IHomeIsland> _currentHomeIsland;
    // While this is false, `CanCollectResource` refuses everything.
    bool _isPlayerRaft = false;
    float _cannonChargeTime = 1;
    std::vector<Utils::Scope> _disposables;
};
}
