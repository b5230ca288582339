#include "Games/RozIderuvu/Testing/Alpinist.h"

#include "Engine/Math/Numbers.h"
#include "Engine/Physics/Physics.h"
#include "Engine/Testing/RequireInScenes.h"
#include "Engine/Time/Clock.h"

#include <algorithm>
#include <cmath>
#include <initializer_list>
#include <limits>
#include <utility>

namespace Corvalenta::RozIderuvu
{
namespace
{
constexpr float Reach = 1.5f;         // from one axe to the other
constexpr double Glance = 0.05;       // seconds between two looks at the free axe
constexpr double LongestClimb = 120;  // seconds
constexpr float WorthOfSecond = 0.6f; // how much height the player gives up to tap a second earlier
constexpr float HighGrip = 75;        // degrees; after a higher grip the next swing reaches less far up
constexpr float DegreesPerUnit = 40;  // this many degrees above `HighGrip`, a grip must gain one more unit of height

double Now(const Player& player)
{
    return player.GetEngine().GetClock().Now();
}

float SideOfFreeAxe()
{
    return Alpinist::Own().FreePoint().LocalPosition().x > 0 ? 1 : -1;
}

// In degrees above the horizontal.
float ElevationOfFreeAxe()
{
    const Vector3 arm = Alpinist::Own().FreePoint().Position() - Alpinist::Own().Grip();
    return glm::degrees(std::atan2(arm.y, arm.x * SideOfFreeAxe()));
}

// Approximately normally distributed, with a standard deviation of 1.
float DrawNormal(Random& random)
{
    float sum = 0;
    for (int i = 0; i < 12; ++i)
    {
        sum += random.Unit();
    }
    return sum - 6;
}

bool IsOver()
{
    return Alpinist::Own().Dead() || Alpinist::Own().HasFinished();
}
}

// Predicts the free axe with a constant deceleration, like that of a thrown object.
struct Alpinist::Swing
{
    Vector3 Grip;
    float Side;
    float Elevation;
    float Speed;
    float Acceleration;

