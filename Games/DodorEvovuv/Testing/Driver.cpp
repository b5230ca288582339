#include "Games/DodorEvovuv/Testing/Driver.h"

#include "Engine/Physics/Collider.h"
#include "Engine/Scene/Scene.h"
#include "Engine/Time/Clock.h"
#include "Games/DodorEvovuv/Scripts/Levels/Block.h"
#include "Games/DodorEvovuv/Scripts/Levels/Gates.h"
#include "Games/DodorEvovuv/Scripts/Levels/LevelController.h"
#include "Games/DodorEvovuv/Scripts/Squad/CharacterEngine.h"
#include "Games/DodorEvovuv/Scripts/Squad/RunnerCharacter.h"
#include "Shared/Testing/MetaPlay.h"

#include <algorithm>
#include <cmath>
#include <limits>

namespace Corvalenta::DodorEvovuv
{
namespace
{
constexpr float HandSpeed = 4.5f; // in units per second: three quarters of `Screen::SwipeWidth`
constexpr double SecondsBetweenLooks = 0.2;
constexpr double SecondsUntilTouch = 1.2; // a little longer than new screens refuse touches
constexpr float RunSpeed = 5;             // units per second, as in `CharacterEngine.cpp`
constexpr float PelletReach = 15;         // a little less than pellets fly
constexpr float WidestLane = 3.5f;        // a little less than `RunnerCharacter::TrackEdge`
constexpr float GroupDepth = 3;           // things this close behind each other are judged together
constexpr float Elbowroom = 0.4f;         // between a runner and a block that he passes
// Across the track, the squad is sure to meet a waiting runner within `Handshake`, and to miss him beyond `Snub`.
constexpr float Handshake = 0.45f;
constexpr float Snub = 1.2f;
// Scores of what a lane leads to.
constexpr float GoodCatch = 10; // a useful gate, or a new runner
constexpr float Deadly = -100;  // for each point of power at stake

// A thing on the track, as the player sees it.
struct Sight
{
    Ref<Component> What;
    Bounds Place;

    bool Covers(float x, float margin) const { return std::abs(x - Place.Center.x) < Place.Extents.x + margin; }
};

std::vector<Sight> ThingsOnTheTrack()
{
    std::vector<Sight> things;
    for (const Collider* collider :
         FindInSceneRoots<LevelEngine>(Search::Active)->GetNode().GetAllBelow<Collider>(Search::Active))
    {
        for (Component* what : std::initializer_list<Component*>{collider->Get<Block>(), collider->Get<GateBase>(),
                                                                 collider->Get<RunnerCharacter>()})
        {
            if (what)
            {
                things.push_back({what, collider->WorldBounds()});
            }
        }
    }
    return things;
}

// Decides where across the track the row should be for the next group of things.
class LaneJudge
{
public:
    LaneJudge(const std::vector<Sight>& things, Driver::Greed greed)
        : _row(Driver::Runners()),
          _z(_row.front()->GetNode().Position().z),
          _liking(greed == Driver::Greed::TakesAll ? 1 : -1)
    {
        float nearest = std::numeric_limits<float>::max();
        for (const Sight& thing : things)
        {
            const auto* const runner = thing.What ? thing.What->Get<RunnerCharacter>() : nullptr;
            if (thing.What && thing.Place.Max().z + Elbowroom > _z && !std::ranges::count(_row, runner))
            {
                _ahead.push_back(thing);
                nearest = std::min(nearest, thing.Place.Center.z);
            }
        }
        std::erase_if(_ahead, [nearest](const Sight& thing) { return thing.Place.Center.z > nearest + GroupDepth; });
    }

    float BestShift() const
    {
        float best = 0;
        float bestScore = std::numeric_limits<float>::lowest();
        // In tenths of a unit, up to the way from one `WidestLane` to the other.
        for (int step = -70; step <= 70; ++step)
        {
            const float shift = 0.1f * static_cast<float>(step);
            if (const float score = Score(shift); score > bestScore)
            {
                best = shift;
                bestScore = score;
            }
        }
        return best;
    }

private:
    static float XOf(const RunnerCharacter* runner) { return runner->GetNode().Position().x; }

    float Score(float shift) const
    {
        if (XOf(_row.front()) + shift < -WidestLane || XOf(_row.back()) + shift > WidestLane)
        {
            return Deadly * 100; // an end of the row would fall off
        }
        float score = -0.1f * std::abs(shift); // of two equal lanes, the nearer one is better
        for (const Sight& thing : _ahead)
        {
            score += thing.What->Get<Block>()      ? ScoreBlock(thing, shift)
                     : thing.What->Get<GateBase>() ? ScoreGate(thing, shift) * _liking
                                                   : ScoreRunner(thing, shift) * _liking;
        }
        return score;
    }

