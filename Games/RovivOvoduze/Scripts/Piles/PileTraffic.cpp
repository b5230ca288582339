/*
 * Runs the moves between piles and carriers as coroutines that loop until a step moves nothing. In
 * each step the counts change and are recorded first, and only then is the animation awaited, so
 * the numbers do not depend on how far the animation gets. Amounts are read anew after each wait,
 * so things that arrive meanwhile are moved too. Analytics get one report with the total when the
 * player's loop ends.
 */
#include "Games/RovivOvoduze/Scripts/Piles/PileTraffic.h"

#include "Application/Scripts/MissionSystem/IMissionSystemController.h"
#include "Application/Scripts/MissionSystem/Mission.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Engine/Math/Numbers.h"
#include "Engine/Tasks/Waits.h"
#include "Games/RovivOvoduze/Scripts/Analytics/RovivOvoduzeAnalyticsController.h"
#include "Games/RovivOvoduze/Scripts/Carrying/CarriedLoad.h"
#include "Games/RovivOvoduze/Scripts/Carrying/ICarrier.h"
#include "Games/RovivOvoduze/Scripts/DudodEvodavConsts.h"
#include "Games/RovivOvoduze/Scripts/Piles/PileOfThings.h"
#include "Games/RovivOvoduze/Scripts/PlayerCharacter/PlayerController.h"
#include "Games/RovivOvoduze/Scripts/Restaurant/RestaurantSounds.h"
#include "Games/RovivOvoduze/Scripts/SaveState/RestaurantCommands.h"
#include "Games/RovivOvoduze/Scripts/SaveState/RestaurantRecord.h"
#include "Games/RovivOvoduze/Scripts/Unlocks/UnlocksController.h"
#include "Utils/Values/AddSaturated.h"

#include <algorithm>

namespace Corvalenta::RovivOvoduze
{
using namespace Application;

PileTraffic::PileTraffic(RestaurantRecord& record, PlayerController& player, UnlocksController& unlocks,
                         RestaurantSounds& sounds, IMissionSystemController& missions,
                         RovivOvoduzeAnalyticsController& analytics)
    : _record(record), _player(player), _unlocks(unlocks), _sounds(sounds), _missions(missions), _analytics(analytics)
{
}

Task<> PileTraffic::Collect(ItemProvider& provider, ICarrier* worker)
{
    // The token is copied into the coroutine, so a later `Setup` does not change a move that has
    // begun. The provider and the carrier are held by reference and must outlive the move.
    return TakeItems(provider, worker ? *worker : _player, _run);
}

Task<> PileTraffic::Deposit(ItemSink& sink, ICarrier* worker)
{
    return PutItems(sink, worker ? *worker : _player, _run);
}

Task<> PileTraffic::CollectMoney(MoneyProvider& provider)
{
    return TakeMoney(provider, _run);
}

Task<> PileTraffic::TakeItems(ItemProvider& provider, ICarrier& carrier, CancellationToken ct)
{
    PileOfThings& pile = provider.Pile();
    int total = 0;
    // The carrier is asked before the pile is touched, and the pile then loses exactly what was
    // accepted. With 10 at a time, 25 things and enough capacity, the steps are 10, 10 and 5. An
    // empty pile or a full carrier gives 0 and ends the loop.
    while (const int taken = carrier.TryToAddItems(std::min(provider.CollectionPerInterval(), pile.Amount()),
                                                   provider.ProvidedItemType()))
    {
        total += taken;
        PileItems items = pile.RemoveFrom(taken);
        _record.Apply(pile.SaveCommand(), SerializationTime::Never);
        co_await carrier.AnimateItemsAdded(std::move(items), total, ct);
        co_await Delay(provider.CollectionInterval());
    }
    if (carrier.IsPlayer() && total > 0)
    {
        _analytics.SendItemsCollected(ToString(provider.ProvidedItemType()), pile.Id(), total);
    }
}

Task<> PileTraffic::PutItems(ItemSink& sink, ICarrier& carrier, CancellationToken ct)
{
    // Kept from before the first removal, because both uses below come after things have left the
    // load.
    const CarryableItemType carried = carrier.Load().Type();
    int moved = 0;
    // An empty load or a sink without room makes the step 0 and ends the loop.
    while (const int step = std::min({sink.DepositPerInterval(), carrier.Load().Count(), sink.Room()}))
    {
        const int given = carrier.TryToRemoveItems(step, sink.ItemType());
        // Load and room are unchanged if the carrier gives nothing, so without this exit the loop
        // would repeat the same step forever.
        if (given == 0)
        {
            break;
        }
        moved += given;
        // Room is reserved before anything flies. The player's transfer returns while things are
        // still in the air, and the next `Room()` must already leave them out.
        sink.Expect(given);
        _record.Apply(sink.SaveCommand(), SerializationTime::Never);
        co_await carrier.TransferToPile(sink, given, moved, ct);
        // Holds only after the step that empties a load of trash, not after each step.
        if (carrier.IsPlayer() && carried == CarryableItemType::Trash && carrier.Load().Count() == 0)
        {
            _unlocks.TryMarkingTrashUnlock();
        }
        co_await Delay(sink.DepositInterval());
    }
    if (carrier.IsPlayer() && moved > 0)
    {
        _analytics.SendItemsDeposited(ToString(carried), sink.Id(), moved);
    }
}

Task<> PileTraffic::TakeMoney(MoneyProvider& provider, CancellationToken ct)
{
    constexpr int smallPile = 5;
    constexpr float takesForBigPile = 3.8f; // four or a few more, because each take is rounded down
    PileOfThings& pile = provider.Pile();
    // The step is set once from the starting amount: 100 gives 26, so the takes are 26, 26, 26 and
    // 22. Small piles use the fixed step instead, because a share such as 3 / 3.8 would round down
    // to 0 and nothing would be taken.
    int step = pile.Amount() < smallPile ? provider.CollectionPerInterval()
                                         : ToInt(static_cast<float>(pile.Amount()) / takesForBigPile);
    int total = 0;
    // The minimum is stored back, so the step can shrink but not grow, even if more money arrives
    // during the loop.
    while ((step = std::min(step, pile.Amount())) > 0)
    {
        PileItems bills = pile.RemoveFrom(step);
        // Saved before the bills fly, so that a player who leaves the game meanwhile loses nothing.
        _record.Apply(pile.SaveCommand());
        // There is no wait between this and the pile's command, so a cancelled move cannot take
        // the money off the pile without crediting it.
        _record.Apply(IncreaseGameCurrencySaveStateCommand{step});
        _missions.AdvanceMission(MissionTypeId{DudodEvodavConsts::EarnMoneyMissionId}, MissionProgress{step}, SaveNow);
        if (total == 0)
        {
            _sounds.Play(&SoundsConfig::MoneyCollectedSound);
        }
        total = Utils::AddSaturated(total, step);
        co_await _player.AnimateMoneyToPlayer(std::move(bills), ct);
        // The amount was credited before the flight. This call waits until the animation has
        // ended.
        _record.UpdateGameCurrencyFromSaveState();
    }
    if (total > 0)
    {
        _analytics.SendMoneyCollected(pile.Id(), total);
    }
}
}
