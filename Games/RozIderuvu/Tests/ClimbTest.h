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
// Assets with this first level. Left as it is, it has good rock from x = -4 to 4 and 0 to 10, and its goal at 20.
inline std::string FirstLevel(std::string_view children = "", std::string_view fields = R"("levelStructure": ["Easy"])")
{
    return fmt::format(R"([ {{ "key": "RozIderuvu/Levels/First", "template": {{ "base": "RozIderuvu/Level",
        "RozIderuvuLevel": {{ {} }}, "children": [ {} ] }} }} ])",
                       fields, children);
}

inline std::string RivalAt(float x, float y, std::string_view fields = R"("autoClimbRange": [0.5, 0.5])")
{
    return fmt::format(R"({{ "name": "Climber", "base": "RozIderuvu/Rivals/Goat", "position": [{}, {}, -0.25],
        "RozIderuvuCharacter": {{ "ClimberName": "Billy", {} }} }})",
                       x, y, fields);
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

    // Carries the player to where his free axe lies before that point, and taps within the same frame.
    void StrikeAt(float x, float y)
    {
        Node& root = Own().GetNode();
        root.SetPosition(root.Position() + Vector3{x, y, -0.25f} - Own().FreePoint().Position());
        GetEngine().Get<Input>().FingerBegan.Raise({});
    }
    void StrikeSlate(float y) { StrikeAt(-4.6f, y); }
    void StrikeGoal() { StrikeAt(0, Race().CurrentLevel().Goal().Position().y + 0.5f); }

    // Until he hangs there again, before his boost jump has landed.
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
