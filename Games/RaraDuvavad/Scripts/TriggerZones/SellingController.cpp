/*
 * Sells the carried logs one by one, with a pause after each, until the player has none left. Both
 * ways to sell end in `RunSale` and differ in their rhythm and in the source that is reported.
 * `_isSelling` is shared by them and admits one sale at a time. `SetTarget` must be called first,
 * as nothing is sold without a target.
 */
#include "Games/RaraDuvavad/Scripts/TriggerZones/SellingController.h"

#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Application/Scripts/TargetFrameRate/ITargetFrameRateController.h"
#include "Engine/Tasks/Beat.h"
#include "Engine/Tasks/Waits.h"
#include "Games/RaraDuvavad/Scripts/Economy/IEconomyController.h"
#include "Games/RaraDuvavad/Scripts/Level/ILevelController.h"
#include "Games/RaraDuvavad/Scripts/PlayerCharacter/IPlayerCharacterController.h"
#include "Games/RaraDuvavad/Scripts/SaveState/RaraDuvavadSaveState.h"
#include "Games/RaraDuvavad/Scripts/Tree/ITreeController.h"
#include "Games/RaraDuvavad/Scripts/TriggerZones/TriggerZonesEngine.h"
#include "Utils/Scene/ScopedValue.h"
#include "Utils/Scope.h"

#include <algorithm>
#include <utility>
#include <vector>

namespace Corvalenta::RaraDuvavad
{
using namespace Application;

namespace
{
// All pauses between two logs are at least this long, in seconds. Otherwise a whole load could leave in a single frame.
constexpr double ShortestPause = 1.0 / 60;
}

SellingController::SellingController(ISaveStateController& saveState, IPlayerCharacterController& player,
                                     ITreeController& trees, IEconomyController& economy, ILevelController& level,
                                     IRaraDuvavadAnalyticsController& analytics, ITargetFrameRateController& frameRates)
    : _saveState(saveState),
      _player(player),
      _trees(trees),
      _economy(economy),
      _level(level),
      _analytics(analytics),
      _frameRates(frameRates),
      _record(GetRaraDuvavadSaveState(saveState))
{
}

void SellingController::SetTarget(WoodLogSellTarget& target)
{
    _target = target;
}

Task<> SellingController::SellUntilBackpackIsEmpty(CancellationToken ct)
{
    // A call during a running sale returns at once instead of queueing. Callers that need the end
    // of that sale can await `WaitForRunningSale`.
    if (!_isSelling.Get())
    {
        // Set only for sales at the zone, in addition to `_isSelling`, and held until the sale is
        // over.
        const Utils::Scope atSellZone = Utils::ScopedValue(_isSellingLogsToSellZone, true);
        co_await RunSale("sell-zone", &SecondsAfterLog, ct);
    }
}

Task<> SellingController::SellAllRemainingLogs(Utils::BreadCrumb source, CancellationToken ct)
{
    if (!_isSelling.Get())
    {
        co_await RunSale(std::move(source), [](int) { return ShortestPause; }, ct);
    }
}

Task<> SellingController::WaitForRunningSale(CancellationToken ct)
{
    co_await WaitUntil([this] { return !_isSelling.Get(); });
}

// Indexes 0 to 5 give 0.08 seconds, index 15 gives 0.045, and 25 or more give 0.01. `RunSale`
// raises the result to `ShortestPause`, which takes effect from index 24.
double SellingController::SecondsAfterLog(int index)
{
    // The first pauses are equally long. Then they get shorter and shorter, until the shortest length is reached.
    return 0.08 - 0.07 * std::clamp(index - 5, 0, 20) / 20;
}

Task<> SellingController::RunSale(Utils::BreadCrumb source, double (*secondsAfter)(int index), CancellationToken ct)
{
    const Utils::Scope selling = Utils::ScopedValue(_isSelling, true);
    // Held in a local so that the request for a high frame rate lasts as long as the sale.
    const auto highFrameRate = _frameRates.AddTarget(FrameRate::High);
    _analytics.SendStartSellLogs(Report(source));
    // A `Delay` lasts at least a frame: on a slow machine, a large load would take ten seconds to sell.
    Beat beat;
    // The log is sold before the pause, so the first one leaves immediately, and an empty stack
    // ends the loop without a further wait.
    for (int index = 0; TrySellFirstWoodStackItem(); ++index)
    {
        co_await beat.Next(std::max(secondsAfter(index), ShortestPause));
    }
    _analytics.SendStopSellLogs(Report(source));
}

bool SellingController::TrySellFirstWoodStackItem()
{
    if (!_target || !_player.TryPopFirstWoodStackItem(*_target))
    {
        return false;
    }
    // The entry on top is read and priced before `SellWoodLog` is called, because `carried` refers
    // to the live record. If the record is empty although a log was popped, nothing is paid, but
    // the sale goes on.
    if (const std::vector<int>& carried = *_record.CollectedLogsTreeTypeIndexes; !carried.empty())
    {
        _economy.SellWoodLog(_trees.GetCoinRewardForTreeTypeLog({carried.back()}));
    }
    return true;
}

// Called at the start and at the end of a sale. It reads the current values each time, so the two
// reports can differ in the number of logs and the progress.
SellingReport SellingController::Report(const Utils::BreadCrumb& source) const
{
    return {_record.LevelNumber(), static_cast<int>(_record.CollectedLogsTreeTypeIndexes->size()),
            _player.GetCurrentCapacity(), _level.CurrentLevelProgress(), source};
}
}
