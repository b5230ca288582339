/*
 * Connects the saved unlocks with the items in the scene. `Setup` loads the chart and the prices
 * and collects the items, and must finish before `UpdateUnlockedContent` can do anything.
 * Purchases and first-time events write to the record, and a refresh then works out the candidates
 * again, pushes level, price and offer into each item and raises `Updated`. The record remains the
 * source of truth, as no unlock state is kept here.
 */
#include "Games/RovivOvoduze/Scripts/Unlocks/UnlocksController.h"

#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Engine/Scene/Node.h"
#include "Engine/Scene/Scene.h"
#include "Games/RovivOvoduze/Scripts/Analytics/RovivOvoduzeAnalyticsController.h"
#include "Games/RovivOvoduze/Scripts/DudodEvodavConsts.h"
#include "Games/RovivOvoduze/Scripts/SaveState/RestaurantCommands.h"
#include "Games/RovivOvoduze/Scripts/SaveState/RestaurantRecord.h"
#include "Games/RovivOvoduze/Scripts/SaveState/RovivOvoduzeSaveState.h"
#include "Games/RovivOvoduze/Scripts/Unlocks/UnlockConfigs.h"
#include "Games/RovivOvoduze/Scripts/Unlocks/UnlockeableItemBehaviour.h"
#include "Utils/Options/Contains.h"
#include "Utils/Options/Sequences.h"

namespace Corvalenta::RovivOvoduze
{
using namespace Application;

UnlocksController::UnlocksController(RestaurantRecord& record,
                                     IAddressableResourcesProvider<UnlockOrderChart>& chartProvider,
                                     IAddressableResourcesProvider<CostConfig>& costProvider,
                                     RovivOvoduzeAnalyticsController& analytics)
    : _record(record), _chartProvider(chartProvider), _costProvider(costProvider), _analytics(analytics)
{
}

Task<> UnlocksController::Setup(CancellationToken ct)
{
    _chart = co_await _chartProvider.Get(ct);
    _costs = co_await _costProvider.Get(ct);
    // The items are collected once, so one that enters a scene later is not updated by this
    // controller.
    const auto items = FindAllInScenes<UnlockeableItemBehaviour>(Search::All);
    _items.assign(items.begin(), items.end());
}

int UnlocksController::LeftToPay(const std::string& id) const
{
    constexpr int costWithoutPrice = 10;
    const UnlockAndLevel* const saved = _record.Level().FindUnlock(id);
    const auto cost = _costs ? _costs->NextCostFor(id, saved ? saved->UpgradeLevel : 0) : std::nullopt;
    // With a price of 100 and 30 already paid in, 70 is left. Without a price, the fallback of 10
    // is used, and the amount paid in is still taken off.
    return cost.value_or(costWithoutPrice) - (saved ? saved->SpentCurrency : 0);
}

bool UnlocksController::CanPay(const std::string& id) const
{
    return LeftToPay(id) <= _record.Level().GameCurrency;
}

void UnlocksController::Unlock(const std::string& id)
{
    _record.Apply(UnlockItemSaveStateCommand{id});
    _analytics.SendItemUnlocked(id);
}

void UnlocksController::UpdateUnlockedContent()
{
    // Without both configurations the scene stays as it is and `Updated` is not raised. `Show`
    // relies on this check, as it uses both pointers unchecked.
    if (!_chart || !_costs)
    {
        return;
    }
    // `Candidates` returns its own list, so unlocking items inside the loop does not disturb the
    // iteration.
    for (const std::string& name : _chart->Candidates(_record.Level()))
    {
        const auto item = Utils::FirstAsOption(_items, [&](const auto& each) { return each->UnlockName() == name; });
        if (item && item->HasNoLockedContent())
        {
            Unlock(name);
        }
    }
    // Asked again because the unlocks above may have changed the record: unlocked items drop out,
    // and items that depend on them may have joined.
    const std::vector<std::string> candidates = _chart->Candidates(_record.Level());
    for (const auto& item : _items)
    {
        Show(*item, Utils::Contains(candidates, item->UnlockName()));
    }
    Updated.Raise();
}

void UnlocksController::TryMarkingTrashUnlock()
{
    // Both the mark and the unlock must be in the save to skip the work. If just one of them is
    // there, both are applied again, which completes the save.
    if (_record.Level().HasDoneFirstTrashUnlock && _record.Level().IsUnlocked(DudodEvodavConsts::FirstCleaningFlagId))
    {
        return;
    }
    Unlock(DudodEvodavConsts::FirstCleaningFlagId);
    _record.Apply(MarkSaveStateCommand{&RovivOvoduzeLevel::HasDoneFirstTrashUnlock});
    UpdateUnlockedContent();
}

void UnlocksController::TryMarkingBurgerBoxSold()
{
    if (_record.Level().HasSoldBurgerBox && _record.Level().IsUnlocked(DudodEvodavConsts::BurgerPackageSoldFlagId))
    {
        return;
    }
    // The mark is applied with `SerializationTime::Never`, and the unlock follows at once without
    // that argument. Unlike the trash unlock, this one goes straight to the record and not through
    // `Unlock`, so no unlock is reported to the analytics here.
    _record.Apply(MarkSaveStateCommand{&RovivOvoduzeLevel::HasSoldBurgerBox}, SerializationTime::Never);
    _record.Apply(UnlockItemSaveStateCommand{DudodEvodavConsts::BurgerPackageSoldFlagId});
    UpdateUnlockedContent();
}

void UnlocksController::Show(UnlockeableItemBehaviour& item, bool isCandidate)
{
    const std::string& name = item.UnlockName();
    const UnlockAndLevel* const saved = _record.Level().FindUnlock(name);
    const int level = saved ? saved->UpgradeLevel : 0;
    const int maximum = _costs->MaximumLevelFor(name);
    // An item that has a save entry but is still at level 0, for example because its pad is partly
    // paid, stays on offer even if it is not a candidate. An upgrade needs both a level below the
    // maximum and a matching rule in the chart.
    item.SetUnlocked(level == 0 && (isCandidate || saved),
                     level < maximum && _chart->OffersUpgrade(_record.Level(), name, level),
                     {name, level, saved ? saved->SpentCurrency : 0, _costs->NextCostFor(name, level), maximum});
}
}
