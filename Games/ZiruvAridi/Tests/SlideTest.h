#pragma once

#include "Application/Testing/ShellTest.h"
#include "Engine/Scene/Scene.h"
#include "Engine/Splines/Spline.h"
#include "Engine/Testing/FindNode.h"
#include "Games/ZiruvAridi/Scripts/Race/ZiruvAridiEngine.h"
#include "Games/ZiruvAridi/Scripts/SaveState/ZiruvAridiSaveState.h"
#include "Games/ZiruvAridi/Testing/Rider.h"

#include <fmt/format.h>

namespace Corvalenta::ZiruvAridi
{
// Assets that put a straight track in place of the first one. `groups` are nodes for its `SlideObjects`.
inline std::string Straight(int length, std::string_view groups = {})
{
    constexpr int leadInAndRunOut = 26 + 90; // every track has them
    const int leg = length - leadInAndRunOut;
    const int fall = leg / 8; // about as steep as the game's tracks
    return fmt::format(
        R"([ {{ "key": "ZiruvAridi/Tracks/GentleBends", "template": {{ "base": "ZiruvAridi/Tracks/Tropics",
        "SlideTrack": {{ "legs": [[{}, 0, {}]] }}, "children": [ {} ] }} }} ])",
        leg, fall, groups);
}

// The game in the whole shell, at its start screen.
class SlideTest : public Application::ShellTest, public Rider
{
public:
    static constexpr int Rivals = 7;
    static constexpr float CenterLineSpeed = 31; // units per second, without a boost

    explicit SlideTest(Application::ShellOptions options = {}, std::string record = {})
        : ShellTest(WithGame(std::move(options), std::move(record))), Rider(static_cast<Player&>(*this))
    {
        AwaitStartScreen();
    }

    // The part of the record that says which track comes next. Worlds and tracks count from 0.
    static std::string At(int world, int track)
    {
        return fmt::format(R"("CurrentWorld": {}, "CurrentLevel": {})", world, track);
    }
    // Rival 0 starts right ahead of the player, and rival 6 leads the field.
    static Slider& Rival(int index) { return *Level().Sliders().at(static_cast<std::size_t>(index) + 1); }
    static void Put(Slider& racer, float distance) { racer.TeleportToRaceProgress(distance / Track().Length()); }

    // Everybody but the player is out of the race at once.
    void StartAlone()
    {
        StartRace();
        for (int i = 0; i < Rivals; ++i)
        {
            Rival(i).DieFromBlow(Right);
            Rival(i).Character().SetActive(false);
        }
    }

    ZiruvAridiSaveState SavedRecord() const { return Record<ZiruvAridiSaveState>("ziruvaridi.json"); }

private:
    static Application::ShellOptions WithGame(Application::ShellOptions options, std::string record)
    {
        options.RealGame = "ZiruvAridi";
        options.Files = {{"ziruvaridi.json", "{" + std::move(record) + "}"}};
        return options;
    }
};
}
