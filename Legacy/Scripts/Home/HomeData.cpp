/*
 * Moves the player's plot between `HomeData` and JSON files. Layouts go through
 * `SaveSystem::Layouts()`, states through the load and save of `SaveSystem`, and a loaded state
 * must also pass `IsAPlot` before the caller gets it.
 */
#include "Legacy/Scripts/Home/HomeData.h"

#include "Engine/Core/Log.h"
#include "Engine/Engine.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Files/Files.h"
#include "Engine/Json/Records.h"
#include "Legacy/Scripts/Saves/LevelData.h"
#include "Legacy/Scripts/Saves/SaveSystem.h"

#include <algorithm>

namespace Corvalenta::Legacy::Home
{
FIELDS(HomeData::CellData, coordinates, cellID, itemID, resourceCount, rotationIndex)
FIELDS(HomeData::ItemInventory, itemID, count)
FIELDS(HomeData, gridData, itemInventory, unlockedIDs, lastPlayTimeString)

namespace
{
constexpr int FarthestCell = 10'000; // coordinates beyond it come from a damaged file

// An empty grid is rejected first, since `all_of` alone would accept it. Coordinates of 10000 and
// -10000 pass; 10001 on one axis of one cell rejects the whole plot.
bool IsAPlot(const HomeData& data)
{
    const auto isNear = [](const HomeData::CellData& cell)
    { return glm::clamp(cell.coordinates, -FarthestCell, FarthestCell) == cell.coordinates; };
    return !data.gridData.empty() && std::ranges::all_of(data.gridData, isNear);
}
}

double HomeData::SecondsAway(DateTime now) const
{
    const auto left = DateTime::Parse(lastPlayTimeString);
    // The lower limit covers a clock that was set back: leaving at 12:00 and returning at 11:00
    // gives 0, not -3600.
    return left && !left->IsNever() ? std::max((now - left->ToUtc()).TotalSeconds(), 0.0) : 0;
}

std::optional<HomeData> LoadHomeLayout(std::string_view levelName)
{
    const auto json = SaveSystem::ReadShipped(SaveSystem::Layouts(), levelName);
    return json ? std::optional(FromJson<HomeData>(*json, SaveSystem::FileName(levelName))) : std::nullopt;
}

std::optional<HomeData> LoadHomeState(std::string_view levelName)
{
    auto data = SaveSystem::TryLoad<HomeData>(levelName);
    if (data && !IsAPlot(*data))
    {
        const std::string file = SaveSystem::FileName(levelName);
        // `SetAside` runs as an argument of this message, so removing the message would also leave
        // the bad file in place.
        LogError("{} is kept as {} and begun anew: it holds no plot", file,
                 Engine::Current().GetFiles().SetAside(file));
        data.reset();
    }
    return data;
}

void SaveHomeLayout(const HomeData& data, std::string_view levelName)
{
    SaveSystem::Layouts().Write(SaveSystem::FileName(levelName), ToJson(data, PlainJson).ToText());
}

void SaveHomeState(const HomeData& data, std::string_view levelName)
{
    SaveSystem::Save(levelName, data);
}
}
