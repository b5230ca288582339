#include "Games/RovivOvoduze/Testing/Restaurateur.h"

#include "Application/Scripts/Highlight/HighlightUI.h"
#include "Application/Testing/GameService.h"
#include "Engine/Testing/FindOnScreens.h"
#include "Engine/Testing/Player.h"
#include "Engine/Testing/RequireInScenes.h"
#include "Engine/Testing/Spot.h"
#include "Games/RovivOvoduze/Scripts/Carrying/CarriedLoad.h"
#include "Games/RovivOvoduze/Scripts/Piles/PileAccess.h"
#include "Games/RovivOvoduze/Scripts/Piles/PileOfThings.h"
#include "Games/RovivOvoduze/Scripts/PlayerCharacter/PlayerController.h"
#include "Games/RovivOvoduze/Scripts/SaveState/RestaurantRecord.h"
#include "Games/RovivOvoduze/Scripts/SaveState/RovivOvoduzeSaveState.h"
#include "Games/RovivOvoduze/Scripts/Tables/CustomerTable.h"
#include "Games/RovivOvoduze/Scripts/Unlocks/UnlockBehaviour.h"
#include "Games/RovivOvoduze/Scripts/Unlocks/UnlockeableItemBehaviour.h"
#include "Games/RovivOvoduze/Scripts/Unlocks/UnlocksController.h"
#include "Shared/Scripts/WaypointGuide/WaypointGuideTarget.h"
#include "Shared/Testing/MetaPlay.h"

#include <algorithm>

namespace Corvalenta::RovivOvoduze
{
using namespace Application;

const RovivOvoduzeLevel& SavedLevel()
{
    return GameService<RestaurantRecord>().Level();
}

Node& Place(const std::string& path)
{
    return *RequireInScenes<UnlockeableItemBehaviour>(Search::All).GetNode().Parent()->FindBelow(path);
}

Restaurateur::Restaurateur(Player& player) : _player(player)
{
    Shared::DealWithMetaLayer(player);
    player.OnWaiting = [&player, meta = player.OnWaiting]() mutable
    {
        meta();
        TapWhatIsHighlighted(player);
    };
    AwaitGame();
}

void Restaurateur::AwaitGame()
{
    _player.Await([&] { return Spot::TouchArea().Look().Obstacle.empty(); }, "the restaurant opens", 30);
}

std::string Restaurateur::Instruction() const
{
    constexpr const char* text = "RovivOvoduzetTutorialTextUI/_textField";
    return _player.IsShown(text) ? _player.TextOf(text) : "";
}

void Restaurateur::FollowInstruction()
{
    _following = Instruction();
    CloseOffice();
    // "Keep growing" is said even while there is too little money for the table.
    if (_following.contains("Keep growing") && !GameService<UnlocksController>().CanPay("Table 3"))
    {
        Work();
    }
    else
    {
        FollowWaypoint();
    }
}

void Restaurateur::Work()
{
    constexpr int roomOnNewCounter = 8;
    constexpr int enoughOnCounter = 5;
    constexpr int moneyWorthTheWay = 20;
    const int burgersOnCounter = CountOn("Cashier Counter/_unlockedContent/Goods");
    _following = Instruction();
    if (Hands().Type() == CarryableItemType::BurgerBox)
    {
        Deliver(Place("Drive Thru Counter"));
    }
    else if (Hands().Type() == CarryableItemType::Burger && burgersOnCounter < roomOnNewCounter)
    {
        Deliver(Place("Cashier Counter"));
    }
    else if (Hands().Count() > 0)
    {
        GoTo(Place("Bin"), 1);
    }
    else if (const CustomerTable* const table = DirtyTable())
    {
        GoTo(table->GetNode(), 1.1f);
    }
    else if (const MoneyProvider* const money = BiggestMoneyPile(); money->Amount() >= moneyWorthTheWay)
    {
        GoTo(money->GetNode());
    }
    else if (burgersOnCounter < enoughOnCounter)
    {
        FetchBurgers(2);
    }
    else
    {
        GoTo(Place("Cashier Counter"));
    }
}

void Restaurateur::BuySomething()
{
    for (const UnlockUIBehaviour* pad : FindAllInScenes<UnlockUIBehaviour>(Search::Active))
    {
        const int price = pad->GetNode().GetAbove<UnlockBehaviour>(Search::All)->LeftToSpend();
        if (price > 0 && price <= SavedLevel().GameCurrency)
        {
            GoTo(pad->GetNode());
            Rest(2);
            return;
        }
    }
}

void Restaurateur::GoTo(const Node& place, float distance)
{
    _player.FindWayTo(place.Position(), {.Distance = distance, .Limit = 30, .Until = [this] { return HasNews(); }});
    Rest(0.4);
}

void Restaurateur::Rest(double seconds)
{
    _player.Steer(0, 0);
    _player.AdvanceUntil([] { return false; }, seconds);
}

void Restaurateur::TapWhatIsHighlighted(Player& player)
{
    for (const char* id : {"RovivOvoduzeBoostButtonMV", "FreeUpgradeButton", "FreeUpgradeButtonPlayer"})
    {
        if (FindOnScreens<HighlightUIRoot>() && Spot(id).Look().Obstacle.empty())
        {
            player.Advance(0.6);
            player.Tap(id);
            player.Advance(0.8);
        }
    }
}

const CarriedLoad& Restaurateur::Hands()
{
    return GameService<PlayerController>().Load();
}

int Restaurateur::CountOn(const char* path)
{
    return Place(path).Get<PileOfThings>()->Amount();
}

const CustomerTable* Restaurateur::DirtyTable()
{
    const auto tables = FindAllInScenes<CustomerTable>(Search::Active);
    const auto dirty = std::ranges::find_if(tables, &CustomerTable::HasTrash);
    return dirty == tables.end() ? nullptr : *dirty;
}

const MoneyProvider* Restaurateur::BiggestMoneyPile()
{
    return std::ranges::max(FindAllInScenes<MoneyProvider>(Search::Active), {}, &MoneyProvider::Amount);
}

bool Restaurateur::HasNews() const
{
    return !_following.empty() && Instruction() != _following;
}

void Restaurateur::FollowWaypoint()
{
    for (const auto* target : FindAllInScenes<Shared::WaypointGuideTarget>(Search::Active))
    {
        if (target->IsWaypointActive().Get())
        {
            const Node& place = target->GetNode();
            const bool isSolid =
                place.GetBelow<CustomerTable>(Search::Active) || place.GetAbove<TrashCan>(Search::Active);
            GoTo(place, isSolid ? 1.05f : 0.4f);
            return;
        }
    }
    Rest(0.3);
}

void Restaurateur::CloseOffice()
{
    for (const char* close : {"RovivOvoduzeStaffUpgradeUI/_closeButton", "RovivOvoduzePlayerUpgradeUI/_closeButton"})
    {
        if (Spot(close).Look().Obstacle.empty())
        {
            Rest(1);
            _player.Tap(close);
        }
    }
}

void Restaurateur::FetchBurgers(int count)
{
    if (Hands().Count() > 0 && Hands().Type() != CarryableItemType::Burger)
    {
        GoTo(Place("Bin"), 1);
        return;
    }
    GoTo(Place("Burger Machine 1"));
    _player.AdvanceUntil([&] { return Hands().Count() >= count || HasNews(); }, 6);
}

void Restaurateur::Deliver(const Node& place)
{
    GoTo(place);
    _player.AdvanceUntil([] { return Hands().Count() == 0; }, 2);
}
}
