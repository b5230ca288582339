#include "Benchmarks/Pace/Earnings.h"

#include "Application/Scripts/DailyLoginRewards/DailyLoginRewardsSaveState.h"
#include "Application/Scripts/MissionSystem/IMissionConfig.h"
#include "Application/Scripts/MissionSystem/MissionSystemController.h"
#include "Application/Scripts/SaveState/ApplicationSaveState.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Application/Scripts/Stats/StatsSaveState.h"
#include "Application/Scripts/UserConsent/UserConsentController.h"
#include "Application/Testing/ApplicationServices.h"
#include "Engine/Testing/PlayThrough.h"
#include "Engine/Testing/Player.h"
#include "Engine/Testing/TestSession.h"
#include "Main/Testing/Pastimes.h"
#include "Shared/Testing/MetaPlay.h"

#include <algorithm>
#include <cstdio>
#include <fmt/format.h>

namespace Corvalenta::Benchmarks
{
using namespace Application;

namespace
{
constexpr double MinutesOfPlay = 30;

struct TimeIsUp
{
};

class Bookkeeper
{
public:
    explicit Bookkeeper(Earnings& earnings) : _earnings(earnings) {}

    // For one run of the program, from the start of the game on.
    void Watch(const std::string& game, Player& player)
    {
        player.OnFrame = player.OnWaiting = nullptr;
        player.Restart();
        Shared::DealWithMetaLayer(player);
        player.Await([&] { return Shared::IsRunning(game); }, "the game runs", 60);

        _listening = ApplicationServices().Resolve<MissionSystemController>().ProgressReported().Subscribe(
            [this](const MissionTypeId& type, const MissionProgress& amount) { Book(type, amount); });
        _before = Look();
        player.OnFrame = [this, &clock = player.GetEngine().GetClock()] { EndFrame(clock.Delta(TimeBase::Unscaled)); };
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
        const double value = amount.TimeSpanValue ? amount.TimeSpanValue->TotalSeconds()
                                                  : amount.FloatValue.value_or(amount.IntValue.value_or(0));
        _earnings.Progress[*type.Value] += value / MinutesOfPlay;
    }

    void EndFrame(double seconds)
    {
        const Possessions now = Look();
        if (now.DailyRewards == _before.DailyRewards)
        {
            _earnings.Coins += std::max(now.Coins - _before.Coins, 0) / MinutesOfPlay;
            _earnings.Chests += (now.Chests - _before.Chests) / MinutesOfPlay;
        }
        _before = now;
        _minutes += seconds / 60;
        if (_minutes >= MinutesOfPlay)
        {
            throw TimeIsUp{};
        }
    }

    Earnings& _earnings;
    Possessions _before;
    double _minutes = 0;
    Subscription _listening;
};
}

double GoalOf(const IMissionConfig& mission)
{
    const MissionGoal& goal = mission.Goal();
    return goal.Type() == MissionGoalType::Time    ? goal.TimeValue().TotalSeconds()
           : goal.Type() == MissionGoalType::Float ? goal.FloatValue()
                                                   : goal.IntValue();
}

Earnings MeasureEarnings(const std::string& game)
{
    TestSession session({}, game);
    Player player(session.GetSession());
    MakeOwned<UserConsentController>(player.GetEngine().GetPreferences())->SetConsent(true, true, true);
    PlayThrough::Find(game)->Play(player);

    Earnings earnings;
    Bookkeeper bookkeeper{earnings};
    while (true)
    {
        bookkeeper.Watch(game, player);
        try
        {
            Main::KeepPlaying(game, player);
        }
        catch (const PlayerError& error)
        {
            fmt::print(stderr, "{} starts anew: {}\n", game, error.what());
        }
        catch (const TimeIsUp&)
        {
            return earnings;
        }
    }
}
}
