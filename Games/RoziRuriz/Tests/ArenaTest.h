#pragma once

#include "Application/Scripts/MissionRoad/MissionRoadCommands.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Application/Testing/ShellTest.h"
#include "Games/RoziRuriz/Scripts/RoziRurizSaveState.h"
#include "Games/RoziRuriz/Testing/Roller.h"

#include <fmt/format.h>
#include <string_view>
#include <vector>

namespace Corvalenta::RoziRuriz
{
// Intervals for `OnlyLevel`: the seconds until the first floe blinks. Two seconds later it sinks.
constexpr float NothingSinks = 100, SinksSoon = 0.1f;
constexpr const char* WithBanks = R"("HasBanks": true,)";

// Assets with one level of these rows, whose signs `LevelLayout` explains. Each floe is 4 units wide, and the middle of
// the level lies at the origin.
inline std::string OnlyLevel(std::string_view rows, float dropInterval = NothingSinks, std::string_view more = {})
{
    return fmt::format(R"([ {{ "key": "RoziRuriz/Levels", "RoziRurizLevels": {{ "OpponentNames": ["Pip", "Pip", "Pip"],
        "Rivals": ["RoziRuriz/Rivals/Skilled"],
        "Levels": [ {{ "Name": "Test", {} "DropInterval": {}, "Rows": [ {} ] }} ] }} }} ])",
                       more, dropInterval, rows);
}

// The files of a player who has ended this many matches, each in the next arena of the tour.
inline PlayersFiles AfterMatches(int count)
{
    return {{"roziruriz.json", fmt::format(R"({{"Attempt": {}}})", count)}};
}

// The game in the whole shell, in a match that has just begun.
class ArenaTest : public Application::ShellTest, public Roller
{
public:
    explicit ArenaTest(Application::ShellOptions options = {})
        : ShellTest(WithGame(std::move(options))), Roller(static_cast<Player&>(*this))
    {
        AwaitShown(StartButton, 30);
        _gains = Get<Application::ISaveStateController>().SubscribeToChanges<Application::MissionRoadGainPointsCommand>(
            [this](const Application::MissionRoadGainPointsCommand& gain) { Stars.push_back(gain.Amount); });
        StartMatch();
    }

    int SavedAttempt() const { return Record<RoziRurizSaveState>("roziruriz.json").Attempt; }

    // From now on the rivals stand still, and no ball harms them.
    static void CalmRivals()
    {
        for (RoziRurizCharacter* rival : Rivals())
        {
            rival->Get<Body>()->SetSettings({.Mass = 100,
                                             .Friction = 0,
                                             .FrozenPosition = {true, false, true},
                                             .FrozenRotation = {true, true, true}});
            rival->SetEnabled(false);
        }
    }

    // A ball that lies at this place, facing forward. It is the player's unless it has another owner.
    static RoziRurizerBall& LayBall(Vector3 place, float size, RoziRurizCharacter* owner = nullptr)
    {
        Node& level = Arena().CurrentLevel()->GetNode();
        RoziRurizerBall& ball = Arena().BallTemplate().Instantiate(level, Pose{place});
        ball.Setup(owner ? *owner : Own(), level);
        ball.Melt(ball.Size() - size); // a ball melts by 1 per second, so this gives it the size
        return ball;
    }

    std::vector<int> Stars; // each gain

private:
    static Application::ShellOptions WithGame(Application::ShellOptions options)
    {
        options.RealGame = "RoziRuriz";
        return options;
    }

    Subscription _gains;
};
}
