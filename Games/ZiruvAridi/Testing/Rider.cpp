#include "Games/ZiruvAridi/Testing/Rider.h"

#include "Engine/Math/Numbers.h"
#include "Engine/Scene/Scene.h"
#include "Engine/Splines/SplineFollower.h"
#include "Engine/Testing/FindNode.h"
#include "Engine/UI/UIGroup.h"
#include "Games/ZiruvAridi/Scripts/Race/ZiruvAridiEngine.h"
#include "Games/ZiruvAridi/Scripts/Track/SlideObjects.h"
#include "Games/ZiruvAridi/Scripts/Track/SlideTrack.h"
#include "Shared/Testing/MetaPlay.h"

#include <algorithm>
#include <cmath>
#include <limits>

namespace Corvalenta::ZiruvAridi
{
namespace
{
// How far a swipe by a whole `Screen::SwipeWidth` moves a sliding racer aside, and turns a flying one.
constexpr float UnitsPerScreen = 8;
constexpr float DegreesPerScreen = 80;
constexpr float FastestSwipe = 3.5f; // of those widths in a second
// Distances from the center line, in units. The chute's edge is at 4.
constexpr float WidestLane = 3.5f;
constexpr float RightLane = 2.2f;

constexpr float GliderSeconds = 3;
constexpr double LongestRace = 90; // seconds

const SlideTrack& CurrentTrack()
{
    // The race creates the track last. This is faster than a search, which would look through all the scenery.
    return *Rider::Level().GetNode().Children().back()->Get<SlideTrack>();
}

float OffsetOf(const Slider& racer)
{
    return racer.Character().LocalPosition().x;
}

float SpeedOf(const Slider& racer)
{
    const float boost = racer.IsSpeedDefault() ? 1 : 1.45f; // that of a pad
    return racer.GetNode().GetBelow<SplineFollower>(Search::All)->Speed() * boost;
}

// The lane to take at the nearest group within `sight` that has a `Thing`: that of the thing, or, with `isAvoided`, a
// free one.
template <class Thing>
std::optional<float> LaneFor(float sight, bool isAvoided = false)
{
    const SlideTrack& track = CurrentTrack();
    const double here = Rider::Me().GetCachedFollowerPercent();
    const float length = track.SlideSpline().Length();
    std::optional<float> lane;
    for (const Node* const node : track.SlideObjects().Children())
    {
        const SlideObject& group = *node->Get<SlideObject>();
        const float ahead = static_cast<float>(group.SlidePositionPercent - here) * length;
        const Thing* const thing = ahead > -2 && ahead < sight ? node->GetBelow<Thing>(Search::Active) : nullptr;
        if (thing)
        {
            const SlideObjectSlot* const free = group.GetFreeSlot();
            lane = !isAvoided ? thing->GetNode().Parent()->LocalPosition().x
                   : free     ? free->GetNode().LocalPosition().x
                              : RightLane; // jump pads stand alone, and never on the right
            sight = ahead;
        }
    }
    return lane;
}

// The seconds until the player and the rival are side by side. `gap` is how far the rival is ahead.
float SecondsUntilLevel(float gap, const Slider& rival)
{
    if (std::abs(gap) < 2.5f)
    {
        return 0.1f; // worth a try, even if the gap is growing
    }
    const float closingSpeed = SpeedOf(Rider::Me()) - SpeedOf(rival);
    return gap * closingSpeed > 0 ? gap / closingSpeed : std::numeric_limits<float>::max();
}

// The lane just beside the nearest rival, or the rival's own lane when both are side by side.
std::optional<float> HuntingLane()
{
    constexpr float clearance = 1.8f; // racers are narrower, so he doesn't bump the rival yet
    const Slider& me = Rider::Me();
    std::optional<float> lane;
    float nearest = 0.8f; // seconds until both are side by side
    for (const Ref<Slider>& rival : Rider::Level().Sliders())
    {
        const float gap = Rider::DistanceOf(*rival) - Rider::DistanceOf(me);
        const bool isLevel = std::abs(gap) < 0.3f;
        const float seconds = isLevel ? 0 : SecondsUntilLevel(gap, *rival);
        if (!rival->IsPlayer() && rival->IsSliding() && seconds < nearest)
        {
            nearest = seconds;
            const float x = OffsetOf(*rival);
            const bool isNearEdge = std::abs(x) > 1.7f;
            const float side = isNearEdge ? -x : OffsetOf(me) - x;
            lane = isLevel ? x : x + std::copysign(clearance, side);
        }
    }
    return lane;
}

float ChooseLane(RidingStyle style)
{
    constexpr bool isAvoided = true;
    const std::optional<float> wishes[] = {
        style.TakesJumpPads ? std::nullopt : LaneFor<SlideJumpPad>(25, isAvoided),
        LaneFor<SlideObstacle>(22, isAvoided),
        style.TakesJumpPads ? LaneFor<SlideJumpPad>(45) : std::nullopt,
        LaneFor<SlideSpeedBoost>(style.Hunts ? 18 : 35),
        style.Hunts ? HuntingLane() : std::nullopt,
        LaneFor<ZiruvAridiCollectableStar>(22),
    };
    const auto first = std::ranges::find_if(wishes, [](const auto& wish) { return wish.has_value(); });
    return first != std::end(wishes) ? std::clamp(**first, -WidestLane, WidestLane) : 0;
}

// The height that a straight flight loses, for each unit of its horizontal way.
std::vector<float> FallByRange(Flight flight)
{
    std::vector<float> falls;
    for (float range = 0, fall = 0; fall < 45;)
    {
        const Flight::Way way = flight.Step(0.02f, GliderSeconds);
        range += way.Forward;
        fall += way.Down;
        falls.resize(static_cast<std::size_t>(range), fall);
    }
    return falls;
}

// Where a straight flight lands best on the stretch of the track that begins at `beyond`. Empty if it would pass far
// above or below all of that stretch.
std::optional<Vector3> LandingPlace(float beyond)
{
    const Spline& track = Rider::Track();
    const Vector3 here = Rider::Me().CharacterWorldPosition();
    const std::vector<float> falls = FallByRange(*Rider::Me().CurrentFlight());
    std::optional<Vector3> best;
    float leastMiss = 25; // in height
    for (float distance = beyond; distance < beyond + 220; distance += 2)
    {
        const Vector3 place = track.Evaluate(distance / track.Length()).Position;
        const auto range = static_cast<std::size_t>(glm::length(WithY(place - here, 0)));
        const float miss = range < falls.size() ? std::abs(here.y - falls[range] - place.y) : leastMiss;
        if (miss < leastMiss)
        {
            leastMiss = miss;
            best = place;
        }
        // Takes the first place that fits, because the flight would reach later ones in a steeper fall.
        if (miss < 0.5f)
        {
            break;
        }
    }
    return best;
}
}

Rider::Rider(Player& player) : _player(player)
{
    Shared::DealWithMetaLayer(player);
}

ZiruvAridiEngine& Rider::Level()
{
    for (const Scene& scene : Scene::All())
    {
        for (const Node* const root : scene.Roots())
        {
            if (auto* const engine = root->Get<ZiruvAridiEngine>())
            {
                return *engine;
            }
        }
    }
    throw PlayerError("No race is loaded.");
}

Slider& Rider::Me()
{
    return **std::ranges::find_if(Level().Sliders(), [](const Ref<Slider>& racer) { return racer->IsPlayer(); });
}

const Spline& Rider::Track()
{
    return CurrentTrack().SlideSpline();
}

float Rider::DistanceOf(const Slider& racer)
{
    return static_cast<float>(racer.GetCachedFollowerPercent()) * Track().Length();
}

std::optional<Rider::Shortcut> Rider::FindShortcut()
{
    const float length = Track().Length();
    for (float from = 100; from < length; from += 5)
    {
        const SplineSample upper = Track().Evaluate(from / length);
        for (float skipped = 190; skipped < 230; skipped += 5)
        {
            const Vector3 way = Track().Evaluate((from + skipped) / length).Position - upper.Position;
            const bool canGlideThere = glm::length(WithY(way, 0)) < 100 && way.y < -20 && way.y > -35;
            if (canGlideThere)
            {
                return Shortcut{from, glm::dot(way, upper.Rotation * Axis::Right) < 0 ? Left : Right};
            }
        }
    }
    return std::nullopt;
}

void Rider::AwaitStartScreen()
{
    _player.AwaitShown(StartButton, 30);
}

void Rider::StartRace()
{
    AwaitStartScreen();
    _player.Advance(1);
    _player.Tap(StartButton);
    _player.Await([] { return Me().IsSliding(); }, "the race begins");
}

void Rider::SwipeBy(float share)
{
    // The effect of a swipe can be seen one or two frames later, so each frame makes only a part of it.
    const auto seconds = static_cast<float>(_player.GetEngine().GetClock().Delta(TimeBase::Unscaled));
    const float step = std::clamp(share * 0.45f, -FastestSwipe * seconds, FastestSwipe * seconds);
    if (std::abs(step) > 0.002f)
    {
        _player.Slide(step);
    }
    else
    {
        _player.Advance(seconds);
    }
}

void Rider::Ride(const Player::Condition& until, RidingStyle style)
{
    const Clock& clock = _player.GetEngine().GetClock();
    const double limit = clock.Now(TimeBase::Unscaled) + LongestRace;
    while (!until() && Me().CurrentRaceProgress() < 1)
    {
        if (clock.Now(TimeBase::Unscaled) > limit)
        {
            throw PlayerError("The ride gets nowhere.");
        }
        // A flight from a jump pad leads back to the chute by itself, unless a late swipe has turned the racer.
        const Vector3 place = Me().Character().LocalPosition();
        const bool isOnSurface = Me().IsSliding() && (place.y < 2.2f || std::abs(place.x) > WidestLane);
        SwipeBy(isOnSurface ? (ChooseLane(style) - OffsetOf(Me())) / UnitsPerScreen : 0);
    }
}

void Rider::SwingOverLip(float side)
{
    for (int frames = 0; !Me().CurrentFlight(); ++frames)
    {
        if (frames == 200)
        {
            throw PlayerError("He does not get over the lip.");
        }
        SwipeBy(side);
    }
}

void Rider::GlideToLowerStretch(float beyond)
{
    while (Me().CurrentFlight())
    {
        const Node& character = Me().Character();
        const std::optional<Vector3> place = LandingPlace(beyond);
        SwipeBy(place ? DeltaAngle(Yaw(character.Forward()), Yaw(*place - character.Position())) / DegreesPerScreen
                      : 0);
    }
}

void Rider::AwaitResults()
{
    _player.Lift();
    const auto areButtonsShown = []
    {
        const Node* const buttons = FindNode("_bottomButtonsCanvasGroup");
        return buttons && buttons->Get<UIGroup>()->Opacity() == 1;
    };
    _player.Await(areButtonsShown, "the results offer their buttons", LongestRace);
    _player.Advance(1.1); // until the last button has faded in
}

void Rider::ContinueFromResults()
{
    AwaitResults();
    const char* const withoutAds = "ResultsUI/_continueButton";
    _player.Tap(_player.IsShown(withoutAds) ? withoutAds : "ResultsUI/_continueButtonWithAds");
    AwaitStartScreen();
}
}
