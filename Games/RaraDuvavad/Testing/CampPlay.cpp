#include "Games/RaraDuvavad/Testing/CampPlay.h"

#include "Engine/Physics/Collider.h"
#include "Engine/Reactive/Streams.h"
#include "Engine/Scene/Node.h"
#include "Engine/Scene/Scene.h"
#include "Engine/Testing/Player.h"
#include "Engine/Testing/RequireInScenes.h"
#include "Engine/Testing/Spot.h"
#include "Games/RaraDuvavad/Scripts/BuilderMode/BuilderModeTown.h"
#include "Games/RaraDuvavad/Scripts/BuilderMode/TownPlacement.h"
#include "Games/RaraDuvavad/Scripts/BuilderMode/TownTutorial.h"
#include "Games/RaraDuvavad/Scripts/PlayerCharacter/PlayerCharacterBehaviour.h"
#include "Games/RaraDuvavad/Scripts/Tree/TreeBehaviour.h"
#include "Games/RaraDuvavad/Scripts/Tree/TreeEngine.h"
#include "Games/RaraDuvavad/Scripts/TriggerZones/TriggerZonesEngine.h"
#include "Games/RaraDuvavad/Scripts/WoodLogs/WoodLogCollectionStack.h"
#include "Games/RaraDuvavad/Scripts/WoodLogs/WoodLogsEngine.h"
#include "Shared/Scripts/Town/TownHouse.h"
#include "Shared/Testing/MetaPlay.h"

#include <algorithm>
#include <limits>
#include <vector>

