/*
 * Plays levels by touch, as a person would. `WorkOnTasks` repeats one round: `NextCell` derives a
 * cell from the current task and the town, `Build` finds a visible point with `FindAim` and taps
 * it, and a pause follows. `Level` and `Town` search the scenes at each call, so a builder can go
 * on when the next level replaces the last. `_lastBuilt` links the two halves of a round: `Build`
 * sets it, and `NextCell` reads from it how long nothing has been built.
 */
#include "Games/RiruRazadav/Testing/Builder.h"

#include "Engine/Drawing/Camera.h"
#include "Engine/Physics/Physics.h"
#include "Engine/Scene/Scene.h"
#include "Engine/Testing/FindNode.h"
#include "Engine/Testing/RequireInScenes.h"
#include "Games/RiruRazadav/Scripts/Island/Block.h"
#include "Games/RiruRazadav/Scripts/Island/Island.h"
#include "Games/RiruRazadav/Scripts/Scene/RiruRazadavEngine.h"
#include "Games/RiruRazadav/Scripts/Village/Farm.h"

#include <fmt/format.h>
#include <fmt/ranges.h>

#include <algorithm>

namespace Corvalenta::RiruRazadav
{
namespace
{
using TaskType = RiruRazadavLevelData::TaskType;

constexpr double SecondsPerBlock = 1.2; // a person's pace
constexpr int BlockTypes = 8;
// How long the player waits for new fields, in seconds. By then villagers have walked to all land that they can reach.
constexpr double PatienceForFields = 20;

// The free cell of the sea that is nearest to the middle.
Vector3Int NextLand(const Island& island)
{
    // At least one of these 81 cells must be free. The order of the loops decides between equally
    // near cells, because `min` returns the first: after (0, 0, 0) comes (0, 0, 1), then (-1, 0,
    // 0), (1, 0, 0) and (0, 0, -1).
    std::vector<Vector3Int> free;
    for (int z = 4; z >= -4; --z)
    {
        for (int x = -4; x <= 4; ++x)
        {
            if (!island.GetBlock({x, 0, z}))
            {
                free.emplace_back(x, 0, z);
            }
        }
    }
    return std::ranges::min(free, {}, [](Vector3Int cell) { return cell.x * cell.x + cell.z * cell.z; });
}

// The cell for the next storey. Houses rise from the front right to the back left, like seats in a theatre, so that the
// land in front stays free for fields.
std::optional<Vector3Int> NextStorey(const Island& island, int maxHeight)
{
    std::vector<Vector3Int> free;
    for (const Ref<Block>& block : island.Blocks())
    {
        // Storeys count from the land at 0. With a limit of 2, a block at 1 may still carry one,
        // and a block at 2 may not.
        if (block->Coordinates().y < maxHeight && !island.GetBlock(block->CellAbove()))
        {
            free.push_back(block->CellAbove());
        }
    }
    if (free.empty())
    {
        return std::nullopt;
    }
    // A step to the right or to the front weighs as much as two storeys. So (0, 2, 1) with 2 - 2 =
    // 0 comes before (0, 1, 0) with 1, and the back grows tall first.
    return std::ranges::min(free, {}, [](Vector3Int cell) { return cell.y + 2 * (cell.x - cell.z); });
}
}

RiruRazadavEngine& Builder::Level()
{
    return RequireInScenes<RiruRazadavEngine>();
}

Island& Builder::Town()
{
    return RequireInScenes<Island>();
}

Vector3 Builder::FloorOf(Vector3Int cell)
{
    return Vector3(cell) - Axis::Up * (cell.y > 0 ? 0.5f : 0);
}

std::string Builder::RecordOf(int level, int task, int coins, const std::vector<Vector3Int>& cells)
{
    std::vector<std::string> blocks;
    for (const Vector3Int& cell : cells)
    {
        // The size before the insertion is the index of this block: the first gets type 0, and the
        // ninth gets 0 again.
        blocks.push_back(fmt::format(R"({{"X": {}, "Y": {}, "Z": {}, "TypeIndex": {}}})", cell.x, cell.y, cell.z,
                                     blocks.size() % BlockTypes));
    }
    return fmt::format(R"({{"Level": {}, "CurrentTask": {}, "Coins": {}, "Blocks": [{}]}})", level, task, coins,
                       fmt::join(blocks, ", "));
}

void Builder::AwaitLevel(int levelIndex)
{
    _player.Await(
        [levelIndex]
        {
            const auto* const level = FindInScenes<RiruRazadavEngine>(Search::Active);
            return level && level->LevelIndex() == levelIndex && !level->IsBusy();
        },
        fmt::format("level {} is played", levelIndex + 1), 30);
}

void Builder::AwaitTurn()
{
    _player.Await([] { return !Level().IsBusy(); }, "the island takes touches", 20);
}

void Builder::FollowMarker()
{
    const Node& marker = *FindNode("_ftueIndicator");
    _player.Await([&] { return marker.IsActive() && !Level().IsBusy(); }, "a marker shows where to build");
    _player.Advance(0.6);
    const int before = Town().BlockCount();
    _player.TapWorld(marker);
    _player.Await([&] { return Town().BlockCount() > before; }, "a block stands at the marker", 0.5);
}

std::optional<Vector3> Builder::FindAim(Vector3Int cell)
{
    constexpr Vector3 offsets[] = {{0, 0, 0}, {0.3f, 0, 0.3f}, {-0.3f, 0, 0.3f}, {0.3f, 0, -0.3f}, {-0.3f, 0, -0.3f}};
    for (const Vector3& offset : offsets)
    {
        const Spot::Sight sight = Spot{FloorOf(cell) + offset}.Look();
        const auto hit = Physics::Current().Raycast(Level().MainCamera->ScreenToRay(sight.Pixel));
        const Block* const seen = hit ? hit->GetNode().GetAbove<Block>(Search::Active) : nullptr;
        // One comparison serves sea and storeys. For land at height 0 there is no block at -1, so
        // both sides are null if the ray meets no block. For a storey, the ray must meet exactly
        // the block that will carry it.
        if (sight.Obstacle.empty() && seen == Town().GetBlock(cell - Vector3Int(0, 1, 0)))
        {
            return FloorOf(cell) + offset;
        }
    }
    return std::nullopt;
}

void Builder::Build(Vector3Int cell)
{
    _player.Await([] { return Level().CanPayForBlock(); }, "the coins pay for a block", 60);
    // Try several times: a new field may complete the task while he aims, and then his tap is ignored.
    for (int attempt = 0; attempt < 12 && !Town().GetBlock(cell) && !Level().IsLevelComplete(); ++attempt)
    {
        AwaitTurn();
        if (const auto aim = FindAim(cell))
        {
            _player.TapWorld(*aim);
        }
        else
        {
            // A turn uses up an attempt too. Eight of them go once round the island, which leaves
            // four of the twelve.
            _player.Twist(45, 0.4);
        }
    }
    _player.Await([cell] { return Town().GetBlock(cell) || Level().IsLevelComplete(); },
                  fmt::format("a block stands at ({}, {}, {})", cell.x, cell.y, cell.z), 0);
    _lastBuilt = Now();
}

double Builder::Now() const
{
    return _player.GetEngine().GetClock().Now();
}

std::optional<Vector3Int> Builder::NextCell() const
{
    const RiruRazadavLevelData::Task task = Level().GetCurrentLevel().Tasks.at(Level().CurentTask());
    const auto storey = NextStorey(Town(), Level().GetGameSettings().MaxBuildingHeight);
    const int openLand = Town().OpenLandAmount();
    switch (task.Type)
    {
    case TaskType::Land:
        return NextLand(Town());
    case TaskType::BuildingHeight:
        return Town().BuildingAmount() > 0 ? Town().HighestCell() + Vector3Int(0, 1, 0) : storey;
    case TaskType::FarmCount:
        // One more than the task asks for, first of open land and then of houses: for three farms,
        // four of each.
        if (openLand <= task.Amount)
        {
            return NextLand(Town());
        }
        if (Town().BuildingAmount() <= task.Amount)
        {
            return storey;
        }
        // Villagers can't reach land behind houses. If no more fields come, make new land, and bring more villagers.
        if (Now() - _lastBuilt > PatienceForFields)
        {
            // Keeps houses and open land in balance. `Build` resets `_lastBuilt`, so another spell
            // of patience follows each of these blocks.
            return Town().BuildingAmount() < openLand ? storey : NextLand(Town());
        }
        return std::nullopt;
    default:
        return storey.value_or(NextLand(Town()));
    }
}

void Builder::WorkOnTasks(const Player::Condition& until)
{
    while (true)
    {
        std::optional<Vector3Int> cell;
        const auto isOver = [&] { return until() || Level().IsLevelComplete(); };
        // The condition also stores its result in `cell`. If the work is over, `cell` may be
        // empty, so the check below must come before it is used.
        _player.Await([&] { return isOver() || (!Level().IsBusy() && (cell = NextCell())); },
                      "there is something to build", 120);
        if (isOver())
        {
            return;
        }
        Build(*cell);
        _player.Advance(SecondsPerBlock - _player.Reaction);
    }
}
}
