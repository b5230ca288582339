/*
 * Turns what happens in the restaurant into named analytics events. Each public method picks an
 * event name and packs its arguments into parameters such as Type, Id, Level or Count, then hands
 * both to the private Send, which passes them to the IAnalyticsController given at construction.
 * The class keeps no state besides that reference, so it neither filters repeats nor checks an
 * order of steps: two calls send two events. The names and parameter kinds are what the receiving
 * side sees, so changing one splits the data of that event.
 */
#include "Games/RovivOvoduze/Scripts/Analytics/RovivOvoduzeAnalyticsController.h"

#include "Application/Scripts/Analytics/AnalyticsParameters.h"
#include "Application/Scripts/Analytics/IAnalyticsController.h"

namespace Corvalenta::RovivOvoduze
{
using namespace Application;

namespace
{
using namespace AnalyticsParameters::Dimensions;
using namespace AnalyticsParameters::Metrics;

// The text sent is kept apart from the enumerator's name, so renaming Cash in the code leaves
// "game_currency" in the data.
const char* GetMethodString(RovivOvoduzeUpgradeMethod method)
{
    // There is no default case, so a compiler that warns about unhandled enumerators can point
    // here when a payment method is added.
    switch (method)
    {
    case RovivOvoduzeUpgradeMethod::Cash:
        return "game_currency";
    case RovivOvoduzeUpgradeMethod::Ad:
        return "ad";
    case RovivOvoduzeUpgradeMethod::PremiumCurrency:
        return "premium_currency";
    // Triple upgrades have a text of their own although gems pay for them, so "premium_currency"
    // counts single upgrades only.
    case RovivOvoduzeUpgradeMethod::TripleUpgrade:
        return "triple_upgrade";
    }
    // Reached only by a value that matches none of the enumerators, such as a number cast to the
    // type.
    return "unknown";
}
}

RovivOvoduzeAnalyticsController::RovivOvoduzeAnalyticsController(IAnalyticsController& analytics)
    : _analytics(analytics)
{
}

void RovivOvoduzeAnalyticsController::SendItemUpgraded(std::string id, int level)
{
    Send("sb_item_upgraded", {Level(level), Id(id)});
}

void RovivOvoduzeAnalyticsController::SendItemUnlocked(std::string id)
{
    Send("sb_item_unlocked", {Id(id)});
}

void RovivOvoduzeAnalyticsController::SendMilestoneAchieved(int level, int burgersSold)
{
    Send("sb_milestone_achieved", {Level(level), Count(burgersSold)});
}

void RovivOvoduzeAnalyticsController::SendTableFed(int tableNumber)
{
    // The table number goes out as an Id in text form, so table 3 is sent as "3".
    Send("sb_table_fed", {Id(std::to_string(tableNumber))});
}

void RovivOvoduzeAnalyticsController::BoosterSpawned(std::string type, int index, float multiplier,
                                                     std::string openOnes)
{
    // The spot goes out as Id and the list of candidates as Source. A capacity boost on spot 2
    // gives Id "2", Multiplier 1.8 and, if only the speed boost lay on the floor, Source
    // "carrying,money,money".
    Send("sb_booster_spawned", {Type(type), Id(std::to_string(index)), Multiplier(multiplier), Source(openOnes)});
}

void RovivOvoduzeAnalyticsController::SendBoosterCollected(std::string type, float multiplier, int position)
{
    // The position is -1 when the power-up expired while its advertisement ran, and is then sent
    // as "-1".
    Send("sb_booster_collected", {Type(type), Multiplier(multiplier), Id(std::to_string(position))});
}

void RovivOvoduzeAnalyticsController::SendUpgradeDone(bool isOfStaff, std::string type, int level,
                                                      RovivOvoduzeUpgradeMethod method)
{
    // Staff and player upgrades differ only in the event name. A player upgrade to level 3 paid by
    // an advertisement becomes "sb_player_upgrade_done" with Level 3 and Source "ad".
    Send(isOfStaff ? "sb_employee_upgrade_done" : "sb_player_upgrade_done",
         {Type(type), Level(level), Source(GetMethodString(method))});
}

void RovivOvoduzeAnalyticsController::SendMoneyCollected(std::string source, int amount)
{
    Send("sb_money_collected", {Source(source), Count(amount)});
}

void RovivOvoduzeAnalyticsController::SendItemsCollected(std::string itemType, std::string source, int taken)
{
    Send("sb_items_collected", {Type(itemType), Source(source), Count(taken)});
}

void RovivOvoduzeAnalyticsController::SendItemsDeposited(std::string itemType, std::string sink, int amount)
{
    // The sink travels under Source, like the origin in SendItemsCollected. Only the event name
    // tells which way the items went.
    Send("sb_items_deposited", {Type(itemType), Source(sink), Count(amount)});
}

void RovivOvoduzeAnalyticsController::UnlockTutorialCompleted(std::string id)
{
    Send("sb_tut_unlock", {Id(id)});
}

void RovivOvoduzeAnalyticsController::SendMoneyCollectedTutorial()
{
    // Without a second argument, Send uses its default of an empty parameter list.
    Send("sb_tut_money_collected_shown");
}

void RovivOvoduzeAnalyticsController::SendFirstUnlockTutorialsShown()
{
    Send("sb_tut_first_unlocks_shown");
}

void RovivOvoduzeAnalyticsController::SendBurgerPickupTutorial(int pass)
{
    // The passes share one event name, and Count alone tells them apart.
    Send("sb_tut_burger_pickup_shown", {Count(pass)});
}

void RovivOvoduzeAnalyticsController::SendBurgerBroughtToCounterTutorial(int pass)
{
    Send("sb_tut_bring_to_counter_shown", {Count(pass)});
}

void RovivOvoduzeAnalyticsController::SendBurgerSellingTutorialShown(int pass)
{
    Send("sb_tut_burger_selling_shown", {Count(pass)});
}

void RovivOvoduzeAnalyticsController::SendCashierMoneyPickedUpTutorialShown(int pass)
{
    Send("sb_tut_cashier_money_shown", {Count(pass)});
}

void RovivOvoduzeAnalyticsController::SendPickUpTrashTutorialShown()
{
    Send("sb_tut_pickup_trash_shown");
}

void RovivOvoduzeAnalyticsController::SendCollectTipsShown()
{
    Send("sb_tut_tips_collected_shown");
}

void RovivOvoduzeAnalyticsController::SendCleanupTutorialShown()
{
    Send("sb_tut_cleanup_shown");
}

void RovivOvoduzeAnalyticsController::SendShowHireCashier()
{
    Send("sb_tut_hire_cashier_shown");
}

void RovivOvoduzeAnalyticsController::SendBoostButtonTutorial()
{
    Send("sb_tut_boost_button_tutorial_shown");
}

void RovivOvoduzeAnalyticsController::ForcedStaffFreeUpgradeDone()
{
    Send("sb_tut_force_free_staff_upgrade");
}

void RovivOvoduzeAnalyticsController::ForcedPlayerFreeUpgradeDone()
{
    Send("sb_tut_force_free_player_upgrade");
}

void RovivOvoduzeAnalyticsController::SendBurgerBroughtToPackingCounterTutorial()
{
    Send("sb_tut_bring_to_packing_shown");
}

void RovivOvoduzeAnalyticsController::SendBurgerBoxPickupTutorial()
{
    Send("sb_tut_burger_box_pickup_shown");
}

void RovivOvoduzeAnalyticsController::SendBurgerBoxBroughtToCounterTutorial()
{
    Send("sb_tut_burger_box_to_counter_shown");
}

void RovivOvoduzeAnalyticsController::SendBurgerBoxSellingTutorialShown()
{
    Send("sb_tut_burger_box_selling_shown");
}

void RovivOvoduzeAnalyticsController::Send(const char* name, std::vector<AnalyticsParameter> parameters)
{
    // The list is taken by value and moved on, so it is not copied again here. The "sb_" prefix is
    // not added here: a new event has to spell it out in its name.
    _analytics.SendEvent({name, std::move(parameters)});
}
}
