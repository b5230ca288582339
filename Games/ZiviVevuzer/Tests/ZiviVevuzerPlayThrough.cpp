/*
 * Plays the opening of the game through taps, from the first palm to an upgraded woodcutter, and
 * then restarts to see that the town is still the same. The steps build on each other: wood pays
 * for the village, the village's income for the town hall, and the quarry comes after the new
 * land. After each awaited event, the live town is compared with its record through two `Books`,
 * so a change that was not recorded is noticed at the step that caused it.
 */
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Engine/Testing/PlayThrough.h"
#include "Games/ZiviVevuzer/Scripts/Buildings/BlockProduction.h"
#include "Games/ZiviVevuzer/Scripts/SaveState/ZiviVevuzerSaveState.h"
#include "Games/ZiviVevuzer/Scripts/Villagers/VillagerPool.h"
#include "Games/ZiviVevuzer/Testing/Mayor.h"
#include "Shared/Testing/MetaPlay.h"

#include <algorithm>
#include <functional>

using namespace Corvalenta;
using namespace Corvalenta::ZiviVevuzer;

namespace
{
// A copy of what has to survive a restart, taken either from the town or from its record. Equality
// compares all three lists element by element, so both sources must fill them in the same order.
struct Books
{
    std::vector<int> Amounts;
    std::vector<int> Levels;
    std::vector<ZiviVevuzerBlockData> Blocks;

