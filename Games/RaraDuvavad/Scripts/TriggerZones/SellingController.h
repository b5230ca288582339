#pragma once

#include "Engine/Core/Ref.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Services/Service.h"
#include "Engine/Tasks/Task.h"
#include "Games/RaraDuvavad/Scripts/Analytics/IRaraDuvavadAnalyticsController.h"
#include "Utils/Values/BreadCrumb.h"

namespace Corvalenta::Application
{
class ISaveStateController;
class ITargetFrameRateController;
}

namespace Corvalenta::RaraDuvavad
{
class IEconomyController;
class ILevelController;
class IPlayerCharacterController;
class ITreeController;
struct RaraDuvavadSaveState;
class WoodLogSellTarget;

// Sells the logs that the player carries, one after the other. Only one sale runs at a time. A second call returns at
// once, because the running sale goes on until no log is left.
class SellingController final : public Service
{
public:
    SellingController(Application::ISaveStateController& saveState, IPlayerCharacterController& player,
                      ITreeController& trees, IEconomyController& economy, ILevelController& level,
                      IRaraDuvavadAnalyticsController& analytics, Application::ITargetFrameRateController& frameRates);

    void SetTarget(WoodLogSellTarget& target);
    const ReadOnlyProperty<bool>& IsSellingLogsToSellZone() const { return _isSellingLogsToSellZone; }

    // The sale at the sawmill, which gets faster as it goes on.
    Task<> SellUntilBackpackIsEmpty(CancellationToken ct);
    // A sale from anywhere, at the highest pace from the first log on. `source` names its cause in the reports.
    Task<> SellAllRemainingLogs(Utils::BreadCrumb source, CancellationToken ct);
    Task<> WaitForRunningSale(CancellationToken ct);

    // The pause in seconds after the log with this index, in a sale at the sawmill. The sale itself makes no pause
    // shorter than a sixtieth of a second.
    static double SecondsAfterLog(int index);

private:
    Task<> RunSale(Utils::BreadCrumb source, double (*secondsAfter)(int index), CancellationToken ct);
    bool TrySellFirstWoodStackItem();
    SellingReport Report(const Utils::BreadCrumb& source) const;

    Application::ISaveStateController& _saveState;
    IPlayerCharacterController& _player;
    ITreeController& _trees;
    IEconomyController& _economy;
    ILevelController& _level;
    IRaraDuvavadAnalyticsController& _analytics;
    Application::ITargetFrameRateController& _frameRates;
    const RaraDuvavadSaveState& _record;
    Ref<WoodLogSellTarget> _target;
    Property<bool> _isSelling{false};
    Property<bool> _isSellingLogsToSellZone{false};
};
}
