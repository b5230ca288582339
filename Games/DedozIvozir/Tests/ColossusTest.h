#pragma once

#include "Application/Testing/ShellTest.h"
#include "Engine/Content/Assets.h"
#include "Engine/Drawing/WorldText.h"
#include "Engine/Testing/Player.h"
#include "Engine/UI/Text.h"
#include "Games/DedozIvozir/Scripts/Character/DedozIvozirCharacterVisuals.h"
#include "Games/DedozIvozir/Scripts/SaveState/DedozIvozirSaveState.h"
#include "Games/DedozIvozir/Testing/Runner.h"

#include <fmt/format.h>

#include <algorithm>
#include <string>
#include <string_view>
#include <utility>

namespace Corvalenta::DedozIvozir
{
// The game in the whole shell, on its menu. `rows` of a road's plan take the place of the first level, whose giant is
// green and whose boss has the size 4. Without `rows`, that level stays as it is.
class ColossusTest : public Application::ShellTest, public Runner
{
public:
    explicit ColossusTest(std::string_view rows, std::string record = "{}", Application::ShellOptions options = {})
        : ShellTest(WithGame(std::move(options), rows, std::move(record))), Runner(static_cast<Player&>(*this))
    {
        AwaitMenu();
    }

    // Where the finger comes down that steers the giant, in pixels.
    static constexpr Vector2 Grip{540, 800};

    // Holds a finger still, so that he runs down the middle.
    void RunStraightUntil(const Condition& condition) { HoldUntil(condition, Grip, 30); }
    void RunStraightUntilShown(const char* path)
    {
        RunStraightUntil([&] { return IsShown(path); });
    }
    // What the sign at the giant's back says: "Lv. 1" until he grows.
    std::string Size() const { return Giant().GetNode().GetBelow<WorldText>(Search::All)->Text(); }
    DedozIvozirSaveState SavedRecord() const { return Record<DedozIvozirSaveState>("dedozivozir.json"); }

    int CountReports(std::string_view text) const
    {
        return static_cast<int>(
            std::ranges::count_if(Reports(), [&](const std::string& report) { return report.contains(text); }));
    }

private:
    static Application::ShellOptions WithGame(Application::ShellOptions options, std::string_view rows,
                                              std::string record)
    {
        options.RealGame = "DedozIvozir";
        options.SavedState = R"("UnlockedGames": ["dedozivozir", "examplegame"])";
        options.Files = {{"dedozivozir.json", std::move(record)}};
        if (!rows.empty())
        {
            options.Assets = fmt::format(R"([
                {{ "key": "DedozIvozir/Levels/1", "DedozIvozirLevelConfig": {{ "MaxRageScore": 15, "BossSize": 4,
                   "StartingColor": "Green", "LevelPrefab": "DedozIvozir/Roads/1" }} }},
                {{ "key": "DedozIvozir/Roads/1", "template": {{ "base": "DedozIvozir/Level",
                   "children": [ {{ "base": "DedozIvozir/Section", "RoadPlan": {{ "rows": [{}] }} }} ] }} }} ])",
                                         rows);
        }
        return options;
    }
};
}