    bool operator==(const Books&) const = default;
};

// The position of a kind here is its index in `Books::Levels`.
constexpr const char* UpgradedKinds[] = {"Town Hall", "Woodcutter", "Date Grove", "Quarry"};
constexpr Vector3Int FirstPalm{2, 0, -2}; // makes room for a hut

Books TownsBooks()
{
    Books books{.Amounts = {}, .Levels = {}, .Blocks = Mayor::Town().Blocks().Layout()};
    for (const auto& type : Mayor::Town().Settings().ResourceTypes)
    {
        books.Amounts.push_back(Mayor::Town().GetResourceAmount(*type));
    }
    for (const char* kind : UpgradedKinds)
    {
        books.Levels.push_back(Mayor::Level(kind));
    }
    return books;
}

// Must go through the resource types and kinds in the same order as `TownsBooks`, or equal towns
// would compare as different.
Books RecordsBooks()
{
    const ZiviVevuzerSaveState& record = GetZiviVevuzerSaveState(Mayor::Town().SaveState());
    Books books{.Amounts = {}, .Levels = {}, .Blocks = *record.Blocks};
    for (const auto& type : Mayor::Town().Settings().ResourceTypes)
    {
        books.Amounts.push_back(record.ResourceCountFor(*type));
    }
    for (const char* kind : UpgradedKinds)
    {
        books.Levels.push_back(record.GetBuildingLevels()[kind]);
    }
    return books;
}

// Waits up to `limit` seconds for the condition. The record then gets no time at all to catch up,
// so the game has to write it in the same moment as it changes the town.
void Expect(Player& player, const Player::Condition& condition, std::string_view what, double limit = 1)
{
    player.Await(condition, what, limit);
    constexpr double atOnce = 0;
    player.Await([] { return TownsBooks() == RecordsBooks(); }, "the record agrees with the town", atOnce);
}

void EarnFor(Mayor& mayor, const std::string& kind)
{
    mayor.EarnUntil([&] { return Mayor::Town().CanAffordBuilding(Mayor::Kind(kind)); }, "he can afford a " + kind);
}

// The amounts are exact: 30 at the start, 6 from the palm and 4 from the woodcutter make 40.
// `BuildVillage` relies on this sum.
void GetWood(Player& player, Mayor& mayor)
{
    mayor.TapBlock(*Mayor::Town().Blocks().GetBlock(FirstPalm));
    Expect(player, [] { return Mayor::Stock("Wood") == 30 + 6; }, "the palm is felled", 8);

    const ZiviVevuzerBlock& woodcutter = Mayor::First("Woodcutter");
    mayor.TapBlock(woodcutter);
    player.Advance(1);
    player.Tap(Mayor::AddVillagerButton);
    player.Advance(1.5);
    player.Tap(Mayor::CloseInfoButton);
    Expect(player, [&] { return woodcutter.Production()->StoredResources() == 4; }, "the first wood is cut", 12);
    mayor.Collect(woodcutter);
    Expect(player, [] { return Mayor::Stock("Wood") == 36 + 4; }, "the wood is collected");
    player.Advance(1.2);
}

void BuildVillage(Player& player, Mayor& mayor)
{
    player.Tap(Mayor::BuildButton);
    mayor.SkipTimer(mayor.Build("Date Grove", {0, 0, -2}));
    const ZiviVevuzerBlock& lower = mayor.Build("Clay Hut", {1, 0, 1});
    const ZiviVevuzerBlock& upper = mayor.Build("Clay Hut", FirstPalm);
    // The date grove and the two huts use up the 40 wood from `GetWood`. If one of them were
    // charged twice or not at all, the stock would not be 0.
    Expect(player, [&] { return upper.Ready() && Mayor::Stock("Wood") == 0; }, "both huts are built and paid", 6);
    // The upper hut first stands where the palm was felled and is then moved onto the lower one,
    // so moving a finished house is tried too.
    mayor.Stack(upper, lower);
    Expect(player, [] { return Mayor::Town().Villagers().Count() == 3; }, "a villager has moved in", 8);
    player.Tap(Mayor::CloseMenuButton);
}

void OpenTheLand(Player& player, Mayor& mayor)
{
    const ZiviVevuzerBlock& hall = Mayor::First("Town Hall");
    mayor.EarnUntil([&] { return Mayor::Town().CanUpgradeBuilding(hall); }, "the town hall can be upgraded");
    Expect(player, [&] { return Mayor::PanelPart(hall, "_upgradeNotification").IsActive(); }, "the hall says so");
    mayor.TapBlock(hall);
    player.Advance(1);
    mayor.Upgrade();
    // The level rises when the upgrade begins, but the land opens only later. Both are checked
    // together to catch the moment in between.
    const auto hasBegun = [] { return Mayor::Level("Town Hall") == 1 && Mayor::OpenSpaces() == Mayor::FirstLand; };
    Expect(player, hasBegun, "the upgrade has begun");
    // The first level opens 17 new spaces.
    Expect(player, [] { return Mayor::OpenSpaces() > Mayor::FirstLand + 11; }, "most of the new land is open", 14);
    player.Advance(1.5);
}

void RunAQuarry(Player& player, Mayor& mayor)
{
    EarnFor(mayor, "Quarry");
    player.Advance(1.2);
    player.Tap(Mayor::BuildButton);
    const ZiviVevuzerBlock& quarry = mayor.Build("Quarry", {3, 0, -1});
    player.Tap(Mayor::CloseMenuButton);
    mayor.SkipTimer(quarry);

    player.Tap(Mayor::WorkersButton);
    player.Advance(0.8);
    // The woodcutter gives up his worker first, so that somebody is free for the quarry. Only then
    // does he ask for another.
    player.Tap("_assignmentUIParent/Woodcutter/_removeVillagerButton");
    player.Tap("_assignmentUIParent/Quarry/_addVillagerButton");
    player.Tap("_assignmentUIParent/Woodcutter/_addVillagerButton");
    player.Advance(0.8);
    player.Tap(Mayor::CloseWorkersButton);
    Expect(player, [&] { return quarry.Production()->AssignedVillagers() == 1; }, "the quarry has a worker");
    player.Advance(0.5);
}

void UpgradeFromTheMenu(Player& player, Mayor& mayor)
{
    const ZiviVevuzerBlock& woodcutter = Mayor::First("Woodcutter");
    // Being able to pay for the upgrade does not prove that the quarry has yielded anything, so
    // stone is asked for as well.
    mayor.EarnUntil([&] { return Mayor::Town().CanUpgradeBuilding(woodcutter) && Mayor::Stock("Stone") > 0; },
                    "the quarry has paid, and the woodcutter can be upgraded");
    player.Tap(Mayor::BuildButton);
    mayor.TapCard("Woodcutter", "_upgradeButton");
    player.Advance(0.8);
    mayor.Upgrade();
    player.Tap(Mayor::CloseMenuButton);
    mayor.SkipTimer(woodcutter);
    Expect(player, [] { return Mayor::Level("Woodcutter") == 1; }, "the woodcutter is upgraded");
}
}

PLAY_THROUGH("ZiviVevuzer")
{
    Shared::DealWithMetaLayer(player);
    Mayor mayor{player};
    mayor.AwaitTown();
    player.Advance(1.5);
    GetWood(player, mayor);
    BuildVillage(player, mayor);
    OpenTheLand(player, mayor);
    RunAQuarry(player, mayor);
    UpgradeFromTheMenu(player, mayor);
    player.Advance(4);

    // The values are copied because the restart replaces the town from which they were read.
    const Books before = TownsBooks();
    const int openSpaces = Mayor::OpenSpaces();
    player.Restart();
    mayor.AwaitTown();
    const auto isSameTown = [&]
    {
        const Books now = TownsBooks();
        return now.Levels == before.Levels && now.Blocks == before.Blocks && Mayor::OpenSpaces() == openSpaces &&
               std::ranges::equal(now.Amounts, before.Amounts, std::greater_equal{}); // more, if the stores held some
    };
    Expect(player, isSameTown, "it is the same town");
    player.Advance(2);
}
