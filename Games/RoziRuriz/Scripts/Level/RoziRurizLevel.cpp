/*
 * Builds a level around the origin from rows of signs, lets its floes sink one by one, and answers
 * where there is ground. `Build` has to come before `StartLevel`, which fills the list of ground
 * and starts the dropping loop. From then on the lists tell a floe's state: it leaves the ground
 * when it is chosen, moves from the standing to the sinking floes when its warning ends, and
 * leaves those once it is down. Rims depend on the standing floes, targets for walking on the
 * ground.
 */
#include "Games/RoziRuriz/Scripts/Level/RoziRurizLevel.h"

#include "Engine/Core/Log.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Math/MeshData.h"
#include "Engine/Physics/Physics.h"
#include "Engine/Random/Random.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/Tweens/NodeTweens.h"

#include <algorithm>
#include <cctype>

namespace Corvalenta::RoziRuriz
{
namespace
{
constexpr float FloeSize = 4;
constexpr float WalkwayGap = 6.8f; // between two floes that a walkway connects: its length
constexpr float SunkHeight = -6;
constexpr double SinkSeconds = 6;

// The most that somebody is above the floe that sinks with him: he stands on its bank, or falls after it.
constexpr float TallestStep = 1;

// Physics layers. The templates use the same numbers.
constexpr int BallLayer = 10;
constexpr int BankLayer = 11;

constexpr double RimSeconds = 0.3; // until a new rim has its full height
constexpr float BankReach = 0.6f;  // nearer to the edge of a floe, rivals would run on the spot against a bank

// The middle of the edge that lies in the direction `yaw`, 2 units from the piece's middle. The
// yaw is that of the world, so the random turn of a floe has no influence.
Pose SideOf(const RoziRurizLevelPiece& piece, float yaw)
{
    return {piece.GetNode().Position() + DirectionOfYaw(yaw) * (FloeSize / 2), FromEuler(0, yaw, 0)};
}

// A single '|' makes the whole row 6.8 deep, so that the walkway fits exactly between the floes of
// the rows on both sides.
float DepthOf(const std::string& row)
{
    return row.contains('|') ? WalkwayGap : FloeSize;
}
}

COMPONENT(RoziRurizLevel, Component, _floe, _permanentFloe, _snowman, _bank, _brink, _gate, _walkway, _onlookers,
          _warningTime)

void RoziRurizLevel::Build(const LevelLayout& layout, const Template<Node>& rival)
{
    GetNode().SetName(layout.Name);
    _levelPieceDropInterval = layout.DropInterval;
    _dropInRandomOrder = layout.DropInRandomOrder;
    _npcTravelRange = layout.TravelRange;
    _rival = rival;

    // Half of the total depth, which centres the rows. Depths of 4, 6.8 and 4 give 7.4, and so
    // rows with their middles at 5.4, 0 and -5.4.
    float farEdge = 0;
    for (const std::string& row : layout.Rows)
    {
        farEdge += DepthOf(row) / 2;
    }
    for (const std::string& row : layout.Rows)
    {
        // Each row is centred by itself: three signs are at -4, 0 and 4, but two at -2 and 2.
        // Floes of such rows don't line up, and don't count as neighbors.
        float x = -FloeSize * (static_cast<float>(row.size()) - 1) / 2;
        for (const char sign : row)
        {
            BuildCell(sign, {x, 0, farEdge - DepthOf(row) / 2});
            x += FloeSize;
        }
        farEdge -= DepthOf(row);
    }
    // The floes farthest from the origin go to the end, where `DropLevelPieces` takes them first
    // unless the order is random.
    std::ranges::stable_sort(_droppingLevelPieces, {},
                             [](const auto& piece) { return glm::length(piece->GetNode().Position()); });
    _hasBanks = layout.HasBanks;
    // Otherwise launched balls would get stuck at the banks.
    Physics::Current().SetLayersTouch(BallLayer, BankLayer, false);
    // Needs all floes and walkways in place, since a side gets its rim according to what lies next
    // to it.
    for (const auto& piece : _standingLevelPieces)
    {
        BuildRims(*piece);
    }
}

// A side where another floe adjoins stays open. So does one where a walkway begins, if the level
// has no banks.
void RoziRurizLevel::BuildRims(RoziRurizLevelPiece& piece) const
{
    for (const float yaw : {0.0f, 90.0f, 180.0f, 270.0f})
    {
        if (FindWalkway(piece, yaw))
        {
            if (_hasBanks)
            {
                _gate.Instantiate(piece.GetNode(), SideOf(piece, yaw));
            }
        }
        else if (!FindStandingPiece(piece.GetNode().Position() + DirectionOfYaw(yaw) * FloeSize))
        {
            BuildRim(piece, yaw);
        }
    }
}

Node& RoziRurizLevel::BuildRim(RoziRurizLevelPiece& piece, float yaw) const
{
    return (_hasBanks ? _bank : _brink).Instantiate(piece.GetNode(), SideOf(piece, yaw));
}

void RoziRurizLevel::BuildRimsAround(const RoziRurizLevelPiece& sinking) const
{
    for (const float yaw : {0.0f, 90.0f, 180.0f, 270.0f})
    {
        // From middle to middle, the next floe is 4 away, or 10.8 with a walkway between.
        float distance = FloeSize;
        if (LavaWalkway* walkway = FindWalkway(sinking, yaw))
        {
            distance += WalkwayGap;
            // Whoever is on the walkway already still gets across.
            walkway->Get<Collider>()->SetEnabled(false);
            // Once it is inactive, `HasLava` and `FindWalkway` no longer find it.
            MoveYTo(*walkway, SunkHeight, SinkSeconds).OnDone([walkway] { walkway->GetNode().SetActive(false); });
        }
        const Vector3 place = sinking.GetNode().Position() + DirectionOfYaw(yaw) * distance;
        if (RoziRurizLevelPiece* neighbor = FindStandingPiece(place))
        {
            // The half turn puts the rim on the neighbor's side that faces the sinking floe.
            ScaleTo(BuildRim(*neighbor, yaw + 180), 1, RimSeconds).From({1, 0.1f, 1});
        }
    }
}

// A walkway's node is in its middle, 2 + 3.4 = 5.4 from the middle of the floe at either end. One
// that has sunk by more than 0.1 is no longer found.
LavaWalkway* RoziRurizLevel::FindWalkway(const RoziRurizLevelPiece& piece, float yaw) const
{
    const Vector3 place = SideOf(piece, yaw).Position + DirectionOfYaw(yaw) * (WalkwayGap / 2);
    const auto walkways = GetNode().GetAllBelow<LavaWalkway>(Search::Active);
    const auto found = std::ranges::find_if(walkways, [place](const auto* walkway)
                                            { return glm::distance(walkway->GetNode().Position(), place) < 0.1f; });
    return found == walkways.end() ? nullptr : *found;
}

RoziRurizLevelPiece* RoziRurizLevel::FindStandingPiece(Vector3 place) const
{
    const auto found = std::ranges::find_if(_standingLevelPieces, [place](const auto& piece)
                                            { return glm::distance(piece->GetNode().Position(), place) < 0.1f; });
    return found == _standingLevelPieces.end() ? nullptr : found->Get();
}

void RoziRurizLevel::OnDestroyed()
{
    // The setting belongs to the physics and not to the level, so it has to be taken back here.
    Physics::Current().SetLayersTouch(BallLayer, BankLayer, true);
}

// A small letter makes a floe that sinks, a capital one that stays: 'r' and 'R' both bring a
// rival. The signs '|' and 'p' bring no floe, and an unknown sign leaves the cell empty.
void RoziRurizLevel::BuildCell(char sign, Vector3 place)
{
    const Pose upright{place, FromEuler(0, 0, 0)};
    if (sign == '|' || sign == 'p')
    {
        (sign == '|' ? _walkway : _onlookers).Instantiate(GetNode(), upright);
    }
    const int kind = std::tolower(static_cast<unsigned char>(sign));
    if (!std::string_view("orsm").contains(static_cast<char>(kind)))
    {
        return;
    }

    const bool sinks = kind == sign;
    // Turned at random, so that equal floes look different.
    const Pose turned{place, FromEuler(0, 90.0f * static_cast<float>(GetRandom().Int(0, 4)), 0)};
    RoziRurizLevelPiece& piece = (sinks ? _floe : _permanentFloe).Instantiate(GetNode(), turned);
    (sinks ? _droppingLevelPieces : _permanentLevelPieces).emplace_back(piece);
    _standingLevelPieces.emplace_back(piece);
    if (kind == 'r')
    {
        // The rival is a child of the level, so a sinking floe doesn't take his node along. The
        // snowman is a child of the floe and goes down with it.
        _rival.Instantiate(GetNode(), {place, LookRotation(-place)});
    }
    else if (kind == 's')
    {
        _spawnPoints.push_back(place);
    }
    else if (kind == 'm')
    {
        _snowman.Instantiate(piece.GetNode(), upright);
    }
}

void RoziRurizLevel::StartLevel()
{
    // The list must be complete before the loop starts, because the loop takes each chosen floe
    // out of it.
    _remainingLevelPieces = _permanentLevelPieces;
    _remainingLevelPieces.insert(_remainingLevelPieces.end(), _droppingLevelPieces.begin(), _droppingLevelPieces.end());
    DropLevelPieces().Forget();
}

Task<> RoziRurizLevel::DropLevelPieces()
{
    while (!_droppingLevelPieces.empty())
    {
        const Ref<RoziRurizLevelPiece> piece =
            _dropInRandomOrder ? GetRandom().Pick(_droppingLevelPieces) : _droppingLevelPieces.back();
        // The floe stops being ground a whole interval before it blinks, so no new targets are
        // chosen on it while it still looks normal.
        std::erase(_droppingLevelPieces, piece);
        std::erase(_remainingLevelPieces, piece);
        co_await Delay(_levelPieceDropInterval);
        // Not awaited, so that the next floe doesn't wait for this one. With an interval of 5 s
        // and a warning of 2 s, the first floe blinks at 5 s and sinks from 7 to 13 s, while the
        // second already blinks at 10 s.
        DropPiece(piece).Forget();
    }
}

// Takes the reference by value, since the caller's loop goes on while this task waits.
Task<> RoziRurizLevel::DropPiece(Ref<RoziRurizLevelPiece> piece)
{
    piece->FlashWarningHilight();
    co_await Delay(_warningTime);
    // There is no wait from here until the floe is in the sinking list, so `IsUnsafeNear` doesn't
    // miss it between blinking and sinking.
    piece->StopFlashing();
    piece->ShowSinking();
    _sinkingLevelPieces.push_back(piece);
    std::erase(_standingLevelPieces, piece);
    BuildRimsAround(*piece);
    for (Node* part : piece->GetNode().Children())
    {
        if (part->Layer() == BankLayer)
        {
            // Otherwise it would still be seen above the sea when the floe is below.
            ScaleTo(*part, 0, 0.7).Delayed(1);
        }
    }
    co_await MoveYTo(*piece, SunkHeight, SinkSeconds);
    std::erase(_sinkingLevelPieces, piece);
    piece->GetNode().SetActive(false);
}

Vector3 RoziRurizLevel::GetRandomSpawnPoint() const
{
    return _spawnPoints.empty() ? Vector3(0) : GetRandom().Pick(_spawnPoints);
}

Collider* RoziRurizLevel::GetNearestCollider(Vector3 position) const
{
    // Measures to the middle of each floe, not to its edge.
    const auto nearest = std::ranges::min_element(_remainingLevelPieces, {}, [&](const auto& piece)
                                                  { return glm::distance(piece->GetNode().Position(), position); });
    return nearest == _remainingLevelPieces.end() ? nullptr : &(*nearest)->GetCollider();
}

bool RoziRurizLevel::IsSinkingBelow(Vector3 position) const
{
    return std::ranges::any_of(_sinkingLevelPieces,
                               [position](const auto& piece)
                               {
                                   // The floe is a square, so the larger of the two distances
                                   // decides. With the floe at height -3, a fighter at -2.5
                                   // counts, but one at -1.5 doesn't.
                                   const Vector3 way = glm::abs(position - piece->GetNode().Position());
                                   return std::max(way.x, way.z) < FloeSize / 2 && way.y < TallestStep;
                               });
}

bool RoziRurizLevel::IsUnsafeNear(Vector3 position, float distance) const
{
    // Height is ignored here, so a floe counts until it is completely down. A chosen floe that
    // doesn't blink yet isn't unsafe.
    const auto isNear = [position, distance](const auto& piece)
    {
        const Vector3 way = glm::abs(position - piece->GetNode().Position());
        return std::max(way.x, way.z) < FloeSize / 2 + distance;
    };
    return std::ranges::any_of(_sinkingLevelPieces, isNear) ||
           std::ranges::any_of(_standingLevelPieces,
                               [&](const auto& piece) { return piece->IsFlashing() && isNear(piece); });
}

Collider* RoziRurizLevel::GroundCollider() const
{
    return _remainingLevelPieces.empty() ? nullptr : &GetRandom().Pick(_remainingLevelPieces)->GetCollider();
}

std::vector<Collider*> RoziRurizLevel::GetCollidersInRange(Vector3 position) const
{
    std::vector<Collider*> inRange;
    for (const auto& piece : _remainingLevelPieces)
    {
        // A range of 8 doesn't reach across a walkway: even from the near edge, the middle of the
        // other floe is 6.8 + 2 = 8.8 away.
        if (glm::distance(piece->GetCollider().WorldBounds().Center, position) < _npcTravelRange)
        {
            inRange.push_back(&piece->GetCollider());
        }
    }
    return inRange;
}

Vector3 RoziRurizLevel::GetNearestGroundPoint(Vector3 position) const
{
    constexpr float ShareOfWayToMiddle = 0.2f; // not right at the edge
    const Collider* nearest = GetNearestCollider(position);
    // For a floe around the origin and a position at x = 5, the closest point is at x = 2, and a
    // fifth of the way inwards gives 1.6.
    return nearest
               ? Lerp(nearest->WorldBounds().ClosestPoint(position), nearest->GetNode().Position(), ShareOfWayToMiddle)
               : position;
}

Vector3 RoziRurizLevel::GetRandomGroundPointInRange(Vector3 position) const
{
    const std::vector<Collider*> inRange = GetCollidersInRange(position);
    // The nearest floe then serves as the target, however far away it is.
    if (inRange.empty())
    {
        LogInfo("No colliders in range");
        return GetRandomPointOnNearestCollider(position);
    }
    return GetRandomPointFromCollider(*GetRandom().Pick(inRange));
}

Vector3 RoziRurizLevel::GetRandomPointOnNearestCollider(Vector3 position) const
{
    const Collider* nearest = GetNearestCollider(position);
    return nearest ? GetRandomPointFromCollider(*nearest) : position;
}

Vector3 RoziRurizLevel::GetRandomPointFromCollider(const Collider& collider) const
{
    const ColliderShape shape = collider.GetShape();
    // All floes of the game are boxes, so they never come in here.
    if (const auto* surface = std::get_if<MeshShape>(&shape); surface && surface->Mesh)
    {
        return collider.GetNode().ToWorldPoint(surface->Mesh->RandomPoint([] { return GetRandom().Unit(); }));
    }
    Bounds box = collider.WorldBounds();
    if (_hasBanks)
    {
        // Leaves 2.8 of the 4 units in each direction. The height shrinks too, but isn't used.
        box.Extents -= BankReach;
    }
    // Height 0 is right for all ground, as a floe leaves that list before it starts to sink.
    return {GetRandom().Float(box.Min().x, box.Max().x), 0, GetRandom().Float(box.Min().z, box.Max().z)};
}
}