    // A block in the way is good if it can be destroyed in time. Otherwise everybody who runs into it is lost, and the
    // more health it would keep, the worse.
    float ScoreBlock(const Sight& block, float shift) const
    {
        const float distance = std::clamp(block.Place.Min().z - _z, 0.0f, PelletReach);
        constexpr float reserve = 0.1f; // seconds
        const float seconds = std::max(0.0f, distance / RunSpeed - std::abs(shift) / HandSpeed - reserve);
        float damage = 0;
        float powerAtStake = 0;
        for (const RunnerCharacter* runner : _row)
        {
            if (block.Covers(XOf(runner) + shift, 0))
            {
                // A shot waits for the frame after its interval.
                const float interval =
                    std::max(RunnerCharacter::ShootingInterval(runner->GetFireRate()), 0.0f) + DeltaTime();
                damage += std::floor(seconds / interval) *
                          (static_cast<float>(runner->GetPower()) + static_cast<float>(runner->GetAdditionalDamage()));
            }
            powerAtStake += block.Covers(XOf(runner) + shift, Elbowroom) ? static_cast<float>(runner->GetPower()) : 0;
        }
        const float share = damage / static_cast<float>(block.What->Get<Block>()->health);
        return powerAtStake == 0 ? 0 : share >= 1 ? 1 : Deadly * powerAtStake * (1.2f - share);
    }

    float ScoreGate(const Sight& gate, float shift) const
    {
        const auto* const rateGate = gate.What->Get<FireRateGate>();
        const bool isGood = !rateGate || rateGate->Apply(1) > 1;
        // Runners also touch gates that are a little beside them.
        const float margin = isGood && _liking > 0 ? 0 : 0.9f;
        const auto passes = [&](const RunnerCharacter* runner) { return gate.Covers(XOf(runner) + shift, margin); };
        return std::ranges::any_of(_row, passes) ? (isGood ? GoodCatch : -GoodCatch) : 0;
    }

    // The best place is beside the weakest runner, with whom the newcomer soon merges. That keeps the row short. An end
    // of the row is a little better than a place between two runners.
    float ScoreRunner(const Sight& waiting, float shift) const
    {
        const auto gap = [&](const RunnerCharacter* runner)
        { return std::abs(XOf(runner) + shift - waiting.Place.Center.x); };
        const RunnerCharacter* const nearest = std::ranges::min(_row, {}, gap);
        if (gap(nearest) > (_liking > 0 ? Handshake : Snub))
        {
            return 0;
        }
        const float side = waiting.Place.Center.x - (XOf(nearest) + shift);
        constexpr float clearlyBeside = 0.15f;
        const bool isAtAnEnd = std::abs(side) > clearlyBeside && !nearest->Connection(side < 0);
        return GoodCatch + 4 / static_cast<float>(nearest->GetPower()) + (isAtAnEnd ? 1.0f : 0.0f);
    }

    std::vector<RunnerCharacter*> _row;
    float _z;
    float _liking; // 1 or -1: whether gates and waiting runners are wanted
    std::vector<Sight> _ahead;
};
}

Driver::Driver(Player& player) : _player(player)
{
    Shared::DealWithMetaLayer(player);
}

void Driver::AwaitRound()
{
    _player.Await([&] { return _player.IsShown("PreGameUI/_finger") && FindInScenes<RunnerCharacter>(Search::Active); },
                  "a round begins", 30);
    _player.Advance(SecondsUntilTouch);
}

void Driver::Start()
{
    _player.Tap(Spot::TouchArea());
    _player.Await([] { return !SquadEngine().Squad().IsEmpty(); }, "the run begins");
}

void Driver::Drive(Greed greed, const Player::Condition& until)
{
    const std::vector<Sight> things = ThingsOnTheTrack();
    const CharacterEngine& engine = SquadEngine();
    Start();
    const Clock& clock = _player.GetEngine().GetClock();
    double nextLook = 0;
    float wayLeft = 0;
    while (!engine.IsFinalRun() && !engine.Squad().IsEmpty() && !until())
    {
        if (clock.Now() >= nextLook)
        {
            nextLook = clock.Now() + SecondsBetweenLooks;
            wayLeft = LaneJudge(things, greed).BestShift();
        }
        if (wayLeft == 0)
        {
            _player.AdvanceUntil([&] { return clock.Now() >= nextLook; }, SecondsBetweenLooks);
            continue;
        }
        const float step = std::clamp(wayLeft, -HandSpeed * DeltaTime(), HandSpeed * DeltaTime());
        wayLeft -= step;
        _player.Slide(step / RunnerCharacter::UnitsPerScreen);
    }
    _player.Lift();
}

bool Driver::AwaitResult()
{
    _player.Await([&] { return _player.IsShown(Prize) || _player.IsShown(Retry); }, "the run has a result", 30);
    _player.Advance(SecondsUntilTouch);
    return _player.IsShown(Prize);
}

void Driver::RunOffTheEdge()
{
    constexpr float pastTheEdge = 1.1f * RunnerCharacter::TrackEdge;
    _player.Press();
    _player.Advance(0.8);
    _player.Slide(pastTheEdge / RunnerCharacter::UnitsPerScreen, 0.8);
    _player.Lift();
}

void Driver::DeclineDoubling()
{
    _player.Tap(_player.IsShown(DoublePrize) ? "LevelCompletedUI/_continueButtonWithAds"
                                             : "LevelCompletedUI/_continueButtonWithoutAds");
}

CharacterEngine& Driver::SquadEngine()
{
    return *Ref<CharacterEngine>{FindInSceneRoots<CharacterEngine>(Search::Active)};
}

std::vector<RunnerCharacter*> Driver::Runners()
{
    std::vector<RunnerCharacter*> runners = SquadEngine().Squad().Members();
    std::ranges::sort(runners, {}, [](const RunnerCharacter* runner) { return runner->GetNode().Position().x; });
    return runners;
}
}
