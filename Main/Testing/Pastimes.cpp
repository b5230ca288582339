#include "Main/Testing/Pastimes.h"

#include "Engine/Testing/FindNode.h"
#include "Engine/Testing/Player.h"
#include "Games/DedozIvozir/Testing/Runner.h"
#include "Games/DivirazuDadevod/Testing/Survivor.h"
#include "Games/DodorEvovuv/Testing/Driver.h"
#include "Games/GameHub/Testing/HubPlay.h"
#include "Games/GrowthEater/Testing/Gobbler.h"
#include "Games/RaraDuvavad/Testing/CampPlay.h"
#include "Games/RiruRazadav/Scripts/Scene/RiruRazadavEngine.h"
#include "Games/RiruRazadav/Testing/Builder.h"
#include "Games/RiviRuzozu/Testing/Skipper.h"
#include "Games/RovivOvoduze/Scripts/SaveState/RovivOvoduzeSaveState.h"
#include "Games/RovivOvoduze/Scripts/Unlocks/UnlockBehaviour.h"
#include "Games/RovivOvoduze/Testing/Restaurateur.h"
#include "Games/RozIderuvu/Testing/Alpinist.h"
#include "Games/RoziRuriz/Testing/Roller.h"
#include "Games/TownMerge/Testing/Islander.h"
#include "Games/VerurAvivezer/Testing/BattlePlayer.h"
#include "Games/ZazerOrivuv/Testing/Driller.h"
#include "Games/ZiruvAridi/Testing/Rider.h"
#include "Main/Testing/Newcomer.h"
#include "Shared/Testing/MetaPlay.h"

#include <fmt/format.h>
#include <map>

