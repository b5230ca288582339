/*
 * Measures what a game pays in a minute, by watching the shell's state while a scripted player
 * plays. PlayOn drives it: each start of the program subscribes to the mission reports and takes a
 * first look at the possessions, and each frame books what was gained since the last look. Amounts
 * are divided by the minutes of play as they are added, so the sums are rates without a closing
 * step.
 */
#include "Benchmarks/Pace/Earnings.h"

#include "Application/Scripts/DailyLoginRewards/DailyLoginRewardsSaveState.h"
#include "Application/Scripts/MissionSystem/IMissionConfig.h"
#include "Application/Scripts/MissionSystem/MissionSystemController.h"
#include "Application/Scripts/SaveState/ApplicationSaveState.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Application/Scripts/Stats/StatsSaveState.h"
#include "Application/Testing/ApplicationServices.h"
#include "Benchmarks/Pace/PlayOn.h"

#include <algorithm>

namespace Corvalenta::Benchmarks
{
using namespace Application;

namespace
{
constexpr double MinutesOfPlay = 30;

class Bookkeeper
{
public:
    explicit Bookkeeper(Earnings& earnings) : _earnings(earnings) {}

    void BeginRun()
    {
        _listening = ApplicationServices().Resolve<MissionSystemController>().ProgressReported().Subscribe(
            [this](const MissionTypeId& type, const MissionProgress& amount) { Book(type, amount); });
        // A fresh look at each start, so that what changed between two runs is not booked as
        // earned.
        _before = Look();
    }

    void EndFrame()
    {
        const Possessions now = Look();
        // A daily gift comes from the shell and not from the game.
        if (now.DailyRewards == _before.DailyRewards)
        {
            // Spending counts as nothing, not as a loss: from 500 coins to 300 adds 0, from 300 to
            // 360 adds 60 / 30 = 2 a minute.
            _earnings.Coins += std::max(now.Coins - _before.Coins, 0) / MinutesOfPlay;
            _earnings.Chests += (now.Chests - _before.Chests) / MinutesOfPlay;
        }
        // Also after a daily gift, or the next frame would book the gift's coins.
        _before = now;
    }

private:
    struct Possessions
    {
        int Coins = 0;
        int Chests = 0;
        int DailyRewards = 0;
    };

    static Possessions Look()
    {
        const ApplicationSaveState& state = ApplicationServices().Resolve<ISaveStateController>().GetCurrentState();
        return {state.SoftCurrency, state.StatsSaveState->ChestsClaimedCount,
                state.DailyLoginRewardsSaveState->ClaimCount};
    }

    void Book(const MissionTypeId& type, const MissionProgress& amount)
    {
        // A report without any value adds 0.
        const double value = amount.TimeSpanValue ? amount.TimeSpanValue->TotalSeconds()
                                                  : amount.FloatValue.value_or(amount.IntValue.value_or(0));
        _earnings.Progress[*type.Value] += value / MinutesOfPlay;
    }

    Earnings& _earnings;
    Possessions _before;
    Subscription _listening;
};
}

// Times become seconds, as in `Book`, so that a goal can be divided by a rate.
double GoalOf(const IMissionConfig& mission)
{
    const MissionGoal& goal = mission.Goal();
    return goal.Type() == MissionGoalType::Time    ? goal.TimeValue().TotalSeconds()
           : goal.Type() == MissionGoalType::Float ? goal.FloatValue()
                                                   : goal.IntValue();
}

Earnings MeasureEarnings(const std::string& game)
{
    Earnings earnings;
    Bookkeeper bookkeeper{earnings};
    PlayOn(game, MinutesOfPlay, [&] { bookkeeper.BeginRun(); }, [&](double) { bookkeeper.EndFrame(); });
    return earnings;
}
}
