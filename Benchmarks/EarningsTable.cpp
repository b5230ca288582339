/*
 * Plays the play-through of each titled game that has one, and prints what it earns per minute of
 * play. Stars, gems and tokens are summed from the analytics lines in the session's log once the
 * play is over, while coins are counted frame by frame from the saved balance. PrintRow does both
 * for one game with a session of its own.
 */
#include "Benchmarks/EarningsTable.h"

#include "Application/Scripts/GameInitialization/GameContext.h"
#include "Application/Scripts/SaveState/ApplicationSaveState.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Application/Scripts/UserConsent/UserConsentController.h"
#include "Application/Testing/ApplicationServices.h"
#include "Engine/Testing/PlayThrough.h"
#include "Engine/Testing/Player.h"
#include "Engine/Testing/TestSession.h"
#include "Main/GameTitles.h"

#include <algorithm>
#include <fmt/format.h>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace Corvalenta::Benchmarks
{
using namespace Application;

namespace
{
// Of the reports with that name.
int Sum(const std::vector<std::string>& log, std::string_view report, std::string_view amount)
{
    // The space at the end keeps out reports whose longer names begin with this one, and leaves
    // just the JSON after the prefix.
    const std::string prefix = fmt::format("Analytics: {} ", report);
    int sum = 0;
    for (const std::string& line : log)
    {
        sum += line.starts_with(prefix) ? Json::Parse(line.substr(prefix.size()))[amount].AsInt() : 0;
    }
    return sum;
}

void PrintRow(const Main::GameTitle& game, const PlayThrough& script)
{
    TestSession session({}, game.Name);
    Player player(session.GetSession());
    MakeOwned<UserConsentController>(player.GetEngine().GetPreferences())->SetConsent(true, true, true);
    double minutes = 0;
    int coins = 0; // they have no report
    // `before` lives in the callback and keeps its value from frame to frame.
    player.OnFrame = [&, before = 0]() mutable
    {
        minutes += player.GetEngine().GetClock().Delta(TimeBase::Unscaled) / 60;
        if (FindInScenes<GameContext>(Search::Active))
        {
            const int now = ApplicationServices().Resolve<ISaveStateController>().GetCurrentState().SoftCurrency;
            // Only rises count, so spending does not lower the sum: balances of 50, 30 and 45 add
            // 50 + 0 + 15 = 65. The first balance counts in full, since `before` starts at 0.
            coins += std::max(now - std::exchange(before, now), 0);
        }
    };
    script.Play(player);

    const std::vector<std::string>& log = session.Log();
    fmt::print("{:<20}{:>8.1f}", game.Title, minutes);
    // The order must match the headings that PrintEarningsTable prints.
    for (const int amount : {Sum(log, "a_mr_points_gained", "count"), coins, Sum(log, "pc_gain", "count"),
                             Sum(log, "boost_tokens_get", "currency_cost")})
    {
        fmt::print("{:>8.1f}", amount / minutes);
    }
    fmt::print("\n");
}
}

void PrintEarningsTable()
{
    fmt::print("{:<20}{:>8}{:>8}{:>8}{:>8}{:>8}\n", "In a minute of", "(played)", "stars", "coins", "gems", "tokens");
    for (const Main::GameTitle& game : Main::FindGameTitles())
    {
        if (const PlayThrough* const script = PlayThrough::Find(game.Name); script && !game.Title.empty())
        {
            PrintRow(game, *script);
        }
    }
}
}
