/*
 * Picks a level for an index, creates it below the engine's own node and lays four borders around
 * its area. `ChooseLevel` serves both loading and the look ahead in `FindNewWaters`, so a forecast
 * matches what is loaded later. The player's start and the home island are searched for below the
 * current level, the spawners and resource areas below the engine's node.
 */
#include "Games/RiviRuzozu/Scripts/Level/LevelEngine.h"

#include "Engine/Core/Log.h"
#include "Engine/Fields/Fields.h"
#include "Games/RiviRuzozu/Scripts/Resource/ResourceEngine.h"
#include "Games/RiviRuzozu/Scripts/Sea.h"
#include "Utils/Values/AddSaturated.h"
#include "Utils/Values/LevelScaling.h"

#include <algorithm>

namespace Corvalenta::RiviRuzozu
{
namespace
{
constexpr std::uint32_t PoolSeed = 38783; // decides which level of the pool comes when
constexpr int LongestProspect = 30;       // how many levels ahead to look for new waters

// Reads the size from the template, without creating the level. A level without a start for the
// player counts as 0.
int SizeOfRaft(const LevelBehaviour& level)
{
    const auto* const start = level.GetNode().GetBelow<PlayerSpawnPoint>(Search::All);
    return start ? start->Preset().Size : 0;
}
}

COMPONENT(LevelEngine, Component, _levels, _levelPool, _borderPrefab, _rewardPerXLevels)

const Template<LevelBehaviour>* LevelEngine::ChooseLevel(std::uint32_t levelIndex) const
{
    if (levelIndex < _levels.size())
    {
        return &_levels[levelIndex];
    }
    if (!_levelPool.empty())
    {
        return &Utils::PickRandomDeterministically(_levelPool, static_cast<int>(levelIndex + PoolSeed));
    }
    LogWarning("There is no level {} and no pool to draw from. The list is played again.", levelIndex);
    // The check for an empty list also prevents a remainder by zero. With five levels, index 12
    // gives entry 2.
    return _levels.empty() ? nullptr : &_levels[levelIndex % _levels.size()];
}

std::optional<NewWaters> LevelEngine::FindNewWaters(int levelIndex) const
{
    // Each level is compared with the one before it, so the search cannot start below 1.
    const int first = std::max(levelIndex, 1);
    // From index 4 this looks at the levels 4 to 33. The saturated sum keeps the end from
    // overflowing for huge indexes.
    for (int i = first; i < Utils::AddSaturated(first, LongestProspect); ++i)
    {
        const Template<LevelBehaviour>* const last = ChooseLevel(static_cast<std::uint32_t>(i - 1));
        const Template<LevelBehaviour>* const next = ChooseLevel(static_cast<std::uint32_t>(i));
        if (last && next && (*next)->Waters != (*last)->Waters)
        {
            return NewWaters{(*next)->Waters, i, SizeOfRaft(**next) > SizeOfRaft(**last)};
        }
    }
    return std::nullopt;
}

void LevelEngine::LoadLevel(std::uint32_t levelIndex)
{
    if (const Template<LevelBehaviour>* const level = ChooseLevel(levelIndex))
    {
        // The borders are placed by the area of `_currentLevel`, so it must be set first.
        _currentLevel = level->Instantiate(GetNode());
        CreateLevelBorders();
    }
}

PlayerSpawnPoint* LevelEngine::GetPlayerSpawnPoint() const
{
    return _currentLevel ? _currentLevel->GetNode().GetBelow<PlayerSpawnPoint>(Search::Active) : nullptr;
}

IHomeIsland* LevelEngine::GetHomeIsland() const
{
    return _currentLevel ? _currentLevel->GetNode().GetBelow<IHomeIsland>(Search::Active) : nullptr;
}

std::vector<EnemySpawner*> LevelEngine::GatherEnemySpawners() const
{
    return GetNode().GetAllBelow<EnemySpawner>(Search::Active);
}

std::vector<ResourceSpawnerArea*> LevelEngine::GatherResourceSpawnAreas() const
{
    return GetNode().GetAllBelow<ResourceSpawnerArea>(Search::Active);
}

void LevelEngine::CreateLevelBorders()
{
    const Rect area = GetLevelArea();
    // "Top" has the lowest z, so it is the lower edge of the picture.
    const struct
    {
        const char* Name;
        Vector2 Share; // the middle of this side, as a share of the area
        float Length;
        float Yaw;
    } borders[] = {
        {"Border Top", {0.5f, 0}, area.Size.x, 0},
        {"Border Bottom", {0.5f, 1}, area.Size.x, 0},
        {"Border Left", {0, 0.5f}, area.Size.y, -90},
        {"Border Right", {1, 0.5f}, area.Size.y, 90},
    };
    // For an area of 20 by 30, the top border is scaled to 20 and the left one to 30. The scale
    // acts along the border's own x axis, which the turn by 90 degrees lays along z.
    for (const auto& [name, share, length, yaw] : borders)
    {
        Node& border = _borderPrefab.Instantiate(GetNode(), {FromSea(area.PointAt(share)), FromEuler(0, yaw, 0)});
        border.SetName(name);
        border.SetLocalScale({length, 1, 1});
    }
}
}
