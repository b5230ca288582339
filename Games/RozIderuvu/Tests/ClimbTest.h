#pragma once

#include "Application/Testing/ShellTest.h"
#include "Engine/Input/Input.h"
#include "Games/RozIderuvu/Scripts/RozIderuvuSaveState.h"
#include "Games/RozIderuvu/Testing/Alpinist.h"
#include "Shared/Testing/MetaPlay.h"

#include <fmt/format.h>
#include <string>
#include <string_view>
#include <utility>

namespace Corvalenta::RozIderuvu
{
constexpr float GoalHeight = 20;

// Assets with a first level of these children and fields. The level has good rock from x = -4 to 4 and y = 0 to 10, and
// with the default fields its goal is at `GoalHeight`.
inline std::string FirstLevel(std::string_view children = "", std::string_view fields = R"("levelStructure": ["Easy"])")
{
    return fmt::format(R"([ {{ "key": "RozIderuvu/Levels/First", "template": {{ "base": "RozIderuvu/Level",
        "RozIderuvuLevel": {{ {} }}, "children": [ {} ] }} }} ])",
                       fields, children);
}

// Seconds after which a rival looks for his next hold.
constexpr const char* Quick = R"("autoClimbRange": [0.5, 0.5])";
constexpr const char* Asleep = R"("autoClimbRange": [50, 50])";

// The rival makes his first grip when the player is near, or above him.
inline std::string RivalAt(float x, float y, std::string_view fields = Quick)
{
    return fmt::format(R"({{ "name": "Climber", "base": "RozIderuvu/Rivals/Goat", "position": [{}, {}, -0.25],
        "RozIderuvuCharacter": {{ "ClimberName": "Billy", {} }} }})",
                       x, y, fields);
}

// This rival finishes with his first grip.
inline std::string RivalAtGoal()
{
    return RivalAt(0, GoalHeight + 0.5f);
}

// The game in the whole shell, at its start menu.
class ClimbTest : public Application::ShellTest, public Alpinist
{
public:
    explicit ClimbTest(Application::ShellOptions options = {})
        : ShellTest(WithGame(std::move(options))), Alpinist(static_cast<Player&>(*this))
    {
        AwaitShown(StartButton, 30);
    }

    RozIderuvuSaveState SavedRecord() const { return Record<RozIderuvuSaveState>("rozideruvu.json"); }
    static RozIderuvuCharacter& Rival() { return *Race().Opponents().front(); }
    static float WaterHeight() { return Race().CurrentLevel().Water().Position().y; }
    static void Flood(float height) { Race().CurrentLevel().Water().SetPosition({0, height, 0}); }

    // Carries the player to where his free axe lies before that point, and taps within the same frame.
    void StrikeAt(float x, float y)
    {
        Node& root = Own().GetNode();
        root.SetPosition(root.Position() + Vector3{x, y, -0.25f} - Own().FreePoint().Position());
        GetEngine().Get<Input>().FingerBegan.Raise({});
    }
    void StrikeSlate(float y) { StrikeAt(-4.6f, y); }
    void StrikeGoal() { StrikeAt(0, Race().CurrentLevel().Goal().Position().y + 0.5f); }

    // Watches the advertisement, and returns when the climber hangs there again, before his boost jump has landed.
    void TakeRevive()
    {
        Shared::WatchRewardedAd(*this, ReviveButton);
        Await([] { return !Own().Dead() && Own().Active(); }, "he is back");
    }

private:
    static Application::ShellOptions WithGame(Application::ShellOptions options)
    {
        options.RealGame = "RozIderuvu";
        return options;
    }
};
}
