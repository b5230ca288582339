/*
 * Checks the game as a whole: its assets and pictures, random touches, the standstill below the
 * list of games, damaged records and restarts. The first five tests pass at most a few names and
 * limits to general checks, which answer with a text that is empty on success, so that a failure
 * explains itself. The last test supplies the player's behaviour and a way to count his money, and
 * leaves the restarts to the shared check.
 */
#include "Engine/Scene/Scene.h"
#include "Engine/Testing/CheckAssets.h"
#include "Engine/Testing/CheckPictures.h"
#include "Engine/Testing/CheckRobustness.h"
#include "Games/RovivOvoduze/Scripts/Piles/PileAccess.h"
#include "Games/RovivOvoduze/Scripts/SaveState/RovivOvoduzeSaveState.h"
#include "Games/RovivOvoduze/Testing/LateRestaurant.h"
#include "Games/RovivOvoduze/Testing/Restaurateur.h"
#include "Shared/Testing/CheckRestarts.h"
#include "Shared/Testing/CheckStandstill.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <map>

using namespace Corvalenta;
using namespace Corvalenta::RovivOvoduze;

TEST(RestaurantAssets, AllWork)
{
    EXPECT_EQ(CheckAssets(), "");
}

TEST(RestaurantPictures, EveryScreenAndSceneCanBeSeen)
{
    EXPECT_EQ(CheckPictures(), "");
}

TEST(RestaurantFingers, RandomOnesDoNoHarm)
{
    EXPECT_EQ(CheckRandomFingers("RovivOvoduze", /*seconds=*/120), "");
}

TEST(RestaurantStandstill, NothingHappensBelowTheListOfGames)
{
    EXPECT_EQ(Shared::CheckStandstill("RovivOvoduze"), "");
}

TEST(RestaurantDamage, TheGamePlaysOnWhateverItsRecordHolds)
{
    EXPECT_EQ(CheckDamagedRecord("RovivOvoduze", "rovivovoduze.json"), "");
}

// The player serves no guests here, so all his money is there from the start. He buys two tables and a
// grill, and then upgrades the grill.
TEST(RestaurantRestarts, PayEverythingOnce)
{
    // The closure owns its `Restaurateur` and is mutable, so that what he remembers lasts from one
    // call to the next.
    const auto buy = [](Player& player) -> Shared::Round
    {
        return [owner = Restaurateur{player}]() mutable
        {
            // The fullest pile comes first, so 900 is fetched before 300. `max` needs at least one
            // active pile. If even the fullest is empty, he goes straight on to buying.
            const auto piles = FindAllInScenes<MoneyProvider>(Search::Active);
            if (const MoneyProvider* const money = std::ranges::max(piles, {}, &MoneyProvider::Amount);
                money->Amount() > 0)
            {
                owner.GoTo(money->GetNode());
                owner.Rest(2);
            }
            owner.BuySomething();
        };
    };
    const auto moneyNotYetUsed = [](const PlayersFiles& files)
    {
        const auto record =
            FromJson<RovivOvoduzeSaveState>(Json::Parse(files.at("rovivovoduze.json")), "rovivovoduze.json");
        const RovivOvoduzeLevel& level = *record.CurrentLevel();
        // Adds up the wallet, the part payments and the piles. At the start that is 900 + 900 +
        // 300 = 2100, besides what the unlocks hold. Carrying coins from one of these places to
        // another leaves the sum as it was.
        int money = level.GameCurrency;
        for (const UnlockAndLevel& unlock : level.Unlocks)
        {
            money += unlock.SpentCurrency;
        }
        for (const auto& [pile, count] : *level.PileCounts)
        {
            money += pile.ends_with("Money") ? count : 0;
        }
        return std::map<std::string, int>{{"money", money}};
    };
    EXPECT_EQ(
        Shared::CheckRestarts({.Game = "RovivOvoduze",
                               .Steps = {"Levels", "0", "UnlockStars"},
                               .Stars = {"sb_item_unlock", "sb_item_upgrade"},
                               .Files = FilesWith(BuiltUp({.Tables = 4, .StationLevel = 3}) + R"(, "GameCurrency": 900,
                                         "PileCounts": {"Cashier Counter Money": 900, "Table 1 Money": 300})"),
                               .Begin = buy,
                               .Goods = moneyNotYetUsed}),
        "");
}
