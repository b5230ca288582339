/*
 * Runs a game under a scripted player until the given time is used up. Consent and the
 * play-through come first and are not counted. Then each round restarts the program, passes the
 * shell and keeps playing; a player's error leads to another round with the time that is left, and
 * the end of the time leaves the function.
 */
#include "Benchmarks/Pace/PlayOn.h"

#include "Application/Scripts/UserConsent/UserConsentController.h"
#include "Engine/Testing/PlayThrough.h"
#include "Engine/Testing/Player.h"
#include "Engine/Testing/TestSession.h"
#include "Engine/Time/Clock.h"
#include "Main/Testing/Pastimes.h"
#include "Shared/Testing/MetaPlay.h"

#include <cstdio>
#include <fmt/format.h>

namespace Corvalenta::Benchmarks
{
namespace
{
// Has no base class, so that a handler for `PlayerError` does not catch it.
struct TimeIsUp
{
};
}

void PlayOn(const std::string& game, double minutes, const std::function<void()>& beginRun,
            const std::function<void(double seconds)>& endFrame)
{
    TestSession session({}, game);
    Player player(session.GetSession());
    // He agrees to analytics, is old enough, and agrees to personalized advertisements.
    MakeOwned<Application::UserConsentController>(player.GetEngine().GetPreferences())->SetConsent(true, true, true);
    PlayThrough::Find(game)->Play(player);

    double secondsLeft = minutes * 60;
    while (true)
    {
        // Removed before the restart, so that frames on the way into the game are not counted.
        player.OnFrame = player.OnWaiting = nullptr;
        player.Restart();
        Shared::DealWithMetaLayer(player);
        player.Await([&] { return Shared::IsRunning(game); }, "the game runs", 60);
        beginRun();
        player.OnFrame = [&, &clock = player.GetEngine().GetClock()]
        {
            const double seconds = clock.Delta(TimeBase::Unscaled);
            endFrame(seconds);
            secondsLeft -= seconds;
            if (secondsLeft <= 0)
            {
                // Thrown from within a frame, because it has to break off `KeepPlaying`.
                throw TimeIsUp{};
            }
        };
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
            return;
        }
    }
}
}
