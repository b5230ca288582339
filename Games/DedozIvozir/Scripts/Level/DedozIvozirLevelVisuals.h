#pragma once

#include "Engine/Cameras/CameraTargetGroup.h"
#include "Engine/Cameras/VirtualCamera.h"
#include "Engine/Content/Template.h"
#include "Engine/Core/Ref.h"
#include "Engine/Drawing/WorldText.h"
#include "Engine/Math/Color.h"
#include "Engine/Math/Vector.h"
#include "Engine/Reactive/Event.h"
#include "Engine/Scene/Component.h"
#include "Engine/Scene/Node.h"
#include "Engine/Tasks/Task.h"
#include "Games/DedozIvozir/Scripts/Character/DedozIvozirFightAnimator.h"
#include "Games/DedozIvozir/Scripts/DedozIvozirStatic.h"
#include "Games/DedozIvozir/Scripts/Level/LevelChunkVisual.h"
#include "Games/DedozIvozir/Scripts/Level/RoadPieces.h"

#include <vector>

namespace Corvalenta::DedozIvozir
{
class DedozIvozirLevelSectionVisuals;
class DistanceMeasurementPiece;
class WallVisual;

// The root component of a level, with its road, its boss, and the multiplier road with its two walls.
class DedozIvozirLevelVisuals final : public Component
{
public:
    static constexpr int PieceCount = 100; // of the multiplier road

    struct WallHit
    {
        Ref<VirtualCamera> View;
        Ref<Node> Boss;
        bool IsHardWall = false;
    };

    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;

    // ---- Loading, in this order ----
    Task<> LayRoad(std::vector<Template<LevelChunkVisual>> chunks, CancellationToken ct);
    void CreateScoreMultipliers(double step); // from the multiplier of one piece to that of the next
    // `visualSizeMultiplier` is what each point of size adds to the boss's scale.
    void InitializeBoss(DedozIvozirFightAnimator& player, int bossSize, float visualSizeMultiplier);
    void SetUpPlayerForBossFightCameraTargetGroup(const DedozIvozirFightAnimator& player);
    // Replaces some figures and gems by stars. For the same level and attempt the same ones are chosen.
    void ReplaceCharactersWithStars(int amount, const Template<CollectableVisual>& star, int level, int levelTries);

    // ---- The run ----
    void OnLevelStart(Node& giant);
    void OnPlayerColorSet(PlayColor color);
    void SetHardWallLevelText(double multiplier);
    // All collectables of the level except the stars.
    const std::vector<Ref<CollectableVisual>>& GetAllCollectableVisuals() const { return _collectableVisuals; }
    float LevelLength() const; // up to just before the place of the fight

    // ---- The fight and the flight ----
    void DisableBossLevelText();
    void DisableHardWallLevelText();
    Vector3 GetFightingPosition() const;
    // The walls' distances are counted in pieces of the road. Each level that the player has bought moves them on by
    // `effectPerLevel` pieces.
    void ShowMultiplierRoad(int softAndHardWallSeparation, int defaultWallDistance, int wallDistanceLevel,
                            float effectPerLevel);
    void InvokeScoreWallCollision(VirtualCamera& camera, Node& boss);
    void SetLastPieceReached(DistanceMeasurementPiece& piece);
    // Must be called when the final kick hits. Waits until the boss has come to rest, and returns the multiplier that
    // he has reached.
    Task<float> WaitUntilBossStops(CancellationToken ct);
    ScoreWallHitState WallHitState() const { return _wallHitState; }

    DedozIvozirFightAnimator& BossAnimator() const { return *_bossFightAnimator; }
    Color SeaColor() const { return _seaColor; }
    VirtualCamera* FightCamera() const { return _fightCamera.Get(); }
    VirtualCamera* KickCamera() const { return _kickCamera.Get(); }
    VirtualCamera* KickFlyFollowCamera() const { return _kickFlyFollowCamera.Get(); }

    Event<WallHit> ScoreWallHit;
    Event<> PieceReached;

    // If several walls are in slow motion at once, the one that was hit last sets the pace.
    Ref<WallVisual> LastBrokenWall;

private:
    Vector3 GetScoreRoadPiecePosition(int index) const;

    Ref<DedozIvozirLevelSectionVisuals> _startSection;
    Ref<DedozIvozirLevelSectionVisuals> _endSection; // its position is where the fighters meet
    Ref<Node> _multiplierRoad;
    std::vector<Ref<WallVisual>> _scoreRoadWalls; // first the soft wall, then the hard one, which ends the flight
    Ref<VirtualCamera> _fightCamera;
    Ref<VirtualCamera> _kickCamera;
    Ref<VirtualCamera> _kickFlyFollowCamera;
    Ref<Node> _bossParent;
    Template<DedozIvozirFightAnimator> _bossPrefab;
    Ref<WorldText> _hardWallLevelText;
    Ref<DistanceMeasurementPiece> _distancePiecePrefab; // also marks the place of the first piece
    Template<Node> _confettiPrefab;
    Ref<CameraTargetGroup> _fightCameraTargetGroup;
    float _scoreRoadBlockDepth = 2; // distance between the pieces of the multiplier road
    Color _seaColor;

    Ref<DedozIvozirFightAnimator> _bossFightAnimator;
    std::vector<Ref<CollectableVisual>> _collectableVisuals;
    Vector3 _scoreRoadStartingPosition{0};
    Ref<DistanceMeasurementPiece> _lastPieceReached;
    double _lastDistancePieceReachTime = 0; // in unscaled time
    ScoreWallHitState _wallHitState{};
};
}