namespace Corvalenta::Main
{
namespace
{
Round Stay(Player& player)
{
    return [&player] { player.AdvanceUntil([] { return false; }, 10); };
}

Round ChopWood(Player& player)
{
    RaraDuvavad::BeginToPlay(player);
    return [&player] { PlayCampLevel(player); };
}

Round Gobble(Player& player)
{
    using GrowthEater::Gobbler;
    return [&player, gobbler = Gobbler{player}]() mutable
    {
        player.AwaitShown(Gobbler::Start, 20);
        player.Advance(1);
        for (const char* upgrade : {"GESizeUpgradeButton", "GETimeUpgradeButton", "GEExpUpgradeButton"})
        {
            if (player.IsShown(upgrade) && !player.IsShown(fmt::format("{}/_adUpgradeVisual", upgrade).c_str()))
            {
                player.Tap(upgrade);
            }
        }
        gobbler.Play();
        player.Tap(Gobbler::Continue);
    };
}

Round RunRoads(Player& player)
{
    using DedozIvozir::Runner;
    return [&player, runner = Runner{player}]() mutable
    {
        runner.AwaitMenu();
        runner.Run();
        runner.Fight();
        player.Advance(1);
        if (player.IsShown(Runner::Claim))
        {
            player.Tap(Runner::Claim);
        }
    };
}

Round SellBurgers(Player& player)
{
    using namespace RovivOvoduze;
    return [owner = Restaurateur{player}]() mutable
    {
        // The tutorial, which ends with this table, is silent between two steps.
        if (!owner.Instruction().empty() || !SavedLevel().IsUnlocked("Table 3"))
        {
            owner.FollowInstruction();
            return;
        }
        owner.Work();
        for (const UnlockUIBehaviour* pad : FindAllInScenes<UnlockUIBehaviour>(Search::Active))
        {
            const int price = pad->GetNode().GetAbove<UnlockBehaviour>(Search::All)->LeftToSpend();
            if (price > 0 && price <= SavedLevel().GameCurrency)
            {
                owner.GoTo(pad->GetNode());
                owner.Rest(2);
                break;
            }
        }
    };
}

Round FightBattles(Player& player)
{
    return [general = VerurAvivezer::BattlePlayer{player}]() mutable { general.PlayRound(); };
}

Round Drill(Player& player)
{
    using ZazerOrivuv::Driller;
    return [&player, driller = Driller{player}]() mutable
    {
        driller.AwaitLevel();
        driller.Dig();
        player.Advance(1.5);
        player.Tap(Driller::NextLevel);
    };
}

Round LeadSquad(Player& player)
{
    using DodorEvovuv::Driver;
    return [&player, driver = Driver{player}]() mutable
    {
        driver.AwaitRound();
        player.Tap(Driver::FirePowerCard);
        driver.Drive();
        if (driver.AwaitResult())
        {
            driver.DeclineDoubling();
            player.Tap(Driver::PlayAgain);
        }
        else
        {
            player.Tap(Driver::Retry);
        }
        player.Advance(1);
    };
}

Round Sail(Player& player)
{
    using RiviRuzozu::Skipper;
    return [&player, skipper = Skipper{player}]() mutable
    {
        skipper.AwaitLevel();
        skipper.PlayLevel(3) ? skipper.Continue() : player.Tap(Skipper::TryAgain);
    };
}

Round Slide(Player& player)
{
    return [rider = ZiruvAridi::Rider{player}, hunts = false]() mutable
    {
        hunts = !hunts;
        rider.StartRace();
        rider.Ride([] { return false; }, {.Hunts = hunts});
        rider.ContinueFromResults();
    };
}

Round CollectFromGuests(Player& player)
{
    GameHub::AwaitHouse(player);
    return [&player]
    {
        GameHub::WalkInHouse(player, {5, 0, -2});
        player.Stand(20);
        GameHub::WalkInHouse(player, GameHub::CoinPile);
        player.Stand(1.5);
    };
}

Round MergeLogs(Player& player)
{
    TownMerge::Islander islander{player};
    islander.AwaitIsland(30);
    return [islander]() mutable { islander.PlayOn(); };
}

Round Survive(Player& player)
{
    DivirazuDadevod::Survivor survivor{player};
    survivor.AwaitStart();
    return [survivor]() mutable { survivor.Survive([frames = 0]() mutable { return ++frames > 600; }, 60); };
}

Round BuildHarbours(Player& player)
{
    using RiruRazadav::Builder;
    return [&player, builder = Builder{player}]() mutable
    {
        player.AwaitShown(Builder::EraseButton, 30);
        const int level = Builder::Level().LevelIndex();
        builder.WorkOnTasks();
        player.Tap("VictoryUI/_continueButtonWithAds");
        builder.AwaitLevel(level + 1);
    };
}

Round Climb(Player& player)
{
    using RozIderuvu::Alpinist;
    return [&player, alpinist = Alpinist{player}]() mutable
    {
        alpinist.WantsStars = true;
        alpinist.StartClimb();
        if (!alpinist.Climb() && player.AdvanceUntil([&] { return player.IsShown(Alpinist::GiveUpButton); }, 3))
        {
            player.Tap(Alpinist::GiveUpButton);
        }
        alpinist.LeaveResult();
    };
}

Round RollSnowballs(Player& player)
{
    return [roller = RoziRuriz::Roller{player}]() mutable
    {
        roller.StartMatch();
        roller.Fight();
        roller.LeaveResults();
    };
}

const std::map<std::string_view, Round (*)(Player&)> Pastimes{
    {"DedozIvozir", RunRoads},    {"DodorEvovuv", LeadSquad},    {"GameHub", CollectFromGuests},
    {"GrowthEater", Gobble},      {"RaraDuvavad", ChopWood},     {"RiruRazadav", BuildHarbours},
    {"RiviRuzozu", Sail},         {"RovivOvoduze", SellBurgers}, {"RozIderuvu", Climb},
    {"RoziRuriz", RollSnowballs}, {"TownMerge", MergeLogs},      {"VerurAvivezer", FightBattles},
    {"ZazerOrivuv", Drill},       {"ZiruvAridi", Slide},         {"DivirazuDadevod", Survive},
};
}

Round BeginPastime(std::string_view game, Player& player)
{
    Shared::DealWithMetaLayer(player);
    return (Pastimes.contains(game) ? Pastimes.at(game) : Stay)(player);
}

void KeepPlaying(std::string_view game, Player& player)
{
    const Round round = BeginPastime(game, player);
    while (true)
    {
        round();
    }
}
}
