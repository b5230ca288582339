#pragma once

#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Application/Testing/ShellTest.h"
#include "Engine/Math/Vector.h"
#include "Engine/Scene/Node.h"
#include "Engine/Scene/Scene.h"
#include "Games/RaraDuvavad/Scripts/BuilderMode/BuilderModeBuildingData.h"
#include "Games/RaraDuvavad/Scripts/BuilderMode/BuilderModeTown.h"
#include "Games/RaraDuvavad/Scripts/SaveState/RaraDuvavadSaveState.h"
#include "Games/RaraDuvavad/Testing/CampPlay.h"

#include <fmt/format.h>
#include <fmt/ranges.h>
#include <string>
#include <utility>
#include <vector>

namespace Corvalenta::RaraDuvavad
{
// The game in the whole shell. `record` holds members of its file, without the braces.
class CampTest : public Application::ShellTest
{
public:
    explicit CampTest(const std::string& record = "", Application::ShellOptions options = {})
        : ShellTest(WithRecord(record, std::move(options)))
    {
        BeginToPlay(*this);
    }

    const RaraDuvavadSaveState& Now() const
    {
        return GetRaraDuvavadSaveState(Get<Application::ISaveStateController>());
    }

    void AwaitTown()
    {
        Await([this] { return IsShown("BuilderModeUI/Content"); }, "the town is shown", 20);
        Advance(1.5);
    }
    static BuilderModeTown& Town() { return *FindInScenes<BuilderModeTown>(Search::Active); }

    // ---- Members of a record ----

    // At the beginning of a level; `number` counts from 1. The player has had his first lessons on boost tokens.
    static std::string AtLevel(int number)
    {
        return fmt::format(R"("CompletedLevelCount": {}, "HasUsedFirstForcedBoostToken": true, )"
                           R"("HasUsedSecondForcedBoostToken": true, "HasUsedThirdForcedBoostToken": true)",
                           number - 1);
    }
    // The logs are birches, which sell for a coin each.
    static std::string Carrying(int logs)
    {
        return fmt::format(R"("CollectedLogsTreeTypeIndexes": [{}])", fmt::join(std::vector<int>(logs), ","));
    }
    static std::string TownOf(const std::vector<Vector3Int>& houses)
    {
        std::vector<BuilderModeBuildingData> buildings;
        for (const Vector3Int& cell : houses)
        {
            buildings.push_back({cell, BuilderModeBuildingType::House});
        }
        return fmt::format(R"("SerializedBuilderModeData": "{}")", SerializeBuildings(buildings));
    }
    // In the town, with this much wood to build with.
    static std::string Building(int wood, const std::vector<Vector3Int>& houses)
    {
        return fmt::format(R"("CurrentLevelPhase": 1, "BuilderWoodAmount": {}, {})", wood, TownOf(houses));
    }
    // In the town, when building is over and houses can be dragged.
    static std::string Editing(const std::vector<Vector3Int>& houses)
    {
        return R"("CurrentLevelPhase": 2, )" + TownOf(houses);
    }

private:
    static Application::ShellOptions WithRecord(const std::string& record, Application::ShellOptions options)
    {
        options.RealGame = "RaraDuvavad";
        options.Files["raraduvavad.json"] = "{" + record + "}";
        return options;
    }
};
}
