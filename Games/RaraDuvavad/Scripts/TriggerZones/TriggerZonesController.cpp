/*
 * Connects the trigger zones of a loaded level with selling, upgrading and the way to the next
 * level. SetupAfterSceneLoad has to run for a scene before the zones do anything, because it
 * fetches the engine that holds them and subscribes to it. A step into the sell zone starts a
 * sale, one into the upgrade zone opens the upgrade screen, and one into the next level zone
 * raises an event for whoever waits for it. The screen reports clicks back through the callbacks,
 * which lead to the economy or the currency conversion. Sales, purchases and the screen itself run
 * under _lifetime.
 */
#include "Games/RaraDuvavad/Scripts/TriggerZones/TriggerZonesController.h"

#include "Application/Scripts/Haptics/IHapticsController.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Application/Scripts/TweenedIcons/ITweenedIconsController.h"
#include "Application/Scripts/UI/IUIController.h"
#include "Engine/Reactive/Streams.h"
#include "Games/RaraDuvavad/Scripts/Analytics/IRaraDuvavadAnalyticsController.h"
#include "Games/RaraDuvavad/Scripts/Level/ILevelController.h"
#include "Games/RaraDuvavad/Scripts/PlayerCharacter/IPlayerCharacterController.h"
#include "Games/RaraDuvavad/Scripts/PremiumCurrencyConversion/IPremiumCurrencyConversionController.h"
#include "Games/RaraDuvavad/Scripts/SaveState/RaraDuvavadSaveState.h"
#include "Games/RaraDuvavad/Scripts/TriggerZones/SellingController.h"
#include "Games/RaraDuvavad/Scripts/TriggerZones/TriggerZonesEngine.h"
#include "Shared/Scripts/SceneEngines/ISceneEnginesController.h"
#include "Shared/Scripts/WaypointGuide/IWaypointGuideController.h"
#include "Shared/Scripts/WaypointGuide/WaypointGuideTarget.h"
#include "Utils/Scene/ScopedValue.h"
#include "Utils/Scope.h"

#include <memory>
#include <utility>

