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

    // Members of a record.
    static std::string TownOf(const std::vector<Vector3Int>& cells)
    {
        std::vector<BuilderModeBuildingData> buildings;
        for (const Vector3Int& cell : cells)
        {
            buildings.push_back({cell, BuilderModeBuildingType::House});
        }
        return fmt::format(R"("SerializedBuilderModeData": "{}")", SerializeBuildings(buildings));
    }
    static std::string Carrying(int logs)
    {
        return fmt::format(R"("CollectedLogsTreeTypeIndexes": [{}])", fmt::join(std::vector<int>(logs), ","));
    }
    static constexpr const char* NoForcedTokens =
        R"("HasUsedFirstForcedBoostToken": true, "HasUsedSecondForcedBoostToken": true, "HasUsedThirdForcedBoostToken": true)";

private:
    static Application::ShellOptions WithRecord(const std::string& record, Application::ShellOptions options)
    {
        options.RealGame = "RaraDuvavad";
        options.Files["raraduvavad.json"] = "{" + record + "}";
        return options;
    }
};
}
