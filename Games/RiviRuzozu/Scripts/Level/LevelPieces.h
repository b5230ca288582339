#pragma once

#include "Engine/Content/Asset.h"
#include "Engine/Math/Rect.h"
#include "Engine/Scene/Component.h"
#include "Games/RiviRuzozu/Scripts/Level/IHomeIsland.h"

#include <string>
#include <vector>

namespace Corvalenta
{
class Animator;
class VirtualCamera;
}

// The components from which the template of a level is built.
namespace Corvalenta::RiviRuzozu
{
// How big a raft is at the start, and what stands on it. An index is the number of a piece in the order of
// `RaftLayout`.
struct RaftPreset
{
    int Size = 1;
    std::vector<int> CannonIndexes;
    std::vector<int> CharacterIndexes;

    void Fields(FieldVisitor& visit);
};

// The numbers of a level. Belongs on the root of its template.
class LevelBehaviour final : public Component
{
public:
    Rect LevelArea{{0, 0}, {20, 20}};
    int CharacterDeliveryGoal = 5; // people to bring home
    int SoftCurrencyReward = 20;
    int ExperienceReward = 20; // never paid
    std::string Waters;        // the name of this part of the sea

    void Fields(FieldVisitor& visit) override;
};

// Where an enemy's raft starts, and how it is built.
class EnemySpawner final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    Vector2 Position() const;
    const RaftPreset& Preset() const { return *_raftPreset; }
    float RaftSpeed() const { return _raftSpeed; }
    float CannonChargeTime() const { return _cannonChargeTime; }

private:
    Asset<RaftPreset> _raftPreset;
    float _raftSpeed = 2.5f;     // units per second
    float _cannonChargeTime = 4; // seconds
};

// Where the player's raft starts, how it is built, and the camera that shows it first.
class PlayerSpawnPoint final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    Vector2 SpawnPoint() const;
    const RaftPreset& Preset() const { return *_raftPreset; }
    Utils::Scope PushStartupCamera(Shared::ICameraController& cameras) const;

private:
    Asset<RaftPreset> _raftPreset;
    Ref<VirtualCamera> _startupCamera;
};

class HomeIsland final : public Component, public IHomeIsland
{
public:
    void Fields(FieldVisitor& visit) override;

    Node& JumpPoint() const override { return *_jumpPoint; }
    Shared::IWaypointGuideTarget& WaypointGuideTarget() const override { return *_waypointGuideTarget; }
    Utils::Scope ApplyFocusOnHomeCamera(Shared::ICameraController& cameras) override;
    Task<> PlayReadyCollectAnimation(CancellationToken ct) override;

private:
    Ref<Node> _jumpPoint;
    Ref<Shared::IWaypointGuideTarget> _waypointGuideTarget;
    Ref<VirtualCamera> _focusCamera;
    Ref<Animator> _animator;
};
}