namespace Corvalenta::RaraDuvavad
{
namespace
{
constexpr int MostErrands = 3000;
// The magnet is offered when more than 30 logs lie on the ground and no power-up runs. Until then the player leaves
// some more than that there.
constexpr int LogsLeftForTheMagnet = 55;
// The player picks up logs that are up to this much farther away than the next tree before chopping on.
constexpr float TreeDetour = 4;
// Between the trees and the pads. From here, nothing stands in the way to any pad.
constexpr Vector3 Clearing{0, 0, -0.5f};
constexpr const char* ContinueButton = "BuilderModeUI/_continueButton";
// Houses around a square, two of them with an upper storey. Later houses go where the town is lowest.
constexpr Vector2Int FirstPlots[] = {{-2, 0},  {-1, 0}, {0, 0}, {-1, 0}, {2, 2},  {2, 2},  {2, 1},  {-2, -1}, {-2, -3},
                                     {-1, -3}, {0, 3},  {1, 3}, {-3, 1}, {3, -1}, {3, -2}, {0, -3}, {2, -3}};

Vector3 ChoosePlot()
{
    const auto& town = RequireInScenes<BuilderModeTown>();
    if (town.BlockCount() < std::ssize(FirstPlots))
    {
        const Vector2Int plot = FirstPlots[town.BlockCount()];
        return FloorOf({plot.x, 0, plot.y});
    }
    constexpr int side = 9; // of the square on which houses may stand
    Vector3Int lowest(0, std::numeric_limits<int>::max(), 0);
    for (int index = 0; index < side * side; ++index)
    {
        // Starts 31 plots further on each time, because some plots are hidden behind houses.
        const int plot = (index + 31 * town.BlockCount()) % (side * side);
        const Vector3Int cell = town.GetFreeVerticalPosition({plot % side - side / 2, 0, plot / side - side / 2});
        lowest = cell.y < lowest.y ? cell : lowest;
    }
    return FloorOf(lowest);
}

const Node& FindInCamp(const char* path)
{
    return *RequireInScenes<TriggerZonesEngine>().GetNode().FindBelow(path);
}

Vector3 PlayerPosition()
{
    return RequireInScenes<PlayerCharacterBehaviour>().GetNode().Position();
}

bool IsStackFull()
{
    return ToProperty(RequireInScenes<WoodLogCollectionStack>(Search::All).IsFull()).Get();
}

bool IsHighlighted(const Player& player, const char* booster)
{
    return player.IsShown("HighlightUtilityUI/_background") && Spot(booster).Look().Obstacle.empty();
}

// The nearest log on the ground or ordinary tree. Null if nothing is left.
const Node* FindWork()
{
    std::vector<const Node*> work;
    for (const TreeBehaviour* tree : FindAllInScenes<TreeBehaviour>(Search::Active))
    {
        if (!tree->IsGolden())
        {
            work.push_back(&tree->GetNode());
        }
    }
    for (const Node* log : RequireInScenes<WoodLogsEngine>().GetNode().Children())
    {
        if (log->Get<Collider>()->IsEnabled())
        {
            work.push_back(log);
        }
    }
    const auto nearest = std::ranges::min_element(
        work, {}, [from = PlayerPosition()](const Node* node)
        { return glm::distance(node->Position(), from) + (node->Get<TreeBehaviour>() ? TreeDetour : 0); });
    return nearest != work.end() ? *nearest : nullptr;
}

// Prepares what the magnet's tutorial waits for: many logs on the ground and no running power-up. The player fells all
// trees while the first booster lasts, then rests so as not to pick up too many logs. False if there is nothing to do
// for that.
bool PrepareForTheMagnet(Player& player)
{
    if (!player.IsShown("OverlayUI/_speedBooster/_dial") || player.IsShown("OverlayUI/_magnetPowerUpButton"))
    {
        return false;
    }
    if (const auto* const tree = FindInScenes<TreeBehaviour>(Search::Active); tree && !tree->IsGolden())
    {
        player.WalkTo(tree->GetNode().Position(), {.Distance = 1});
    }
    else if (RequireInScenes<WoodLogsEngine>().LogsCount().Get() > LogsLeftForTheMagnet)
    {
        return false;
    }
    player.Stand(0.4);
    return true;
}

void BuyUpgrades(Player& player)
{
    WalkToZone(player, "_upgradeZone");
    player.AwaitShown("UpgradeUI/_closeButton");
    while (FindInCamp("Workbench/_upgradeEffect").IsActive())
    {
        player.Advance(0.9);
        const bool canBuyStrength =
            !player.IsShown("UpgradeUI/_strength/_disabledLook") && !player.IsShown("UpgradeUI/_strength/_adMarker");
        player.Tap(canBuyStrength ? "UpgradeUI/_strength/_button" : "UpgradeUI/_capacity/_button");
    }
    player.Advance(0.4);
    player.Tap("UpgradeUI/_closeButton");
    // Off the pad, because the screen opens only for a player who steps onto it.
    player.WalkTo(Vector3(1, 0, -1), {.Distance = 1, .LetsGo = false});
}
}

void BeginToPlay(Player& player)
{
    Shared::DealWithMetaLayer(player);
    player.OnWaiting = [&player, dealWithShell = player.OnWaiting]
    {
        for (const char* booster : {"wc-speed-boost-button", "wc-strength-boost-button", "wc-magnet-boost-button"})
        {
            if (IsHighlighted(player, booster))
            {
                player.Tap(booster);
            }
        }
        dealWithShell();
    };
}

void AwaitLevel(Player& player)
{
    player.Await([] { return FindInScenes<TreeEngine>(Search::Active) && Spot::TouchArea().Look().Obstacle.empty(); },
                 "the level can be played", 30);
}

void PlayLevel(Player& player)
{
    AwaitLevel(player);
    player.Advance(1.5);
    for (int errand = 0; !FindInCamp("_nextLevelZone").IsActive(); ++errand)
    {
        if (errand > MostErrands)
        {
            throw PlayerError("the road out never opened");
        }
        // A screen of the shell stops the game, and with it the logs that the player waits for.
        AwaitLevel(player);
        if (FindInCamp("Workbench/_upgradeEffect").IsActive() && CarriedLogs() == 0)
        {
            BuyUpgrades(player);
        }
        else if (PrepareForTheMagnet(player))
        {
            continue;
        }
        else if (const Node* const work = IsStackFull() ? nullptr : FindWork())
        {
            player.WalkTo(work->Position(), {.Distance = 1.1f, .Until = IsStackFull, .LetsGo = false});
            if (work->Get<TreeBehaviour>())
            {
                player.Stand(1.2);
            }
            else
            {
                player.Advance(0.05);
            }
        }
        else
        {
            Sell(player);
        }
    }
    WalkToZone(player, "_nextLevelZone");
    player.Await([] { return !FindInScenes<TreeEngine>(Search::Active); }, "the truck has left", 30);
}

void Sell(Player& player)
{
    WalkToZone(player, "_sellZone");
    player.Await([] { return CarriedLogs() == 0; }, "all logs are sold");
    player.Advance(2);
}

void BuildHouses(Player& player)
{
    const auto canGoOn = [] { return Spot(ContinueButton).Look().Obstacle.empty(); };
    player.Await([&] { return player.IsShown("BuilderModeUI/_remainingWoodLabel") || canGoOn(); }, "the town is shown",
                 20);
    if (canGoOn())
    {
        // All houses had been built when the program was closed.
        return;
    }
    if (RequireInScenes<BuilderModeTown>().BlockCount() == 0)
    {
        player.Await([]
                     { return RequireInScenes<TownTutorial>().GetNode().FindBelow("_tapHereIndicator")->IsActive(); },
                     "the guide lets him build");
    }
    player.Advance(1.2);
    while (std::stoi(player.TextOf("BuilderModeUI/_remainingWoodLabel")) >=
           std::stoi(player.TextOf("BuilderModeUI/_costLabel")))
    {
        const int count = RequireInScenes<BuilderModeTown>().BlockCount();
        player.TapWorld(ChoosePlot());
        player.Advance(0.45);
        if (RequireInScenes<BuilderModeTown>().BlockCount() != count + 1)
        {
            throw PlayerError("a tap built no house");
        }
    }
    player.Await([] { return !RequireInScenes<TownPlacement>().IsInTapToBuildMode(); }, "editing begins", 20);
    player.Advance(1.5);
    player.Await(canGoOn, "he may go on", 20);
}

void LeaveTown(Player& player, bool doublesReward)
{
    player.Tap(ContinueButton);
    const auto hasLeft = [] { return !FindInScenes<BuilderModeTown>(Search::Active); };
    player.Await([&] { return player.IsShown("LevelRewardsUI/_gameCurrencyAmount") || hasLeft(); },
                 "he is paid, or was before the program ended", 20);
    if (hasLeft())
    {
        return;
    }
    player.Advance(1);
    if (doublesReward)
    {
        Shared::WatchRewardedAd(player, "LevelRewardsUI/_doubleRewardsButton");
    }
    else
    {
        player.Tap(player.IsShown("LevelRewardsUI/_continueButtonWithAds")
                       ? "LevelRewardsUI/_continueButtonWithAds"
                       : "LevelRewardsUI/_continueButtonWithoutAds");
    }
    player.Await(hasLeft, "the town has gone", 20);
}

void WalkToZone(Player& player, const char* zone)
{
    if (PlayerPosition().z > 0)
    {
        player.WalkTo(Clearing, {.Distance = 1.8f, .LetsGo = false});
    }
    const Node& pad = FindInCamp(zone);
    player.WalkTo(pad.Position(), {.Distance = 0.7f,
                                   .Until = [&]
                                   {
                                       // One more step would close the workbench's screen. At the sawmill it does
                                       // no harm.
                                       return pad.Name() != "_sellZone" &&
                                              pad.Get<PlayerCharacterTriggerZone>()->IsPlayerInZone().Get();
                                   }});
}

int CarriedLogs()
{
    return RequireInScenes<WoodLogCollectionStack>(Search::All).GetNode().FindBelow("_stackRoot")->ChildCount();
}

Vector3 FloorOf(Vector3Int cell)
{
    return Vector3(cell) - Vector3(0, 0.5f, 0);
}

void PlayCampLevel(Player& player)
{
    const auto isInTown = [] { return FindInScenes<BuilderModeTown>(Search::Active) != nullptr; };
    player.Await([&] { return isInTown() || FindInScenes<TreeEngine>(Search::Active); },
                 "the camp or the town is shown", 30);
    if (!isInTown())
    {
        PlayLevel(player);
    }
    BuildHouses(player);
    LeaveTown(player);
    AwaitLevel(player);
    // The shell shows its popups a moment after the level has begun.
    player.Advance(2);
    AwaitLevel(player);
}
}
