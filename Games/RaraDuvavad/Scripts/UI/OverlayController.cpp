/*
 * Gathers live state from several services into one `OverlayUIInputs` and opens the overlay with
 * it. Nothing is polled here: streams, properties and references go into the handle, and the
 * overlay follows them by itself after `ShowOverlayUI` has returned. What those references point
 * to must therefore outlive the open overlay. Clicks take the opposite way and go straight to the
 * boosters controller, not back through this class.
 */
#include "Games/RaraDuvavad/Scripts/UI/OverlayController.h"

#include "Application/Scripts/Ads/IAdsController.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Application/Scripts/Time/ITimeController.h"
#include "Application/Scripts/TweenedIcons/ITweenedIconsController.h"
#include "Application/Scripts/UI/IUIController.h"
#include "Application/Scripts/UIBlocker/IUIBlock.h"
#include "Application/Scripts/UIBlocker/IUIBlockerController.h"
#include "Engine/Reactive/Streams.h"
#include "Games/RaraDuvavad/Scripts/Boosters/BoostersController.h"
#include "Games/RaraDuvavad/Scripts/Economy/IEconomyController.h"
#include "Games/RaraDuvavad/Scripts/PlayerCharacter/IPlayerCharacterController.h"
#include "Games/RaraDuvavad/Scripts/PowerUp/IPowerUpController.h"
#include "Games/RaraDuvavad/Scripts/PremiumCurrencyConversion/IPremiumCurrencyConversionController.h"
#include "Games/RaraDuvavad/Scripts/SaveState/RaraDuvavadSaveState.h"
#include "Games/RaraDuvavad/Scripts/UI/OverlayUI.h"
#include "Shared/Scripts/UniversalMeta/IUniversalMetaController.h"

#include <memory>
#include <utility>

namespace Corvalenta::RaraDuvavad
{
using namespace Application;

// The record is looked up once and then kept as a reference, so changes made inside it are seen
// later without another lookup.
OverlayController::OverlayController(ISaveStateController& saveState, IUIController& ui, ITimeController& time,
                                     ITweenedIconsController& tweenedIcons, Shared::IUniversalMetaController& meta,
                                     IAdsController& ads, IUIBlockerController& uiBlocker, IEconomyController& economy,
                                     IPlayerCharacterController& player, IPowerUpController& powerUps,
                                     IPremiumCurrencyConversionController& conversion, BoostersController& boosters,
                                     CancellationToken lifetime)
    : _saveState(saveState),
      _ui(ui),
      _time(time),
      _tweenedIcons(tweenedIcons),
      _meta(meta),
      _ads(ads),
      _uiBlocker(uiBlocker),
      _economy(economy),
      _player(player),
      _powerUps(powerUps),
      _conversion(conversion),
      _boosters(boosters),
      _lifetime(std::move(lifetime)),
      _record(GetRaraDuvavadSaveState(saveState))
{
}

void OverlayController::ShowOverlayUI(const Stream<bool>& isInBuilderMode)
{
    // Reduces the block type to a yes or no. Only `Blocked` counts, so under another type the
    // booster dials run on.
    const auto isInputBlocked =
        Map(_uiBlocker.CurrentBlockType(), [](UIBlockType type) { return type == UIBlockType::Blocked; });
    // The end dates in `Speed` and `Strength` bind to the fields of the save record itself, so a
    // date that changes there shows up in the overlay without a message. The three reasons to
    // freeze the timers are merged into a property, because `BoosterButton` asks for the current
    // value with `Get` instead of reacting to changes.
    OverlayUIInputs inputs{
        .TimeController = _time,
        .TweenedIconsController = _tweenedIcons,
        .CurrentCoinsAmount = _economy.Coins(),
        .IsWoodLogStackFull = _player.IsWoodLogStackFull(),
        .Speed = {_powerUps.IsSpeedUpActive(), _powerUps.SpeedUpDuration(), _record.SpeedUpEndDate},
        .Strength = {_powerUps.IsStrengthUpActive(), _powerUps.StrengthUpDuration(), _record.StrengthUpEndDate},
        .IsPowerUpTimerBlocked = ToProperty(OrLatest(_meta.IsBusy(), _ads.IsShowingAd(), isInputBlocked)),
        .AreBoostButtonsAvailable = _boosters.AreBoostsAvailable(),
        .IsMagnetBoostAvailable = _boosters.IsMagnetBoostAvailable(),
        .IsForcedMagnetTutorial = _boosters.IsForcingMagnetBoost(),
        .HasLogsForMagnet = _boosters.HasLogsForMagnet(),
        .CurrentPremiumCurrencyOffer = _conversion.CurrentBadgeOffer(),
        .IsInBuilderMode = isInBuilderMode,
        .Callbacks = _boosters};
    // The inputs are moved into the handle and must not be used after this. `Forget` drops the
    // task, so the caller does not wait for the overlay to close.
    _ui.ShowUI(std::make_shared<OverlayUIHandle>(std::move(inputs)), _lifetime).Forget();
}
}
