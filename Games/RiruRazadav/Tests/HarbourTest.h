#pragma once

#include "Application/Testing/ShellTest.h"
#include "Engine/Scene/Scene.h"
#include "Engine/Testing/FindNode.h"
#include "Games/RiruRazadav/Scripts/Island/Block.h"
#include "Games/RiruRazadav/Scripts/Island/Island.h"
#include "Games/RiruRazadav/Scripts/SaveState/RiruRazadavSaveState.h"
#include "Games/RiruRazadav/Scripts/Scene/RiruRazadavEngine.h"
#include "Games/RiruRazadav/Testing/Builder.h"

#include <fmt/format.h>

#include <algorithm>
#include <utility>

namespace Corvalenta::RiruRazadav
{
// Assets in which all levels are alike. Both texts are members of their class, without the braces.
inline std::string Rules(std::string_view settings = {},
                         std::string_view level = R"("Tasks": [ { "Type": "Land", "Amount": 99 } ])")
{
    return fmt::format(R"([ {{ "key": "RiruRazadav/Level1", "RiruRazadavLevelData": {{ {} }} }},
        {{ "key": "RiruRazadav/Settings", "RiruRazadavGameSettings": {{
        "Levels": ["RiruRazadav/Level1"], "RandomLevelPool": ["RiruRazadav/Level1"]{}{} }} }} ])",
                       level, settings.empty() ? "" : ", ", settings);
}

struct TownOptions
{
    int Level = 3;
    int Task = 0;
    int Coins = 100;
    std::vector<Vector3Int> Cells{};
    std::string Record{}; // in place of those
    std::string Assets = Rules();
    std::string SavedState{};
    bool HasDeveloperTools = false;
    // Otherwise the test begins as soon as the scene is there.
    bool AwaitsTurn = true;
};

// The game in the whole shell.
class HarbourTest : public Application::ShellTest, public Builder
{
public:
    explicit HarbourTest(const TownOptions& town = {}) : ShellTest(Options(town)), Builder(static_cast<Player&>(*this))
    {
        Await([] { return FindInScenes<Island>(Search::Active) != nullptr; }, "the scene is there");
        if (town.AwaitsTurn)
        {
            AwaitTurn();
        }
    }

    // As it is in the file, once that has been written.
    RiruRazadavSaveState SavedRecord()
    {
        Advance(0.1);
        return Record<RiruRazadavSaveState>("rirurazadav.json");
    }

    // Without looking first, and without a person's delay.
    void TapAtOnce(Vector3 point)
    {
        const double reaction = std::exchange(Reaction, 0);
        Tap(Spot{point}.Look().Pixel);
        Reaction = reaction;
    }

    auto CountPulses() const { return std::ranges::count(GetPlatform().Calls, "Vibrate Light"); }

private:
    static Application::ShellOptions Options(const TownOptions& town)
    {
        return {
            .SavedState = town.SavedState,
            .Assets = town.Assets,
            .Engine = {.HasDeveloperTools = town.HasDeveloperTools},
            .RealGame = "RiruRazadav",
            .Files = {{"rirurazadav.json",
                       town.Record.empty() ? RecordOf(town.Level, town.Task, town.Coins, town.Cells) : town.Record}}};
    }
};
}
