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
// Assets with one level of these rows, on which nothing sinks for a while.
inline std::string OnlyLevel(std::string_view rows, float dropInterval = 100, std::string_view more = {})
{
    return fmt::format(R"([ {{ "key": "RoziRuriz/Levels", "RoziRurizLevels": {{ "OpponentNames": ["Pip", "Pip", "Pip"],
        "Rivals": ["RoziRuriz/Rivals/Skilled"],
        "Levels": [ {{ "Name": "Test", {} "DropInterval": {}, "Rows": [ {} ] }} ] }} }} ])",
                       more, dropInterval, rows);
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
        RoziRurizerBall& ball = Arena().BallTemplate().Instantiate(level, {place, FromEuler(0, 0, 0)});
        ball.Setup(owner ? *owner : Own(), level);
        ball.Melt(1 - size);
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
