/*
 * Sells the menu's two upgrades and offers a start in rage. Both upgrades go through `Buy`, which
 * takes coins or falls back on an advertisement, applies the purchase and returns how it was paid,
 * so that its callers only have to report and show the result. The rage offer is a popup that
 * calls back into `PreGameRageAdWatch`, which fills the rage score and lets `RunRules` start the
 * rage.
 */
#include "Games/DedozIvozir/Scripts/Rules/MenuRules.h"

#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Engine/Core/Log.h"
#include "Games/DedozIvozir/Scripts/Analytics/IDedozIvozirAnalyticsController.h"
#include "Games/DedozIvozir/Scripts/Config/DedozIvozirConfig.h"
#include "Games/DedozIvozir/Scripts/Config/Presentation.h"
#include "Games/DedozIvozir/Scripts/DedozIvozirState.h"
#include "Games/DedozIvozir/Scripts/Rules/RunRules.h"
#include "Games/DedozIvozir/Scripts/Rules/Stage.h"
#include "Games/DedozIvozir/Scripts/SaveState/DedozIvozirSaveState.h"

#include <memory>
#include <optional>
#include <string_view>

namespace Corvalenta::DedozIvozir
{
using DedozIvozirStatic::PurchaseSource;

MenuRules::MenuRules(Stage& stage, RunRules& run, IDedozIvozirAnalyticsController& analytics,
                     IDedozIvozirAdsController& ads, Application::ISaveStateController& saveState)
    : _stage(stage), _state(stage.State), _run(run), _analytics(analytics), _ads(ads), _saveState(saveState)
{
}

// `TCommand` is the change to the save state, built from the number of coins to take. An empty
// result means that nothing was changed.
template <class TCommand>
Task<std::optional<PurchaseSource>> MenuRules::Buy(std::string_view noPriceError, int price, ShowAd showAd)
{
    // Must come before the comparison with the bank, which would treat this marker like a real
    // price.
    if (price == DedozIvozirConfig::NoCost)
    {
        LogError("{}", noPriceError);
        co_return std::nullopt;
    }
    // Decided once, before the advertisement, and used again below. With 50 coins and a price of
    // 80 the advertisement is shown and the command takes 0, even if the bank has grown meanwhile.
    // With 80 coins there is no advertisement and the command takes 80.
    const bool canPay = _state.CoinInBank.Get() >= price;
    if (!canPay && !co_await (_ads.*showAd)(_stage.GameToken))
    {
        co_return std::nullopt;
    }
    _stage.Character->Visuals().PlayerLevelUpEffect();
    _stage.Play(&SoundsConfig::UpgradeSound);
    // The save state changes first and the running values are then matched to it, so the callers
    // find the new level in `_state`.
    _saveState.ModifyState(TCommand{canPay ? price : 0});
    _stage.UpdateRunTimeValuesToMatchConfigsAndSave();
    co_return canPay ? PurchaseSource::in_game_currency : PurchaseSource::advertisement_watch;
}

Task<bool> MenuRules::LevelUpKick()
{
    // Copied before the purchase, because the cost in `_state` may afterwards be that of the next
    // level.
    const int price = _state.CurrentKickLevelCost;
    const auto source =
        co_await Buy<DedozIvozirLevelUpKickCommand>("Tried to level up kick, but the cost has not been configured!",
                                                    price, &IDedozIvozirAdsController::ShowKickLevelUpAd);
    if (source)
    {
        _analytics.KickLevelUpgrade(_state.KickLevel, _state.Level, _state.LevelAttempts, price, _state.CoinInBank,
                                    *source);
    }
    co_return source.has_value();
}

Task<bool> MenuRules::LevelUpWallDistance()
{
    const int price = _state.CurrentWallDistanceLevelCost;
    const auto source = co_await Buy<DedozIvozirLevelUpWallDistanceCommand>(
        "Tried to level up wall distance, but the cost has not been configured!", price,
        &IDedozIvozirAdsController::ShowWallLevelUpAd);
    if (source)
    {
        // The sign on the hard wall is already standing in the level behind the menu, so it has to
        // follow the upgrade.
        _stage.Level().SetHardWallLevelText(_state.HardWallMultiplier);
        _analytics.WallLevelUpgrade(_state.WallDistanceLevel, _state.Level, _state.LevelAttempts, price,
                                    _state.CoinInBank, *source);
    }
    co_return source.has_value();
}

// Keeps a second offer from opening over the first. The comparison relies on the order of the
// values in `UIState`: `Hide` and those after it count as gone.
void MenuRules::RageAdvertisementPopupOpen()
{
    // The offer does not block the menu: while it loads, a quick second tap still reaches the button.
    if (!_rageOffer || _rageOffer->State() >= Application::UIState::Hide)
    {
        _rageOffer = std::make_shared<DedozIvozirRageAdvertisementPopupUIHandle>(*this, _state, _ads.ADLoaded());
        _stage.ShowUIAndForget(_rageOffer);
    }
}

Task<bool> MenuRules::PreGameRageAdWatch()
{
    if (!co_await _ads.ShowRagePregameAd(_stage.GameToken))
    {
        co_return false;
    }
    // `StartRageMode` does not fill the score itself. Later `StartOrContinueLevel` sees the full
    // score and starts the countdown.
    _state.RageScore.Set(_state.MaxRageScore);
    _run.StartRageMode();
    co_return true;
}
}
