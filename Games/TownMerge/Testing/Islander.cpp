#include "Games/TownMerge/Testing/Islander.h"

#include "Engine/Cameras/CameraDirector.h"
#include "Engine/Drawing/Camera.h"
#include "Engine/Json/Records.h"
#include "Engine/Scene/Scene.h"
#include "Engine/UI/Text.h"
#include "Engine/UI/UIGroup.h"
#include "Engine/UI/UISystem.h"
#include "Games/TownMerge/Scripts/Board/BoardPointer.h"
#include "Games/TownMerge/Scripts/Rules/Merger.h"
#include "Games/TownMerge/Scripts/Rules/Progress.h"
#include "Games/TownMerge/Scripts/UI/TownMergeGameUIRoot.h"

#include <algorithm>
#include <fmt/format.h>

namespace Corvalenta::TownMerge
{
namespace
{
// The rows and columns in which the water around the land takes houses.
constexpr int FrontRow = -2;
constexpr int BackRow = 8;
constexpr int FarthestColumn = 6; // to either side
// The player puts each house on the lowest tower. Those in the front row hide the land, so they count as this much
// higher than they are.
constexpr int ExtraStoreysInFrontRow = 3;
constexpr int HousesLeftOnLand = 2; // for the play-through, which moves them itself

constexpr double MergingSeconds = 0.8; // merges about five items

// The land as the scene lays it out, the farthest row first. For each tile it holds the player's level that unlocks it,
// as a hexadecimal digit.
constexpr int LeftColumnOfLand = -4;
constexpr int FrontRowOfLand = -1;
constexpr std::string_view Land[] = {"....e....", "..eeeee..", ".cdddddc.", "bc888aaac", "b786666ac",
                                     "b73444459", "b73111259", "..3111259", ".73111259"};

TownMergeEngine* StartedEngine()
{
    auto* const engine = FindInSceneRoots<TownMergeEngine>(Search::Active);
    return engine && engine->IsInitialized() ? engine : nullptr;
}

bool IsReached(const TownMergeBlock& block, Vector3 point)
{
    const Spot::Sight sight = Spot(point).Look();
    return sight.Obstacle.empty() && BoardPointer(Islander::Isle().GetBoard(), sight.Pixel).GetTouchedBlock() == &block;
}

bool CanReach(const TownMergeBlock& block)
{
    return IsReached(block, Islander::Handle(block));
}

// The highest house of a tower that a finger reaches, or null. What is dropped on it lands on the tower's top.
const TownMergeBlock* ReachableHouse(const TownMergeBlock* top)
{
    while (top && !(top->House && CanReach(*top)))
    {
        top = Islander::Isle().GetBoard().GetBlock(Below(top->Coordinates));
    }
    return top;
}

// Whether a house that is dropped at this place joins the tower there, or begins it.
bool CanBuildOn(Vector3Int column)
{
    const Board& board = Islander::Isle().GetBoard();
    if (const TownMergeBlock* const top = board.GetTopmostBlock(column))
    {
        return ReachableHouse(top) != nullptr;
    }
    const Spot::Sight sight = Spot(board.PositionOf(Below(column))).Look();
    const BoardPointer pointer{board, sight.Pixel};
    const BoardPointer::Placement placement = pointer.GetPlacement(/*getPositionAbove=*/true);
    return sight.Obstacle.empty() && !pointer.GetBlockUnderCursor() && placement.IsOnSpot &&
           placement.Coordinates == column;
}

// For each place on the water that takes a house, the lowest free cell above it.
std::vector<Vector3Int> FreeWaterCells()
{
    const Board& board = Islander::Isle().GetBoard();
    std::vector<Vector3Int> cells;
    for (int z = FrontRow; z <= BackRow; ++z)
    {
        for (int x = -FarthestColumn; x <= FarthestColumn; ++x)
        {
            if (!board.GetBlock({x, 0, z}) && CanBuildOn({x, 1, z}))
            {
                cells.push_back(board.GetFreeVerticalPosition({x, 1, z}));
            }
        }
    }
    return cells;
}
}

TownMergeEngine& Islander::Isle()
{
    if (!StartedEngine())
    {
        throw PlayerError("No scene of the merge town runs.");
    }
    return *StartedEngine();
}

bool Islander::IsRunning()
{
    return StartedEngine() != nullptr;
}

Islander::Filter Islander::Kind(std::string id, int level)
{
    return [id = std::move(id), level](const TownMergeBlock& block) { return block.ID == id && block.Level == level; };
}

Islander::Filter Islander::Crate()
{
    return [](const TownMergeBlock& block) { return block.IsCrate(); };
}

Islander::Filter Islander::House()
{
    return [](const TownMergeBlock& block) { return block.House && block.IsShown(); };
}

bool Islander::Reads(std::string_view text)
{
    const auto says = [text](const Text* label)
    {
        return label->Value().contains(text) && label->GetNode().WorldScale().x > 0 &&
               OpacityOfGroups(&label->GetNode()) > 0;
    };
    return std::ranges::any_of(Isle().GetUI().GetNode().GetAllBelow<Text>(Search::Active), says);
}

Vector3 Islander::Handle(const TownMergeBlock& block)
{
    // Neighbours may hide the middle of the cell. Then a house can be reached higher up, an item at an edge or a
    // corner, and what shows through a house of glass at the middle of its model.
    const Vector3 middle = Isle().GetBoard().PositionOf(block.Coordinates);
    for (const Vector3& offset : {Vector3(0, 0, 0), Vector3(0, 0.5f, 0), Vector3(0, 0.9f, 0), Vector3(0, -0.05f, 0.42f),
                                  Vector3(-0.42f, -0.05f, -0.42f), block.Middle() - block.GetNode().Position()})
    {
        if (IsReached(block, middle + offset))
        {
            return middle + offset;
        }
    }
    return middle;
}

void Islander::AwaitIntro()
{
    _player.Await([] { return StartedEngine() && Isle().GetTapToBuild(); }, "the intro runs");
}

void Islander::AwaitIsland(double limit)
{
    _player.Await(
        []
        {
            return StartedEngine() && !Isle().GetTapToBuild() && Spot(Vector3(0)).Look().Obstacle.empty() &&
                   Isle().Services().IsTouchEnabled.Get();
        },
        "the main scene can be touched", limit);
}

void Islander::AwaitText(std::string_view text, double limit)
{
    _player.Await([text] { return Reads(text); }, fmt::format("the screen says \"{}\"", text), limit);
}

void Islander::AwaitBoard()
{
    const auto isReady = []
    {
        const CameraDirector& director = *Camera::Main()->Get<CameraDirector>();
        return director.LiveCamera() && director.LiveCamera()->Priority() == 0 && !director.IsBlending() &&
               Isle().Services().IsTouchEnabled.Get() && !Isle().GetMerger().IsMerging();
    };
    _player.Await(isReady, "the board can be played", 30);
}

void Islander::Tap(const TownMergeBlock& block)
{
    _player.Tap(Handle(block));
}

void Islander::Hold(const TownMergeBlock& block, double seconds)
{
    _player.Hold(Handle(block), seconds);
}

void Islander::Drag(const TownMergeBlock& block, Vector3 to)
{
    _player.Drag(Handle(block), to, 0.5);
}

bool Islander::RaiseLand()
{
    const TownMergeBlock* const tile =
        Find([](const TownMergeBlock& block) { return Isle().GetProgress().CanRaise(block) && CanReach(block); });
    if (tile)
    {
        Tap(*tile);
    }
    return tile != nullptr;
}

bool Islander::Merge()
{
    const auto canLevelUp = [](const TownMergeBlock& item)
    {
        int units = 0;
        for (const Ref<TownMergeBlock>& other : Isle().GetBoard().Blocks())
        {
            units += item.CanTakeBlock(*other) && !other->IsAdBubble ? other->StackCount + 1 : 0;
        }
        return units >= item.AmountToLevelUp();
    };
    const auto isReady = [&](const TownMergeBlock& block)
    { return block.IsItem() && block.IsShown() && canLevelUp(block) && CanReach(block); };
    const TownMergeBlock* item = Find(isReady);
    // On full land, any merge makes room.
    if (!item && !Isle().GetBoard().GetNearestFreeGroundBlock({}))
    {
        item = Find(
            [](const TownMergeBlock& block)
            {
                const auto fits = [&block](const TownMergeBlock& other)
                { return block.CanTakeBlock(other) && other.IsShown() && !other.IsAdBubble; };
                return block.IsItem() && block.IsShown() && Find(fits) && CanReach(block);
            });
    }
    if (item)
    {
        Hold(*item, MergingSeconds);
    }
    return item != nullptr;
}

bool Islander::MoveHouseToWater()
{
    const Board& board = Isle().GetBoard();
    const auto isOnLand = [&](const TownMergeBlock& block) { return House()(block) && board.IsOnRaisedLand(block); };
    const TownMergeBlock* const house =
        Find([&](const TownMergeBlock& block) { return isOnLand(block) && CanReach(block); });
    // While the worker merges, the board ignores a new touch, and the drag would move the camera instead.
    if (!house || Count(isOnLand) <= HousesLeftOnLand || _player.IsShown(WorkerTime))
    {
        return false;
    }
    const std::vector<Vector3Int> cells = FreeWaterCells();
    if (cells.empty())
    {
        return false;
    }
    const Vector3Int cell = std::ranges::min(cells, {}, [](Vector3Int free)
                                             { return free.y + (free.z == FrontRow ? ExtraStoreysInFrontRow : 0); });
    const TownMergeBlock* const top = ReachableHouse(board.GetBlock(Below(cell)));
    Drag(*house, top ? Handle(*top) : board.PositionOf(Below(cell)));
    return true;
}

void Islander::PlayOn()
{
    AwaitBoard();
    if (!RaiseLand() && !Merge() && !MoveHouseToWater())
    {
        if (const TownMergeBlock* const crate = Find(Crate()))
        {
            Hold(*crate, EmptyingSeconds);
        }
        else
        {
            _player.Tap(Isle().GetCoinCount() >= Isle().Services().PremiumGiftCost.Get() ? PremiumButton : AddButton);
        }
    }
    _player.Advance(0.3);
}

void Islander::PlayUntil(const Player::Condition& condition, std::string_view what, int mostMoves)
{
    for (int move = 0; move < mostMoves && !condition(); ++move)
    {
        PlayOn();
    }
    _player.Await(condition, what, 0);
}

TownMergeSaveData SettledIsland(int level)
{
    TownMergeSaveData board;
    board.Playerlevel = level;
    board.TutorialStep = TownMergeEngine::TutorialEnd;
    int z = FrontRowOfLand + static_cast<int>(std::size(Land)) - 1;
    for (const std::string_view row : Land)
    {
        for (int column = 0; column < std::ssize(row); ++column)
        {
            if (row[column] != '.' && std::stoi(std::string(1, row[column]), nullptr, 16) <= level)
            {
                board.Blocks.push_back({.Coordinates = {LeftColumnOfLand + column, 0, z}, .ID = "Ground"});
            }
        }
        --z;
    }
    return board;
}

PlayersFiles FilesWith(const TownMergeSaveData& board, int premiumPurchaseCount)
{
    TownMergeSaveState record;
    record.PrototypeSaveString = ToJson(board, PlainJson).ToText();
    record.PremiumPurchaseCount = premiumPurchaseCount;
    return {{"townmerge.json", ToJson(record).ToText()}};
}
}