    float ElevationIn(float seconds) const { return Elevation + (Speed + Acceleration / 2 * seconds) * seconds; }
    Vector3 AxeIn(float seconds) const
    {
        const float angle = glm::radians(ElevationIn(seconds));
        return Grip + Vector3{Side * std::cos(angle), std::sin(angle), 0} * Reach;
    }
};

RozIderuvuEngine& Alpinist::Race()
{
    return RequireInScenes<RozIderuvuEngine>(Search::All);
}

bool Alpinist::IsGoodRock(Vector3 point)
{
    bool hasHold = false;
    // From in front of the rock's face, which is at the z of 0, to behind it.
    for (const QueryHit& hit : Physics::Current().RaycastAll({{point.x, point.y, -0.25f}, Axis::Forward}, 0.5f))
    {
        const auto* wall = hit.GetNode().Get<RozIderuvuWall>();
        if (!wall || !wall->Climbable)
        {
            return false;
        }
        hasHold |= !wall->IsMoving();
    }
    return hasHold;
}

void Alpinist::StartClimb()
{
    _player.AwaitShown(StartButton, 30);
    _player.Tap(StartButton);
    _player.Await([] { return Own().Active(); }, "he swings", 3);
}

bool Alpinist::Climb(const Player::Condition& until)
{
    const double end = Now(_player) + LongestClimb;
    while (!IsOver() && !(until && until()))
    {
        if (Now(_player) > end)
        {
            throw PlayerError{"he does not get up the cliff"};
        }
        TryGrip(ChooseLane());
    }
    return Own().HasFinished();
}

void Alpinist::Miss()
{
    // Even a little to the left of the axe there is no good rock, so the tap is sure to miss.
    const auto isOverSlate = [] { return !IsGoodRock(Own().FreePoint().Position() - Axis::Right * 0.3f); };
    while (!IsOver())
    {
        const bool canReachSlate = SideOfFreeAxe() > 0 && !IsGoodRock(Own().Grip() + Axis::Right * (Reach - 0.5f));
        if (canReachSlate && !Own().IsBoosted() && _player.AdvanceUntil(isOverSlate, 2))
        {
            TapNow();
        }
        else
        {
            // Towards the slate at the right, at whatever height.
            TryGrip({.X = Own().Grip().x + Reach, .Worth = 4});
        }
    }
}

void Alpinist::TapNow()
{
    const double reaction = std::exchange(_player.Reaction, 0);
    _player.TapWhen([] { return true; });
    _player.Reaction = reaction;
}

void Alpinist::LeaveResult()
{
    _player.AwaitShown(ContinueButton);
    _player.Advance(2);
    _player.Tap(ContinueButton);
    _player.AwaitShown(StartButton);
}

Alpinist::Lane Alpinist::ChooseLane() const
{
    const Vector3 grip = Own().Grip();
    if (WantsStars)
    {
        for (const RozIderuvuStar* star : FindAllInScenes<RozIderuvuStar>(Search::Active))
        {
            // A star that is still within reach, or so near above that the player begins to move towards it.
            if (const Vector3 place = star->GetNode().Position(); place.y > grip.y - 1 && place.y < grip.y + 8)
            {
                return {.X = place.x, .Worth = 0.8f};
            }
        }
    }
    // The middle of the main band of rock, two units above the grip.
    float sum = 0;
    int count = 0;
    for (int step = -10; step <= 10; ++step)
    {
        const float x = static_cast<float>(step) * 0.4f;
        const auto hit = Physics::Current().Raycast({{x, grip.y + 2, grip.z}, Axis::Forward}, 0.5f);
        if (const auto* wall = hit ? hit->GetNode().Get<RozIderuvuWall>() : nullptr; wall && !wall->SidePath)
        {
            sum += x;
            ++count;
        }
    }
    return {.X = count > 0 ? sum / static_cast<float>(count) : 0};
}

std::optional<Alpinist::Swing> Alpinist::WatchSwing()
{
    const float side = SideOfFreeAxe();
    const double start = Now(_player);
    const float first = ElevationOfFreeAxe();
    // Unlike `Advance`, this lets `OnWaiting` close popups.
    _player.AdvanceUntil([] { return false; }, Glance);
    const auto earlierGlance = static_cast<float>(Now(_player) - start);
    const float second = ElevationOfFreeAxe();
    _player.Advance(Glance);
    // Measured, because frames differ in length when the game runs in a window.
    const auto laterGlance = static_cast<float>(Now(_player) - start) - earlierGlance;
    const float third = ElevationOfFreeAxe();

    const float earlierSpeed = DeltaAngle(first, second) / earlierGlance;
    const float laterSpeed = DeltaAngle(second, third) / laterGlance;
    if (IsOver() || Own().IsJumping() || side != SideOfFreeAxe() || laterSpeed <= 0 || laterSpeed >= earlierSpeed)
    {
        return std::nullopt;
    }
    const float acceleration = (laterSpeed - earlierSpeed) / ((earlierGlance + laterGlance) / 2);
    return Swing{Own().Grip(), side, third, laterSpeed + acceleration * laterGlance / 2, acceleration};
}

std::optional<float> Alpinist::ChooseMoment(const Swing& swing, Lane lane, int daring)
{
    // The rock must be good from this many seconds before the tap to as many after it.
    const float margin = 0.15f / static_cast<float>(1 + daring / 2);
    // The lowest elevation, in degrees, at which a grip gains enough height.
    const float lowest = std::max(swing.Elevation, 15 - 45 * static_cast<float>(daring));
    std::optional<float> best;
    float bestScore = std::numeric_limits<float>::lowest(); // the height of the grip, less what speaks against it
    // From about a tenth of a second to about one second ahead.
    for (int step = 3; step < 25; ++step)
    {
        const float seconds = static_cast<float>(step) * 0.04f;
        const Vector3 axe = swing.AxeIn(seconds);
        const float detour = std::abs(axe.x - lane.X);
        const float overreach = std::max(0.0f, swing.ElevationIn(seconds) - HighGrip);
        const float score = axe.y - lane.Worth * detour - WorthOfSecond * seconds - overreach / DegreesPerUnit;
        const auto isSafe = [&](float share) { return IsGoodRock(swing.AxeIn(seconds + share * margin)); };
        if (score > bestScore && swing.ElevationIn(seconds) >= lowest &&
            std::ranges::all_of(std::initializer_list<float>{0, -1, 1, -0.5f, 0.5f}, isSafe))
        {
            best = seconds;
            bestScore = score;
        }
    }
    return best;
}

void Alpinist::TryGrip(Lane lane)
{
    const std::optional<Swing> swing = WatchSwing();
    if (!swing)
    {
        return;
    }
    const std::optional<float> moment = ChooseMoment(*swing, lane, _hesitations);
    if (!moment)
    {
        ++_hesitations;
        const float untilItTurns = -swing->Speed / swing->Acceleration;
        _player.Advance(std::min(2.0f, untilItTurns));
        return;
    }
    const float error = DrawNormal(_nerves) * TimingError;
    _player.Advance(std::max(0.0f, *moment + error));
    // A moving plank may have carried the climber away from the predicted place.
    if (!IsOver() && (Own().Grip() == swing->Grip || IsGoodRock(Own().FreePoint().Position())))
    {
        TapNow();
        _hesitations = 0;
    }
}
}
