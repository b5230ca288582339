#include "Games/RiviRuzozu/Scripts/Raft/EnemyRaftNavigator.h"

#include "Engine/Random/Random.h"
#include "Engine/Tasks/Flows.h"
#include "Engine/Time/Clock.h"
#include "Games/RiviRuzozu/Scripts/Raft/IRaft.h"

#include <algorithm>

namespace Corvalenta::RiviRuzozu
{
namespace
{
constexpr double ThinkingSeconds = 1; // between two decisions, unless the raft gets stuck or `IsAlongside` before
// A raft that chases the player is stuck if it moves less than `LeastHeadway` within `HeadwaySeconds`.
constexpr double HeadwaySeconds = 0.4;
constexpr float LeastHeadway = 0.01f;
constexpr float EscapeWander = 0.2f; // by how much `_escapeOffset` may change with each decision
// Each decision takes 1 / `EscapeSteps` off the share of a flight that leads straight away from the player, until only
// `LeastEscapeWeight` is left.
constexpr float EscapeSteps = 7;
constexpr float LeastEscapeWeight = 0.2f;
}

Task<> EnemyRaftNavigator::StartAILoop(Ref<IRaft> myRaft, Ref<IRaft> playerRaft, CancellationToken ct)
{
    _myRaft = std::move(myRaft);
    _playerRaft = std::move(playerRaft);
    co_await Race(
        WaitUntil([this] { return !AreBothAfloat(); }),
        [this](CancellationToken run) { return SetDirectionBasedOnPlayer(std::move(run)); },
        [this](CancellationToken run) { return StuckDetection(std::move(run)); });
}

Task<> EnemyRaftNavigator::SetDirectionBasedOnPlayer(CancellationToken ct)
{
    while (AreBothAfloat())
    {
        if (_myRaft->CurrentNonMainCharacterCount().Get() < 1)
        {
            StopSteering();
        }
        else
        {
            if (std::exchange(_isStuck, false))
            {
                Steer({_random.Float(-1, 1), _random.Float(-1, 1)});
                co_await Delay(ThinkingSeconds);
            }
            if (IsAlongside())
            {
                StopSteering();
                co_await Delay(ThinkingSeconds);
            }
            if (AreBothAfloat())
            {
                FacePlayer();
            }
        }
        co_await WaitUntilTimeOrEvent(ThinkingSeconds, ct);
    }
}

Task<> EnemyRaftNavigator::StuckDetection(CancellationToken ct)
{
    while (AreBothAfloat())
    {
        if (!_direction.Get())
        {
            co_await Delay(0.1);
            continue;
        }
        const Vector2 before = _myRaft->Position();
        co_await Delay(HeadwaySeconds);
        if (_myRaft && !_isEscaping && _direction.Get() && glm::distance(before, _myRaft->Position()) < LeastHeadway)
        {
            _isStuck = true;
        }
    }
}

Task<> EnemyRaftNavigator::WaitUntilTimeOrEvent(double seconds, CancellationToken ct)
{
    do
    {
        co_await NextFrame();
        seconds -= DeltaTime();
    } while (seconds > Clock::Tolerance && !_isStuck && !IsAlongside());
}

void EnemyRaftNavigator::FacePlayer()
{
    const Vector2 way = _playerRaft->Position() - _myRaft->Position();
    if (IsAlongside() || glm::length(way) >= ENGAGEMENT_DISTANCE)
    {
        StopSteering();
        _isEscaping = false;
    }
    else if (_myRaft->CannonCount() + 1 < _playerRaft->CannonCount())
    {
        Escape();
    }
    else
    {
        Steer(way);
        _isEscaping = false;
    }
}

void EnemyRaftNavigator::Escape()
{
    if (std::exchange(_isEscaping, true))
    {
        ++_escapeIterationCount;
        _escapeOffset =
            _random.Float(std::max(_escapeOffset - EscapeWander, -1.0f), std::min(_escapeOffset + EscapeWander, 1.0f));
    }
    else
    {
        _escapeIterationCount = 0;
        _escapeOffset = _random.Float(-1, 1);
    }

    const Vector2 away = Normalized(_myRaft->Position() - _playerRaft->Position());
    const float weight = std::max(1 - static_cast<float>(_escapeIterationCount) / EscapeSteps, LeastEscapeWeight);
    Steer(away * weight + Vector2{away.y, -away.x} * _escapeOffset);
}

bool EnemyRaftNavigator::IsAlongside() const
{
    return AreBothAfloat() && _myRaft->IsTouchingPlayer().Get() && !_isEscaping;
}
}
