/*
 * Assembles a level and follows the boss's flight along the multiplier road until a multiplier is
 * settled. Loading lays the road, copies the distance pieces, creates the boss and swaps
 * collectables for stars, in an order where later steps use what earlier ones stored. After the
 * final kick, pieces report through `SetLastPieceReached` and walls through
 * `InvokeScoreWallCollision`. `WaitUntilBossStops` polls the last piece and its time, which those
 * reports update, to decide when the flight is over.
 */
#include "Games/DedozIvozir/Scripts/Level/DedozIvozirLevelVisuals.h"

#include "Engine/Core/Log.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Math/Numbers.h"
#include "Engine/Math/Quaternion.h"
#include "Engine/Random/Random.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/Time/Clock.h"
#include "Engine/Time/Standstill.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Games/DedozIvozir/Scripts/Config/Presentation.h"
#include "Games/DedozIvozir/Scripts/Effects.h"
#include "Games/DedozIvozir/Scripts/Level/RoadLayout.h"
#include "Games/DedozIvozir/Scripts/Level/WallVisual.h"

#include <fmt/format.h>

#include <algorithm>
#include <cstdint>
#include <vector>

namespace Corvalenta::DedozIvozir
{
namespace
{
constexpr double SecondsToRest = 1.5;     // a boss who reaches no new piece for so long has stopped
constexpr double SecondsToFirstPiece = 5; // a boss who takes longer after the kick counts as reaching none
}

COMPONENT(DedozIvozirLevelVisuals, Component, _startSection, _endSection, _multiplierRoad, _scoreRoadWalls,
          _fightCamera, _kickCamera, _kickFlyFollowCamera, _bossParent, _bossPrefab, _hardWallLevelText,
          _distancePiecePrefab, _confettiPrefab, _fightCameraTargetGroup, _scoreRoadBlockDepth, _seaColor)

void DedozIvozirLevelVisuals::OnCreated()
{
    // Hidden until the fight. `ShowMultiplierRoad` also takes the active state as the sign that
    // the road has been set up.
    _multiplierRoad->SetActive(false);
}

Task<> DedozIvozirLevelVisuals::LayRoad(std::vector<Template<LevelChunkVisual>> chunks, CancellationToken ct)
{
    for (const auto& chunk : chunks)
    {
        chunk.Instantiate(GetNode());
    }
    // The chunks must be below this node by now, because the sections are arranged, and the
    // collectables gathered, from the node's contents.
    _collectableVisuals = co_await ApplySectionValuesAndPositions(GetNode(), *_startSection, *_endSection, ct);
    // Moves the whole level so that its start lies at z 0: with the start section at a local z of
    // 12, the root goes to -12. The position of the first piece is read after this move, or it
    // would be off by the same amount.
    GetNode().SetPosition({0, 0, -_startSection->GetNode().LocalPosition().z});
    _scoreRoadStartingPosition = _distancePiecePrefab->GetNode().Position();
}

void DedozIvozirLevelVisuals::CreateScoreMultipliers(double step)
{
    const Template<DistanceMeasurementPiece> original{*_distancePiecePrefab};
    for (int index = 0; index < PieceCount; ++index)
    {
        // The first 50 pieces show all colors of the rainbow. From the 60th on, the hue is so far beyond 1 that it
        // gives black.
        const Color color = Color::FromHsv({static_cast<float>(index) / 50, 1, index % 2 == 0 ? 0.6f : 0.62f});
        // With a step of 0.1, the first piece is worth 1 and the last, at index 99, is worth 10.9.
        original.Instantiate(*_multiplierRoad, {GetScoreRoadPiecePosition(index), FromEuler(0, 0, 0)})
            .Setup(color, 1 + index * step, *this);
    }
    // The first copy now stands in the place of the original, which would otherwise show there
    // twice.
    _distancePiecePrefab->GetNode().SetActive(false);
}

Vector3 DedozIvozirLevelVisuals::GetScoreRoadPiecePosition(int index) const
{
    return _scoreRoadStartingPosition + Axis::Forward * _scoreRoadBlockDepth * static_cast<float>(index);
}

void DedozIvozirLevelVisuals::InitializeBoss(DedozIvozirFightAnimator& player, int bossSize, float visualSizeMultiplier)
{
    // A size of 20 at 0.05 per point gives a scale of 2. The offset below grows with it, so a boss
    // of scale 2 stands twice as far from the origin of his parent as one of scale 1.
    const float scale = 1 + static_cast<float>(bossSize) * visualSizeMultiplier;
    _bossFightAnimator = _bossPrefab.Instantiate(*_bossParent);
    Node& boss = _bossFightAnimator->GetNode();
    boss.SetLocalScale(scale);
    boss.SetLocalPosition({0, 0, -DedozIvozirStatic::CHARACTER_REACH_PER_SCALE * scale});
    if (WorldText* sign = _bossFightAnimator->BossLevelText())
    {
        sign->SetText(fmt::format("Lv. {}", bossSize));
    }
    constexpr int kickDistance = 0; // the boss's kick makes nobody fly
    _bossFightAnimator->Initialize(player, kickDistance);
    Node& body = _bossFightAnimator->MainRigidBody().GetNode();
    _kickFlyFollowCamera->SetFollow(&body);
    _kickFlyFollowCamera->SetLookAt(&body);
}

void DedozIvozirLevelVisuals::SetUpPlayerForBossFightCameraTargetGroup(const DedozIvozirFightAnimator& player)
{
    if (_bossFightAnimator)
    {
        _fightCameraTargetGroup->SetTargets({_bossFightAnimator->FigureRoot(), _bossFightAnimator->FigureHead(),
                                             player.FigureRoot(), player.FigureHead()});
    }
}

void DedozIvozirLevelVisuals::ReplaceCharactersWithStars(int amount, const Template<CollectableVisual>& star, int level,
                                                         int levelTries)
{
    auto candidates = _collectableVisuals;
    std::erase_if(candidates,
                  [](const auto& item)
                  {
                      return item->GetCollectableType() != CollectableType::Character &&
                             item->GetCollectableType() != CollectableType::Gem;
                  });
    // The seed depends on nothing but level and attempt, which makes the choice repeatable. Level
    // 3 at attempt 2 gives 3002; the factor keeps levels apart as long as there are fewer than
    // 1000 attempts.
    Random random{static_cast<std::uint64_t>(levelTries) + static_cast<std::uint64_t>(level) * 1000};
    for (; amount > 0 && !candidates.empty(); --amount)
    {
        // Held by value, because the entry is erased from both lists below. The star takes over
        // parent and pose before the item is destroyed, and leaving the candidates keeps an item
        // from being picked twice.
        const Ref<CollectableVisual> item = random.Pick(candidates);
        star.Instantiate(item->GetNode().Parent(), item->GetNode().WorldPose());
        std::erase(_collectableVisuals, item);
        std::erase(candidates, item);
        Destroy(item->GetNode());
    }
    if (amount > 0)
    {
        LogError("The level has no figures or gems left for {} of its stars", amount);
    }
}

void DedozIvozirLevelVisuals::OnLevelStart(Node& giant)
{
    for (auto* trap : GetNode().GetAllBelow<CollisionTrapVisual>(Search::Active))
    {
        trap->OnLevelStart();
    }
    for (auto* gate : GetNode().GetAllBelow<GateVisual>(Search::Active))
    {
        gate->SinkOncePassedBy(giant).Forget();
    }
}

void DedozIvozirLevelVisuals::OnPlayerColorSet(PlayColor color)
{
    for (auto* gate : GetNode().GetAllBelow<SizeColorGateVisual>(Search::Active))
    {
        gate->OnPlayerColorChange(color);
    }
}

void DedozIvozirLevelVisuals::SetHardWallLevelText(double multiplier)
{
    _hardWallLevelText->SetText("X " + MultiplierText(multiplier));
}

void DedozIvozirLevelVisuals::DisableHardWallLevelText()
{
    _hardWallLevelText->GetNode().SetActive(false);
}

float DedozIvozirLevelVisuals::LevelLength() const
{
    return GetFightingPosition().z - 2;
}

void DedozIvozirLevelVisuals::DisableBossLevelText()
{
    if (WorldText* sign = _bossFightAnimator->BossLevelText())
    {
        sign->GetNode().SetActive(false);
    }
}

Vector3 DedozIvozirLevelVisuals::GetFightingPosition() const
{
    return _endSection->GetNode().Position();
}

void DedozIvozirLevelVisuals::ShowMultiplierRoad(int softAndHardWallSeparation, int defaultWallDistance,
                                                 int wallDistanceLevel, float effectPerLevel)
{
    // After a revive the fight starts again, but the road is there already.
    if (_multiplierRoad->IsSelfActive())
    {
        return;
    }
    // With a default distance of 20, level 4 and an effect of 1.5, the hard wall stands at piece
    // 20 + 6 = 26, and with a separation of 5 the soft one at 21. The hard wall goes no farther
    // than the last piece, index 99.
    const int bought = std::min(RoundToInt(static_cast<float>(wallDistanceLevel) * effectPerLevel), PieceCount);
    const int hardWallPiece = std::min(defaultWallDistance + bought, PieceCount - 1);
    for (const Ref<WallVisual>& wall : _scoreRoadWalls)
    {
        const int piece = wall == _scoreRoadWalls.front() ? hardWallPiece - softAndHardWallSeparation : hardWallPiece;
        wall->GetNode().SetPosition(WithY(GetScoreRoadPiecePosition(piece), 0));
    }
    MoveYTo(*_multiplierRoad, 0, 1).From(-10.0f);
    _multiplierRoad->SetActive(true);
}

void DedozIvozirLevelVisuals::InvokeScoreWallCollision(VirtualCamera& camera, Node& boss)
{
    _bossFightAnimator->StopPredeterminedFlight();
    // The order of the hits decides, not the wall itself: the first call counts as the soft wall,
    // and later ones as the hard wall. A wall must therefore report its hit just once. The state
    // is updated before the event is raised, so listeners already read the new value.
    const bool isHardWall = _wallHitState != ScoreWallHitState::none;
    _wallHitState = isHardWall ? ScoreWallHitState::hard_wall_hit : ScoreWallHitState::soft_wall_hit;
    if (isHardWall)
    {
        _bossFightAnimator->StopForwardFlight();
        DisableHardWallLevelText();
    }
    ScoreWallHit.Raise({camera, boss, isHardWall});
}

void DedozIvozirLevelVisuals::SetLastPieceReached(DistanceMeasurementPiece& piece)
{
    PieceReached.Raise();
    // If the boss touches two pieces in one step, the farther one counts.
    if (!_lastPieceReached || piece.GetNode().Position().z > _lastPieceReached->GetNode().Position().z)
    {
        _lastPieceReached = piece;
    }
    // Renewed even if the piece isn't the farthest, since touching any piece shows that the boss
    // is still moving.
    _lastDistancePieceReachTime = GetClock().Now(TimeBase::Unscaled);
}

// Waits in two stages: first for a piece to be reached, then for 1.5 seconds without another one.
// If the last piece was touched at 10.0 and time runs normally, the flight ends at 11.5.
Task<float> DedozIvozirLevelVisuals::WaitUntilBossStops(CancellationToken ct)
{
    const Clock& clock = GetClock();
    const double impact = clock.Now();
    co_await Delay(1); // no flight is over sooner
    // The limit counts from the impact and includes the second already waited. Without a piece by
    // then, the result is the neutral multiplier 1.
    co_await WaitUntil([&] { return _lastPieceReached || clock.Now() - impact >= SecondsToFirstPiece; });
    if (!_lastPieceReached)
    {
        co_return 1;
    }
    while (clock.Now(TimeBase::Unscaled) - _lastDistancePieceReachTime < SecondsToRest)
    {
        // Moving the mark forward in each such frame means that the full 1.5 seconds start anew
        // once time runs normally. Unscaled time would otherwise run on during slow motion and end
        // the flight too early.
        if (clock.TimeScale() < 0.9 || Standstill::IsOn())
        {
            // Slow motion, or time below a screen of the shell, doesn't count as rest.
            _lastDistancePieceReachTime = clock.Now(TimeBase::Unscaled);
        }
        co_await NextFrame();
    }
    // The boss may still be creeping, and would light the next piece after the multiplier has been told.
    _bossFightAnimator->Rest();
    SpawnEffect(_confettiPrefab, _lastPieceReached->GetNode().Position());
    co_return _lastPieceReached->Multiplier();
}
}