namespace Corvalenta::RaraDuvavad
{
using namespace Application;

namespace
{
// The time in seconds that AddWaypoint hands to Quiet. It is the same for all waypoints, so a
// change from one goal to the next treats both alike.
constexpr double SecondsUntilCompassTurns = 0.2;
}

// _record is bound here once as a reference into the save state. Its level number is read anew at
// each report, so it need not be fetched again after a scene load.
TriggerZonesController::TriggerZonesController(Shared::ISceneEnginesController& sceneEngines, IUIController& ui,
                                               IPlayerCharacterController& player, SellingController& selling,
                                               ISaveStateController& saveState, IEconomyController& economy,
                                               ILevelController& level, Shared::IWaypointGuideController& waypoints,
                                               IHapticsController& haptics, IRaraDuvavadAnalyticsController& analytics,
                                               IPremiumCurrencyConversionController& conversion,
                                               ITweenedIconsController& tweenedIcons,
                                               Shared::IJoystickController& joystick, CancellationToken lifetime)
    : _sceneEngines(sceneEngines),
      _ui(ui),
      _player(player),
      _selling(selling),
      _saveState(saveState),
      _economy(economy),
      _level(level),
      _waypoints(waypoints),
      _haptics(haptics),
      _analytics(analytics),
      _conversion(conversion),
      _tweenedIcons(tweenedIcons),
      _joystick(joystick),
      _lifetime(std::move(lifetime)),
      _record(GetRaraDuvavadSaveState(saveState))
{
}

void TriggerZonesController::SetupAfterSceneLoad()
{
    // The waypoints added for the scene before have to leave the guide before SetupGuidance adds
    // the new ones. std::exchange empties the list at once, so the loop runs over a copy and the
    // list is ready for the new entries. On the first call it is empty and nothing happens.
    for (const auto& waypoint : std::exchange(_addedWaypoints, {}))
    {
        _waypoints.RemoveWaypoint(waypoint);
    }
    _engine = _sceneEngines.RequireEngineAtSceneRoot<TriggerZonesEngine>();
    _selling.SetTarget(_engine->SellTarget());
    _engine->IsPlayerInNextLevelZone().Subscribe(this,
                                                 [this](bool isInside)
                                                 {
                                                     if (isInside)
                                                     {
                                                         _nextLevelZoneEntered.Raise();
                                                     }
                                                 });
    _engine->IsPlayerInSellZone().Subscribe(this,
                                            [this](bool isInside)
                                            {
                                                if (isInside)
                                                {
                                                    // Nobody waits for the sale, so the task is let go.
                                                    // Stepping out and in again during a sale does no
                                                    // harm, because a second call returns at once while
                                                    // the first goes on.
                                                    _selling.SellUntilBackpackIsEmpty(_lifetime).Forget();
                                                }
                                            });
    _engine->IsPlayerInUpgradeZone().Subscribe(this, &TriggerZonesController::OnUpgradeZoneChanged);
    // Needs _engine, which provides the waypoints and the objects that are switched on and off.
    SetupGuidance();
}

Task<> TriggerZonesController::WaitUntilPlayerEnteredNextLevelZone(CancellationToken ct)
{
    co_await Next(_nextLevelZoneEntered);
}

void TriggerZonesController::OnUpgradeStrength(bool byAd)
{
    Upgrade(&IEconomyController::UpgradeStrength, byAd).Forget();
}

void TriggerZonesController::OnUpgradeCapacity(bool byAd)
{
    Upgrade(&IEconomyController::UpgradeCapacity, byAd).Forget();
}

// Stops only the animation of the table. The screen closes itself, and _isPlayerInUpgradeZone
// stays true, so the screen does not open again until the zone reports a new entry.
void TriggerZonesController::OnClose()
{
    if (_engine)
    {
        _engine->PlayUpgradeTableActiveAnimation(false);
    }
}

// The purchase runs under _lifetime and not under the token of the screen, so it is not tied to
// how long the screen exists.
Task<bool> TriggerZonesController::OnConvertPremiumCurrency(CancellationToken ct)
{
    co_return co_await _conversion.TryPurchaseCurrentUpgradePopupOffer(_lifetime);
}

void TriggerZonesController::SetupGuidance()
{
    const auto isComplete = Map(_level.LevelProgress(), [](float progress) { return progress >= 1; });
    // The conditions exclude one another, so at most one of the three waypoints is a goal. With a
    // full stack and progress 0.6, mustSell is true and the upgrade waypoint is held back even if
    // the coins suffice. At progress 1, isComplete turns off both others.
    const auto mustSell = AndLatest(_player.IsWoodLogStackFull(), NotLatest(isComplete));
    // One affordable upgrade is enough. With 50 coins, a strength cost of 80 and a capacity cost
    // of 40 the result is true, but it turns false once the capacity is at its maximum. Strength
    // has no such limit.
    const auto canUpgrade =
        CombineLatest([](int coins, int strengthCost, int capacityCost, bool isAtMax)
                      { return coins >= strengthCost || (coins >= capacityCost && !isAtMax); }, _economy.Coins(),
                      _economy.StrengthUpgradeCost(), _economy.CapacityUpgradeCost(), _player.HasReachedMaxCapacity());

    AddWaypoint(_engine->NextLevelZoneWaypoint(), isComplete);
    AddWaypoint(_engine->SellZoneWaypoint(), mustSell);
    AddWaypoint(_engine->UpgradeZoneWaypoint(), AndLatest(canUpgrade, NotLatest(isComplete), NotLatest(mustSell)));
    isComplete.Subscribe(_engine.Get(), &TriggerZonesEngine::SetNextLevelZoneActive);
    // Follows canUpgrade alone, so the effect at the workbench can show while the waypoint leads
    // to the sawmill or to the next level.
    canUpgrade.Subscribe(_engine.Get(), &TriggerZonesEngine::SetUpgradeEffectActive);
}

void TriggerZonesController::AddWaypoint(Shared::IWaypointGuideTarget& target, const Stream<bool>& isGoal)
{
    _addedWaypoints.emplace_back(target);
    _waypoints.AddWaypoint(target);
    // A waypoint is a goal only while waypoints are allowed as well. Distinct stands inside Quiet
    // so that a repeated equal value, such as a change of isGoal while waypoints are not allowed,
    // does not count as a change.
    target.Setup(Quiet(Distinct(AndLatest(isGoal, _areWaypointsAllowed)), SecondsUntilCompassTurns));
}

void TriggerZonesController::OnUpgradeZoneChanged(bool isInside)
{
    // Has to be set before the screen opens, because the screen watches this property and gets
    // ready to close when it reads false.
    _isPlayerInUpgradeZone.Set(isInside);
    if (_engine)
    {
        _engine->PlayUpgradeTableActiveAnimation(isInside);
    }
    // The player can leave and come back while the old screen is still closing. The flag keeps a
    // second screen from opening on top of it.
    if (isInside && !_isUpgradeUIOpen.Get())
    {
        ShowUpgradeUI(_lifetime).Forget();
    }
}

Task<> TriggerZonesController::ShowUpgradeUI(CancellationToken ct)
{
    // Holds the flag at true until this task ends, also if ShowUI throws. Without the reset the
    // screen could never open again.
    const Utils::Scope open = Utils::ScopedValue(_isUpgradeUIOpen, true);
    // Costs and offers are brought up to date before the handle is built, so the screen starts
    // with the present values.
    _economy.UpdateUpgradeCosts();
    _conversion.UpdateOffers();
    // The card needs a maximum to watch, but strength can be raised without end.
    const ReadOnlyProperty<bool> neverAtMaximum(false);
    const auto handle = std::make_shared<UpgradeUIHandle>(
        UpgradeUIInputs{.CoinsAmount = _economy.Coins(),
                        .Strength = {_player.CurrentStrength(), _player.NextStrength(), _economy.StrengthUpgradeCost(),
                                     _economy.StrengthUpgradeByAd(), neverAtMaximum},
                        .Capacity = {_player.CurrentCapacity(), _player.NextCapacity(), _economy.CapacityUpgradeCost(),
                                     _economy.CapacityUpgradeByAd(), _player.HasReachedMaxCapacity()},
                        .IsPlayerInUpgradeZone = _isPlayerInUpgradeZone,
                        .CurrencyConversionOffer = _conversion.CurrentUpgradePopupOffer(),
                        .TweenedIcons = _tweenedIcons,
                        .Joystick = _joystick,
                        .Callbacks = *this});
    _analytics.SendUpgradeUIOpen(_record.LevelNumber(), _level.CurrentLevelProgress());
    co_await _ui.ShowUI(handle, ct);
    // Sent once ShowUI is over. The progress is read again here, since the game may have gone on
    // behind the screen.
    _analytics.SendUpgradeUIClose(_record.LevelNumber(), _level.CurrentLevelProgress());
}

// Shared by both upgrades, with `buy` naming the method of the economy to call. The haptic
// feedback answers the touch at once, while the effect on the player waits for a purchase that has
// gone through.
Task<> TriggerZonesController::Upgrade(Purchase buy, bool byAd)
{
    _haptics.MediumFeedback();
    if (co_await (_economy.*buy)(byAd, _lifetime))
    {
        _player.PlayUpgradeEffect();
    }
}
}
