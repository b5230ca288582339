/*
 * Plays the town like a player with a fixed plan, who buys and upgrades building after building
 * until the town hall can rise by a level. ReachNextLevel walks through the letters of the plan,
 * and Buy and Upgrade first call SaveUp, which fills workplaces, clears land and empties bubbles
 * until the price is there. What the town needs is read directly through Mayor, but it is changed
 * by taps, holds and drags. Running out of plots or patience ends in a PlayerError.
 */
#include "Games/ZiviVevuzer/Tests/TownPlanner.h"

#include "Engine/Time/Clock.h"
#include "Engine/UI/UIElement.h"
#include "Engine/UI/UISystem.h"
#include "Games/ZiviVevuzer/Scripts/Buildings/BlockProduction.h"
#include "Games/ZiviVevuzer/Scripts/Town/TownGround.h"
#include "Games/ZiviVevuzer/Scripts/Town/TownTouch.h"
#include "Games/ZiviVevuzer/Scripts/Town/ZiviVevuzerGroundSpace.h"
#include "Games/ZiviVevuzer/Scripts/Villagers/IdleBuildlerHarvestable.h"
#include "Games/ZiviVevuzer/Scripts/Villagers/VillagerPool.h"

#include <algorithm>
#include <cctype>
#include <fmt/format.h>
#include <map>

