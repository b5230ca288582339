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
// Cells are {x, height, z}. Height 0 is land, and each storey above it brings a villager, who farms land without a
// house.
constexpr Vector3Int Garden{1, 0, 0};
inline const std::vector<Vector3Int> LoneHouse{{0, 0, 0}, {0, 1, 0}};
inline const std::vector<Vector3Int> HouseAndGarden{{0, 0, 0}, Garden, {0, 1, 0}};

// Counted from 0. The levels before this one treat the player as a newcomer.
constexpr int UsualLevel = 3;

// Assets in which all levels are alike, and the economy is that of a new `RiruRazadavGameSettings`. Both texts are
// members of their class, without the braces. Without `level`, the only task asks for more land than the tests lay. A
// task without a type asks for villagers.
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
    int Level = UsualLevel;
    int Task = 0;
    int Coins = 100;
    std::vector<Vector3Int> Cells{}; // where blocks stand
    std::string Record{};            // if set, replaces the four members above
    std::string Assets = Rules();
    std::string SavedState{};
    bool HasDeveloperTools = false;
    // Whether the test begins only when touches can build. Otherwise it begins as soon as the scene is there.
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

    // The game's record as it is in the file, once that has been written.
    RiruRazadavSaveState SavedRecord()
    {
        Advance(0.1);
        return Record<RiruRazadavSaveState>("rirurazadav.json");
    }

    // A point on a side of the block that the camera sees. Only the upper half of land is above the sea.
    static Vector3 FrontOf(Vector3Int cell) { return Vector3(cell) + Vector3(0, cell.y > 0 ? 0 : 0.2f, -0.5f); }
    // Holds the block for more than a second, which erases it.
    void LongPress(Vector3Int cell) { Hold(FrontOf(cell), 1.2); }

    // Taps without looking first, and without a person's delay.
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
