#include "Games/RiviRuzozu/Testing/Skipper.h"

#include "Engine/Input/IJoystick.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Scene/Scene.h"
#include "Engine/Testing/FindOnScreens.h"
#include "Engine/Testing/RequireInScenes.h"
#include "Games/RiviRuzozu/Scripts/Level/LevelPieces.h"
#include "Games/RiviRuzozu/Scripts/Raft/RaftBehaviour.h"
#include "Games/RiviRuzozu/Scripts/Raft/RaftEngine.h"
#include "Games/RiviRuzozu/Scripts/Raft/RaftPiece.h"
#include "Games/RiviRuzozu/Scripts/Resource/CharacterResourceBehaviour.h"
#include "Games/RiviRuzozu/Scripts/Resource/ResourceEngine.h"
#include "Games/RiviRuzozu/Scripts/Sea.h"
#include "Shared/Testing/MetaPlay.h"

#include <algorithm>
#include <cmath>
#include <fmt/format.h>
#include <iterator>

namespace Corvalenta::RiviRuzozu
{
namespace
{
// All durations are in seconds.
constexpr double GlanceSeconds = 0.1; // between two decisions
constexpr double LongestLevel = 400;
constexpr double LongestCircling = 30;
constexpr double HaltSeconds = 5;
constexpr float FightingDistance = 3.5f; // from the middle of his raft to the enemy
constexpr double LongestCaught = 3;
constexpr double SecondsOfWayOut = 2;
constexpr double LongestWaitAtHome = 2; // if people are still aboard then, the raft must leave and come back
constexpr float GoldenAngle = 2.4f;     // in radians; turning by it makes each way out differ from the last ones

// All rafts, the oldest first, or all floating things. Their nodes lie right below their engine's.
template <class Engine, class Part>
std::vector<Part*> PartsOf()
{
    std::vector<Part*> parts;
    if (const Engine* const engine = FindInSceneRoots<Engine>(Search::Active))
    {
        for (const Node* const child : engine->GetNode().Children())
        {
            if (Part* const part = child->Get<Part>())
            {
                parts.push_back(part);
            }
        }
    }
    return parts;
}

std::optional<Vector2> Nearest(const std::vector<Vector2>& places, Vector2 here)
{
    const auto nearest =
        std::ranges::min_element(places, {}, [here](Vector2 place) { return glm::distance(here, place); });
    return nearest == places.end() ? std::nullopt : std::optional(*nearest);
}

std::vector<Vector2> PiecesOf(const RaftBehaviour& raft)
{
    std::vector<Vector2> places;
    for (const Ref<RaftPiece>& piece : raft.Pieces())
    {
        places.push_back(ToSea(piece->Position()));
    }
    return places;
}

// Something in the sea that stops a raft, such as a rock, a wreck or the home island.
struct Shoal
{
    Vector2 Center;
    float Radius;
};

std::vector<Shoal> Shoals()
{
    std::vector<Shoal> shoals;
    for (const Node* const part : RequireInScenes<LevelBehaviour>().GetNode().Children())
    {
        if (part->Get<NoSwimZone>())
        {
            shoals.push_back(
                {ToSea(part->Position()), part->FindBelow("Solid")->Get<CapsuleCollider>()->Shape().Radius});
        }
    }
    return shoals;
}

Rect LevelArea()
{
    return RequireInScenes<LevelBehaviour>().LevelArea;
}

// Things right at the buoys or in a corner of the sea are out of reach, unless a corner of the raft points there.
bool IsHardToReach(Vector2 place)
{
    const Rect sea = LevelArea();
    const Vector2 toBuoys = glm::min(place - sea.Min, sea.Max() - place);
    return toBuoys.x + toBuoys.y < 3 || std::min(toBuoys.x, toBuoys.y) < 0.4f;
}

std::optional<Vector2> NearestAfloat(ResourceType type)
{
    const Rect sea = LevelArea();
    const std::vector<Shoal> shoals = Shoals();
    std::vector<Vector2> places;
    for (const ResourceBehaviour* const thing : PartsOf<ResourceEngine, ResourceBehaviour>())
    {
        const Vector2 place = ToSea(thing->Position());
        const auto covers = [place](const Shoal& shoal)
        { return glm::distance(shoal.Center, place) < shoal.Radius + 0.3f; };
        const bool isAtSurface = thing->Position().y > -0.3f;
        if (thing->GetResourceType() == type && !thing->IsCollected() && isAtSurface && sea.Contains(place) &&
            std::ranges::none_of(shoals, covers) && (type == ResourceType::Character || !IsHardToReach(place)))
        {
            places.push_back(place);
        }
    }
    return Nearest(places, Skipper::Raft()->Position());
}

// Where to find things of this type. If none are afloat, a place far from most areas, so that those restock.
Vector2 SourceOf(ResourceType type)
{
    return NearestAfloat(type).value_or(Vector2{0, 28});
}

std::optional<Vector2> NearestEnemy()
{
    std::vector<Vector2> places;
    for (const RaftBehaviour* const enemy : Skipper::Enemies())
    {
        std::ranges::copy(PiecesOf(*enemy), std::back_inserter(places));
    }
    return Nearest(places, Skipper::Raft()->Position());
}

// The direction to the goal: straight, or past a shoal that lies between.
Vector2 Towards(Vector2 goal)
{
    const RaftBehaviour& raft = *Skipper::Raft();
    // The raft's own position may be open water, if its middle was shot away.
    const Vector2 here = raft.Position() + Vector2{raft.Pieces().front()->Coordinates()};
    const Vector2 way = Normalized(goal - here);
    const float halfOfRaft = 0.8f + 0.6f * std::sqrt(static_cast<float>(raft.CurrentSize())); // with room to spare
    for (const auto& [center, radius] : Shoals())
    {
        const float berth = radius + halfOfRaft;
        const Vector2 toLand = center - here;
        const Vector2 left{-way.y, way.x};
        const float ahead = glm::dot(toLand, way);
        const float aside = glm::dot(toLand, left);
        const bool liesBetween = ahead > 0 && ahead < glm::distance(goal, here) - 0.5f && std::abs(aside) < berth;
        if (liesBetween && glm::length(toLand) < berth + 2)
        {
            return Normalized(Vector2{toLand.y, -toLand.x}) * (aside > 0 ? 1.0f : -1.0f);
        }
    }
    return way;
}

// The direction to something afloat. Things near the buoys are only in reach of the nearest piece, so that piece is
// steered there instead of the raft's middle.
Vector2 Fetch(Vector2 thing)
{
    const Rect sea = LevelArea();
    const Vector2 toBuoys = glm::min(thing - sea.Min, sea.Max() - thing);
    const Vector2 piece = *Nearest(PiecesOf(*Skipper::Raft()), thing);
    return std::min(toBuoys.x, toBuoys.y) < 2 && glm::distance(piece, thing) < 2 ? Normalized(thing - piece)
                                                                                 : Towards(thing);
}

// Sails around the enemy, whose shots then fall behind the raft.
Vector2 Circle(Vector2 enemy)
{
    const Vector2 here = Skipper::Raft()->Position();
    const Vector2 out = Normalized(here - enemy);
    const float tooNear = std::clamp(FightingDistance - glm::distance(here, enemy), -3.0f, 1.0f);
    return Towards(here + 3.0f * Normalized(Vector2{-out.y, out.x} + out * tooNear));
}

bool IsThreatened()
{
    return std::ranges::any_of(Skipper::Enemies(), &RaftBehaviour::IsInBattle);
}

bool HasRoom(const RaftBehaviour& raft)
{
    return std::ranges::any_of(raft.Pieces(), [](const auto& piece) { return !piece->IsOccupied(); });
}
}

Skipper::Skipper(Player& player) : _player(player)
{
    Shared::DealWithMetaLayer(player);
}

void Skipper::AwaitLevel()
{
    _player.Await([&] { return Raft() && _player.IsShown(Progress) && Spot(SpeedBoost).Look().Obstacle.empty(); },
                  "a level begins", 30);
}

void Skipper::Gather(ResourceType type, const Player::Condition& isEnough)
{
    Sail([&] { return isEnough() ? std::nullopt : std::optional(Fetch(SourceOf(type))); }, "gathering");
}

bool Skipper::PlayLevel(int wantedCannons)
{
    Sail([&] { return Decide(wantedCannons); }, "the level");
    return Raft() != nullptr;
}

void Skipper::Surrender()
{
    Sail(
        []() -> std::optional<Vector2>
        {
            // From afar his own cannons would win, so he sails up to the strongest enemy.
            const std::vector<RaftBehaviour*> enemies = Enemies();
            if (enemies.empty())
            {
                return std::nullopt;
            }
            const Vector2 enemy = std::ranges::max(enemies, {}, &RaftBehaviour::CannonCount)->Position();
            return glm::distance(enemy, Raft()->Position()) > FightingDistance ? Towards(enemy) : Vector2{0};
        },
        "surrendering");
    // If his cannon has sunk them all by itself, he looks for stronger ones in the next level.
    if (Raft() && PlayLevel(1))
    {
        Continue();
        Surrender();
        return;
    }
    _player.AwaitShown(TryAgain);
}

void Skipper::Continue()
{
    constexpr const char* withAds = "RiviRuzozuLevelCompletedUI/_continueButtonWithAds";
    _player.Advance(1.5);
    _player.Tap(_player.IsShown(withAds) ? withAds : "RiviRuzozuLevelCompletedUI/_continueButtonWithoutAds");
    AwaitLevel();
}

RaftBehaviour* Skipper::Raft()
{
    // The player's raft is always created first.
    const std::vector<RaftBehaviour*> rafts = PartsOf<RaftEngine, RaftBehaviour>();
    return !rafts.empty() && rafts.front()->IsPlayerRaft() ? rafts.front() : nullptr;
}

std::vector<RaftBehaviour*> Skipper::Enemies()
{
    std::vector<RaftBehaviour*> rafts = PartsOf<RaftEngine, RaftBehaviour>();
    std::erase(rafts, Raft());
    return rafts;
}

void Skipper::Sail(const std::function<std::optional<Vector2>()>& course, std::string_view what)
{
    for (double sailed = 0; !HasEnded(); sailed += GlanceSeconds)
    {
        const std::optional<Vector2> direction = course();
        if (!direction)
        {
            break;
        }
        if (sailed > LongestLevel)
        {
            throw PlayerError(fmt::format("He gets nowhere with {}.", what));
        }
        // Steer only while no screen covers the joystick. Otherwise let the raft glide.
        if (FindOnScreens<IJoystick>() && Spot(SpeedBoost).Look().Obstacle.empty())
        {
            const Vector2 way = WorkFree(*direction);
            _player.Steer(way.x, way.y);
        }
        _player.AdvanceUntil([&] { return HasEnded(); }, GlanceSeconds);
    }
    _player.Stand(0);
}

Vector2 Skipper::WorkFree(Vector2 course)
{
    if (_secondsOnWayOut > 0)
    {
        _secondsOnWayOut -= GlanceSeconds;
        return _wayOut;
    }
    const Vector2 here = Raft()->Position();
    const bool isLyingStill = glm::length(course) < 0.5f;
    if (isLyingStill || glm::distance(here, _lastPlace) > 0.5f)
    {
        _lastPlace = here;
        _secondsCaught = 0;
    }
    _secondsCaught += GlanceSeconds;
    if (_secondsCaught > LongestCaught)
    {
        _secondsCaught = 0;
        _secondsOnWayOut = SecondsOfWayOut;
        const float angle = GoldenAngle * static_cast<float>(++_waysOut);
        _wayOut = {std::cos(angle), std::sin(angle)};
    }
    return course;
}

Vector2 Skipper::Decide(int wantedCannons)
{
    const RaftBehaviour& raft = *Raft();
    const std::optional<Vector2> enemy = NearestEnemy();
    const std::optional<Vector2> swimmer = NearestAfloat(ResourceType::Character);
    const bool hasBasket =
        std::ranges::any_of(raft.Pieces(), [](const auto& piece) { return piece->IsCannonConstruction(); });

    const bool needsPeople = _player.TextOf(Progress).ends_with("rescued.");
    if (!needsPeople)
    {
        return DeliveryCourse();
    }
    const bool isFighting = IsThreatened() && raft.CannonCount() > 0;
    _secondsInFight = isFighting ? _secondsInFight + GlanceSeconds : 0;
    if (isFighting)
    {
        // Stop from time to time: while both rafts circle, his shots may keep missing a small one. It stops when he
        // does.
        return std::fmod(_secondsInFight, LongestCircling + HaltSeconds) < LongestCircling ? Circle(*enemy)
                                                                                           : Vector2{0};
    }
    if (!HasRoom(raft))
    {
        const bool isCannonUseful = hasBasket && raft.CannonCount() < wantedCannons;
        return Fetch(SourceOf(isCannonUseful ? ResourceType::Metal : ResourceType::Wood));
    }
    if (enemy && raft.CannonCount() < wantedCannons)
    {
        return Fetch(SourceOf(ResourceType::Metal));
    }
    if (swimmer)
    {
        return Fetch(*swimmer);
    }
    return enemy && glm::distance(*enemy, raft.Position()) > FightingDistance ? Towards(*enemy) : Vector2{0};
}

// If the raft arrived during a battle or before everybody was aboard, it must leave the island's zone and come back.
Vector2 Skipper::DeliveryCourse()
{
    const RaftBehaviour& raft = *Raft();
    const Vector2 home = ToSea(RequireInScenes<HomeIsland>().GetNode().Position());
    _secondsAtHome = raft.IsInHomeIslandZone() ? _secondsAtHome + GlanceSeconds : 0;
    if (raft.IsInBattle() && _secondsAtHome > LongestWaitAtHome)
    {
        return Vector2{0};
    }
    if (_secondsAtHome > LongestWaitAtHome)
    {
        return Normalized(raft.Position() - home);
    }
    return raft.IsInHomeIslandZone() ? 0.2f * Normalized(home - raft.Position())
                                     : Towards(home + 4.0f * Normalized(raft.Position() - home));
}
}