namespace Corvalenta::ZiviVevuzer
{
namespace
{
// For each level of the town hall: a small letter buys a building, its capital upgrades the kind.
constexpr std::string_view Plan[] = {"gcc", "wgccqwWccqssg", "ccssmQccssmWqsso", "ppccppgGmMppkppkQ", "gGccssppkKKM"};
// Needs an entry for each letter of the plan, since at() throws for an unknown one. "gcc" stands
// for a grove and two huts.
const std::map<char, std::string> Kinds{{'c', "Clay Hut"},   {'s', "Stone House"}, {'p', "Painted House"},
                                        {'w', "Woodcutter"}, {'g', "Date Grove"},  {'q', "Quarry"},
                                        {'m', "Sawmill"},    {'k', "Market"},      {'o', "Well"}};

// With the look and the tap, emptying a bubble takes him at least 2.4 seconds.
constexpr double SecondsToThink = 1.8;
constexpr double LongestPatience = 600; // seconds
constexpr int HighestTower = 3;         // storeys

bool CanBeTouched(const Spot& spot)
{
    return spot.Look().Obstacle.empty();
}

bool IsBehindAHouse(Vector3Int cell)
{
    // Asks the game's own touch code what it would find at this pixel, so the view must already be
    // turned to the cell. A house in the same column does no harm: for the cell (1, 1, 0) it is
    // the one at (1, 0, 0) that is built upon.
    const ZiviVevuzerBlock* const seen =
        Mayor::Town().Get<TownTouch>()->GetBlockAt(Spot(Mayor::FloorOf(cell)).Look().Pixel);
    return seen && seen->House && (seen->Coordinates.x != cell.x || seen->Coordinates.z != cell.z);
}

// The best first: houses go to the back, where they hide nothing, and all else on every second plot near the middle.
std::vector<Vector3Int> PlotsFor(const ZiviVevuzerBlock& kind)
{
    const TownBlocks& blocks = Mayor::Town().Blocks();
    std::vector<Vector3Int> plots;
    for (const Ref<ZiviVevuzerGroundSpace>& space : Mayor::Town().Ground().Spaces())
    {
        const ZiviVevuzerBlock* const below = blocks.GetBlock(space->Coordinates);
        const Vector3Int top = blocks.GetFreeCellAbove(space->Coordinates);
        // Locked plots drop out, and a taken one stays if a house is to go on a house. A free cell
        // at height 2 still counts and gives the third storey; at height 3 the tower is full.
        if (!space->Locked() && (!below || (below->House && kind.House && top.y < HighestTower)))
        {
            plots.push_back(top);
        }
    }
    std::ranges::stable_sort(plots, {},
                             [&](Vector3Int cell)
                             {
                                 // The smallest value comes first. Of the cells for a grove, (3,
                                 // 0, 1) gets 9 + 1 = 10 and goes before (1, 0, 0) with 1 + 12 =
                                 // 13. A negative odd sum leaves -1, which is not 0 either. For
                                 // houses, the storeys 0, 1 and 2 add 0, 1 and 3 in whole numbers.
                                 const int crowding = (cell.x + cell.z) % 2 == 0 ? 0 : 12;
                                 return kind.House ? cell.x - cell.z + cell.y * 3 / 2
                                                   : cell.x * cell.x + cell.z * cell.z + crowding;
                             });
    return plots;
}

bool LacksWorkers(const ZiviVevuzerBlock* block)
{
    // A block that is ready must have a production here, which holds for the workplaces that
    // FillWorkplaces passes.
    return block->Ready() && block->Production()->AssignedVillagers() < block->Production()->VillagersNeeded();
}

// The fuller the sooner, and much sooner what is lacking for the price.
float Urgency(const BlockProduction& works, const ResourceList& price)
{
    const auto isLacking = [&](const ResourceAmount& cost)
    { return cost.ResourceType->Icon() == works.GetProductionResourceIcon() && !Mayor::Town().CanAfford(cost); };
    const float fullness = static_cast<float>(works.StoredResources()) / static_cast<float>(works.ResourceStorageCap());
    // Works that are half full of something lacking get 1.5 and so come before full ones of
    // something else, with 1.
    return std::ranges::any_of(price, isLacking) ? 3 * fullness : fullness;
}

const ResourceList& UpgradePrice(const std::string& kind)
{
    // The entry at the present level is the price of the next one, so at() throws for a kind at
    // its last level.
    return Mayor::Kind(kind).UpgradeCostsPerLevel().at(Mayor::Level(kind)).RequiredResources;
}
}

void TownPlanner::ReachNextLevel()
{
    // The plan has five entries, so the town hall must be at a level from 0 to 4 here.
    for (const char step : Plan[Mayor::Level("Town Hall")])
    {
        const std::string& kind = Kinds.at(static_cast<char>(std::tolower(step)));
        std::isupper(step) ? Upgrade(kind) : Buy(kind);
    }
    const ZiviVevuzerBlock& hall = Mayor::First("Town Hall");
    SaveUp(UpgradePrice("Town Hall"), "the town hall");
    _mayor.TapBlock(hall);
    _mayor.Upgrade();
    // Whether the button could be tapped does not matter: if not, the wait below lets the upgrade
    // run its time.
    TryTap(hall, "_skipTimerButton");
    _player.Await([&] { return hall.Ready(); }, "the town hall is finished", 100);
    _player.Advance(3);
}

void TownPlanner::Buy(const std::string& kind)
{
    // A bubble may cover the plot while he picks the card.
    for (const int count = Mayor::Count(kind); Mayor::Count(kind) == count;)
    {
        SaveUp(Mayor::Town().GetBuildingCost(Mayor::Kind(kind)), "a " + kind);
        _player.Tap(Mayor::BuildButton);
        _player.Advance(SecondsToThink);
        // The search runs with the menu already open, as the screen will be when the finger comes
        // down. It gives a point in the town, and the pixel is worked out after the card is
        // tapped.
        const Vector3 plot = LookForPlot(Mayor::Kind(kind));
        _mayor.TapCard(kind);
        _player.Hold(Spot(plot).Look().Pixel, 0.4);
        _player.Tap(Mayor::CloseMenuButton);
    }
    if (const ZiviVevuzerBlock& built = *Mayor::Town().Blocks().CopiesOf(Mayor::Kind(kind)).back(); built.Production())
    {
        TryTap(built, "_skipTimerButton");
    }
}

Vector3 TownPlanner::LookForPlot(const ZiviVevuzerBlock& kind)
{
    for (const Vector3Int& cell : PlotsFor(kind))
    {
        // The view has to turn first, as both tests below depend on where the cell appears on the
        // screen.
        _mayor.LookAt(Mayor::FloorOf(cell));
        if (CanBeTouched(Mayor::FloorOf(cell)) && !IsBehindAHouse(cell))
        {
            return Mayor::FloorOf(cell);
        }
    }
    throw PlayerError{fmt::format("found no plot for a {}", kind.BlockName())};
}

void TownPlanner::Upgrade(const std::string& kind)
{
    SaveUp(UpgradePrice(kind), "a better " + kind);
    _player.Tap(Mayor::BuildButton);
    _mayor.TapCard(kind, "_upgradeButton");
    // Must be found before the upgrade starts: afterwards this copy is no longer ready, and the
    // search would give another one or none.
    const ZiviVevuzerBlock& shown = *Mayor::Town().FindReadyCopy(Mayor::Kind(kind));
    _mayor.Upgrade();
    _player.Tap(Mayor::CloseMenuButton);
    TryTap(shown, "_skipTimerButton");
    _player.Await([&] { return shown.Ready(); }, "the upgrade has ended", 100);
}

void TownPlanner::SaveUp(const ResourceList& price, const std::string& what)
{
    // Mills and markets go on taking their share while he is on his way to pay. 8 is the wood for two batches of
    // planks, and the dates for one of gold.
    const int spare = 8 * Mayor::Count("Sawmill");
    // The reserve is added to each cost: with two sawmills, a price of 45 wood is saved up to 61.
    const auto canAfford = [spare](const ResourceAmount& cost)
    { return Mayor::Town().CanAfford({cost.ResourceType, cost.Amount + spare}); };
    const double start = Now();
    // The workplaces are filled once even if the price is already there.
    for (FillWorkplaces(); !std::ranges::all_of(price, canAfford); _player.Advance(SecondsToThink))
    {
        if (Now() - start > LongestPatience)
        {
            throw PlayerError{fmt::format("saved in vain for {}", what)};
        }
        // The first of these that succeeds ends the turn, so a bubble is emptied when there is
        // neither a workplace to fill nor land to clear.
        FillWorkplaces() || ClearLand() || EmptyABubble(price);
    }
}

bool TownPlanner::FillWorkplaces()
{
    const std::vector<ZiviVevuzerBlock*> workplaces = Mayor::Town().GetGeneratorBuildingsWithVillagers();
    const VillagerPool& villagers = Mayor::Town().Villagers();
    if (villagers.IdleCount() == 0 || std::ranges::none_of(workplaces, LacksWorkers))
    {
        return false;
    }
    _player.Tap(Mayor::WorkersButton);
    _player.Advance(SecondsToThink);
    const Node& lines = UISystem::Find("ZiviVevuzerUI/_assignmentUIParent")->GetNode();
    const UIElement& list = *UISystem::Find("ZiviVevuzerUI/_workplaces");
    for (int index = 0; index < std::ssize(workplaces); ++index)
    {
        // Asked again after each tap, because a tap changes both the idle villagers and the
        // workers of this place. The line with the same index must belong to the same workplace.
        while (villagers.IdleCount() > 0 && LacksWorkers(workplaces[index]))
        {
            const Spot plus{*lines.Child(index).FindBelow("_addVillagerButton")};
            const Vector2 grip = list.ScreenCenter();
            for (int pulls = 0; pulls < 12 && !CanBeTouched(plus); ++pulls)
            {
                // Pulls the button towards the middle of the list, by 0.45 of its height: 180
                // pixels in a list of 400. A button below the middle has the smaller y and is
                // pulled up.
                const float reach = list.ScreenRect().Size.y * (plus.Look().Pixel.y < grip.y ? 0.45f : -0.45f);
                _player.Drag(grip, grip + Vector2(0, reach), 0.4);
                _player.Advance(0.3);
            }
            _player.Tap(plus);
        }
    }
    _player.Tap(Mayor::CloseWorkersButton);
    _player.Advance(0.3);
    return true;
}

bool TownPlanner::ClearLand()
{
    const VillagerPool& villagers = Mayor::Town().Villagers();
    const auto isInTheWay = [&](const ZiviVevuzerBlock& block)
    {
        const auto* const harvestable = block.Get<IdleBuildlerHarvestable>();
        return harvestable && block.IsActive() && villagers.CanHarvest(*harvestable) &&
               std::find(_triedToClear.begin(), _triedToClear.end(), &block) == _triedToClear.end();
    };
    const std::vector<ZiviVevuzerBlock*> inTheWay = Mayor::Town().Blocks().Where(isInTheWay);
    if (inTheWay.empty() || villagers.IdleCount() == 0)
    {
        return false;
    }
    // Noted before the tap, so that a block which cannot be reached is not tried again and the
    // next call moves on to another.
    _triedToClear.emplace_back(inTheWay.front());
    return _mayor.TryTapBlock(*inTheWay.front());
}

bool TownPlanner::EmptyABubble(const ResourceList& price)
{
    std::vector<ZiviVevuzerBlock*> stores = Mayor::Town().Blocks().Where(
        [](const ZiviVevuzerBlock& block) { return block.Production() && block.Production()->StoredResources() > 0; });
    std::ranges::stable_sort(stores, std::greater{},
                             [&](const ZiviVevuzerBlock* block) { return Urgency(*block->Production(), price); });
    // Stops at the first bubble that could be tapped and passes over those that are covered, so
    // one call empties one bubble at most.
    return std::ranges::any_of(stores, [this](const auto* block) { return TryTap(*block, "_resourceIndicator"); });
}

bool TownPlanner::TryTap(const ZiviVevuzerBlock& block, const char* panelPart)
{
    const Node& part = Mayor::PanelPart(block, panelPart);
    if (part.IsActive())
    {
        _mayor.LookAt(block.GetNode().Position());
        _player.Advance(0.3);
    }
    // Looked at after the view has moved, and kept for the return value, because the part may
    // vanish with the tap.
    const Spot::Sight sight = Spot(part).Look();
    if (sight.Obstacle.empty())
    {
        _player.Tap(sight.Pixel);
    }
    return sight.Obstacle.empty();
}

double TownPlanner::Now() const
{
    // The clock of the engine, so patience is measured in the time of the game.
    return _player.GetEngine().GetClock().Now();
}
}
