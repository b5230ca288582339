#include "Application/Scripts/GameInitialization/GameContext.h"
#include "Engine/Content/Assets.h"
#include "Engine/Random/Random.h"
#include "Engine/Scene/Scene.h"
#include "Engine/Scene/World.h"
#include "Engine/Tasks/TaskRuntime.h"
#include "Engine/Testing/CheckRobustness.h"
#include "Engine/Testing/GameTest.h"
#include "Engine/Tweens/Tween.h"
#include "Main/Tests/WholeProduct.h"
#include "Shared/Testing/MetaPlay.h"

#include <algorithm>
#include <gtest/gtest.h>
#include <malloc.h>
#include <map>

namespace Corvalenta::Main
{
namespace
{
// What is left in memory is counted on the way from `QuietGame` to `FirstGame`.
constexpr const char* QuietGame = "ExampleGame";
constexpr const char* FirstGame = "ZazerOrivuv";

// What is in memory after one game has gone, and before the next one comes.
struct Remains
{
    // The number of nodes, of tasks and the like, and of each asset's handles.
    std::map<std::string, int> Things;
    double Megabytes = 0;
};

class Tourist : public GameTest
{
public:
    Tourist(const std::vector<std::string>& games, std::uint64_t seed)
        : GameTest(FirstGame, {.Seed = seed}, FilesWithOpenGames(games)), _games(games), _random(seed)
    {
        Advance(5);
    }

    Remains GoRound()
    {
        _random.Shuffle(_games);
        for (const std::string& game : _games)
        {
            SCOPED_TRACE("on the way to " + game);
            Enter(game);
            Fiddle(*this, _random, _random.Float(0, 12));
        }
        Enter(FirstGame);

        // A popup may come on one of the trips, and the next game may be loading already.
        Remains remains = CountBetweenGames();
        Remains again = CountBetweenGames();
        for (auto& [what, count] : remains.Things)
        {
            count = std::min(count, again.Things[what]);
        }
        remains.Megabytes = std::min(remains.Megabytes, again.Megabytes);
        return remains;
    }

private:
    // The heap in use, without the log, which this test keeps. The sanitizers have a heap of their own, and find leaks
    // themselves.
    double Megabytes() const
    {
        const struct mallinfo2 heap = mallinfo2();
        auto bytes = static_cast<double>(heap.uordblks + heap.hblkhd);
        for (const std::string& line : Log())
        {
            bytes -= static_cast<double>(sizeof line + line.capacity());
        }
        return bytes / 1e6;
    }

    Remains CountBetweenGames()
    {
        Enter(QuietGame);
        Advance(4);
        Remains remains;
        OnFrame = [&]
        {
            if (remains.Things.empty() && !FindInScenes<Application::GameContext>(Search::All))
            {
                remains = {Assets::Current().HeldByKey(), Megabytes()};
                remains.Things["nodes"] = World::Current().NodeCount();
                remains.Things["tweens"] = RunningTweenCount();
                remains.Things["tasks"] = Detail::TaskRuntime::Current()->LiveTaskCount();
                remains.Things["subscriptions"] = Detail::SubscriberList::TotalCount();
            }
        };
        Enter(FirstGame);
        OnFrame = nullptr;
        return remains;
    }

    // The back key opens the list over whatever the game is doing. Where something else is in the way, such as a
    // screen that he has opened himself, he fiddles on until it has gone.
    void Enter(const std::string& game)
    {
        constexpr int MostTries = 100;
        for (int tries = 0; !Shared::IsRunning(game); ++tries)
        {
            try
            {
                Back();
                Await(Shared::IsSelectionReady, "the list of games opens", 1.5);
                Shared::LeaveForGame(*this, game);
            }
            catch (const PlayerError&)
            {
                if (tries == MostTries)
                {
                    throw;
                }
                Fiddle(*this, _random, 1);
            }
        }
    }

    std::vector<std::string> _games;
    Random _random;
};

TEST(Tour, AllGamesOneAfterAnotherLeaveNothingBehind)
{
    Tourist tourist{AllGames(), AnnounceSeed("Tour")};
    Remains first = tourist.GoRound();
    ASSERT_GT(first.Things["nodes"], 0);

    Remains last;
    for (std::uint64_t round = 0; round < 2 * Effort(); ++round)
    {
        last = tourist.GoRound();
    }
    for (const auto& [what, count] : last.Things)
    {
        // The shell takes up some things when they are first needed, such as its catalogues, and keeps them. What a
        // game leaves behind comes with every round.
        EXPECT_LE(count, first.Things[what] + 1) << what;
    }
    EXPECT_LT(last.Megabytes, first.Megabytes + 3);
}
}
}
