#include "Games/RiviRuzozu/Scripts/Loop/LevelState.h"

#include "Application/Scripts/Time/ITimeController.h"
#include "Engine/Tasks/Waits.h"
#include "Games/RiviRuzozu/Scripts/Raft/IRaft.h"

#include <algorithm>

namespace Corvalenta::RiviRuzozu
{
LevelState::LevelState(Application::ITimeController& time, Application::ISaveStateController& saveState)
    : _time(time), _record(GetGameSaveState(saveState))
{
}

void LevelState::Begin()
{
    _isCompleted = _isFailed = _isOver = false;
    StarsCollected = KillCount = 0;
    MustArriveAgain.Set(false);
    PlayerRaft = nullptr;
    Enemies.clear();
    _attempt = _record.Attempt();
    _startTime = _time.UtcNow();
}

int LevelState::EnemiesAfloat() const
{
    return static_cast<int>(
        std::ranges::count_if(Enemies, [](const Enemy& enemy) { return static_cast<bool>(enemy.Raft); }));
}

LevelReport LevelState::Report() const
{
    // The difference is negative if the device's date was set back meanwhile.
    const TimeSpan duration = _time.UtcNow() - _startTime;
    return {.Attempt = _attempt,
            .KillCount = KillCount,
            .EnemyRaftsLeftCount = EnemiesAfloat(),
            .PlayerRaftSize = PlayerRaft ? PlayerRaft->CurrentSize() : 0,
            .PlayerCannonCount = PlayerRaft ? PlayerRaft->CannonCount() : 0,
            .LevelDuration = std::max(duration, -duration)};
}

Task<> LevelState::WaitUntilNothingIsBlockingGameplay(CancellationToken ct) const
{
    co_await WaitUntil([this] { return !IsGameplayBlocked.Get(); });
}
}
