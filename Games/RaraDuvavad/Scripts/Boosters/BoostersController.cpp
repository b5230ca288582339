/*
 * Runs the boosts that the player starts with a tap: speed and strength for a token, and a magnet
 * for a watched ad, along with the tutorials that lead to their first use. The click handlers
 * start UseBooster or UseMagnet and do not wait for them. A tutorial runs beside them and waits
 * for the event that the tap causes, TokensUsed or _magnetClicked. Both sides share IsForced and
 * _forcingMagnetBoost, which must be set before the tap and may be cleared only after the tap has
 * read them.
 */
#include "Games/RaraDuvavad/Scripts/Boosters/BoostersController.h"

#include "Application/Scripts/Ads/IAdsController.h"
#include "Application/Scripts/BoostPass/BoostPassSaveState.h"
#include "Application/Scripts/BoostPass/IBoostPassController.h"
#include "Application/Scripts/BoostPass/IBoostPassStep.h"
#include "Application/Scripts/BoostTokens/IBoostTokensController.h"
#include "Application/Scripts/Highlight/IHighlightController.h"
#include "Application/Scripts/InterstitialAds/IInterstitialAdsController.h"
#include "Application/Scripts/SaveState/ApplicationSaveState.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Application/Scripts/TweenedIcons/ITweenedIconsController.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/UI/UIElement.h"
#include "Engine/UI/UIElementIdentifier.h"
#include "Games/RaraDuvavad/Scripts/Analytics/IRaraDuvavadAnalyticsController.h"
#include "Games/RaraDuvavad/Scripts/Level/ILevelController.h"
#include "Games/RaraDuvavad/Scripts/PlayerCharacter/IPlayerCharacterController.h"
#include "Games/RaraDuvavad/Scripts/PowerUp/IPowerUpController.h"
#include "Games/RaraDuvavad/Scripts/PremiumCurrencyConversion/IPremiumCurrencyConversionController.h"
#include "Games/RaraDuvavad/Scripts/SaveState/RaraDuvavadCommands.h"
#include "Games/RaraDuvavad/Scripts/SaveState/RaraDuvavadSaveState.h"
#include "Games/RaraDuvavad/Scripts/TriggerZones/SellingController.h"
#include "Games/RaraDuvavad/Scripts/WoodLogs/IWoodLogsController.h"
#include "Shared/Scripts/Joystick/IJoystickController.h"
#include "Shared/Scripts/UniversalMeta/IUniversalMetaController.h"
#include "Utils/Scope.h"
#include "Utils/Values/BreadCrumb.h"

#include <fmt/format.h>
#include <string_view>
#include <utility>

namespace Corvalenta::RaraDuvavad
{
using namespace Application;

namespace
{
// Indexes of levels, which count from 0 in each season.
constexpr int SecondLevel = 1;
constexpr int ThirdLevel = 2;
constexpr int FourthLevel = 3;

// Names both the place of the rewarded ad and the source in the reports.
constexpr const char* MagnetSource = "wc_magnet_powerup";
constexpr double MagnetSeconds = 0.5; // in which the logs jump onto the player's back
constexpr double SecondsWithoutAdsAfterMagnet = 15;

// Gives the first element with this id, or null if there is none. The tutorials check for null and
// then skip their lesson.
UIElement* FindButton(std::string_view id)
{
    const auto found = UIElementIdentifier::FindAll(id);
    return found.empty() ? nullptr : found.front()->Get<UIElement>();
}
}

BoostersController::BoostersController(Services services, CancellationToken lifetime)
    : _services(services), _lifetime(std::move(lifetime)), _record(GetRaraDuvavadSaveState(services.SaveState))
{
    _services.SaveState.SubscribeToChanges<RaraDuvavadSaveState>(this, &BoostersController::UpdateHasLogsForMagnet);
}

void BoostersController::UpdateAvailability()
{
    // On the first level, with index 0, both flags are false. From index 1 on, each also needs its
    // tutorial to be done. Until then, only the tutorials themselves switch the boosts on.
    _areBoostsAvailable.Set(LevelIndex() >= SecondLevel && _record.HasUsedFirstForcedBoostToken);
    _isMagnetBoostAvailable.Set(LevelIndex() >= SecondLevel && _record.HasSeenMagnetTutorial);
    UpdateHasLogsForMagnet();
}

Task<> BoostersController::TryRunBoostTokenTutorial(CancellationToken ct)
{
    // Lives until the coroutine ends, so no interstitial ad can interrupt a lesson, however long
    // the player takes to tap.
    const Utils::Scope noAds = _services.Interstitials.AddInterstitialAdBlock(InterstitialAdBlockType::Blocked);
    // Read once, so all lessons of one run go by the same level. On the third level, a player who
    // has used no forced token yet gets the first, second and third lesson in a row.
    const int index = LevelIndex();
    if (index >= SecondLevel)
    {
        co_await _services.Tokens.TryProvideFreeTutorialTokens(ct);
        // Set before ForceToken looks for the button. UpdateAvailability would still give false
        // here, as the first token is not marked as used yet.
        _areBoostsAvailable.Set(true);
        if (!_record.HasUsedFirstForcedBoostToken &&
            co_await ForceToken(_speed, "first-token", MarkFirstForcedBoostTokenUsedCommand{}, ct))
        {
            // Shown only if the first lesson was completed in this run, not if it was skipped for
            // want of a button or a token.
            _services.Joystick.ShowTutorial();
        }
    }
    if (index >= ThirdLevel && !_record.HasUsedSecondForcedBoostToken)
    {
        co_await ForceToken(_speed, "second-token", MarkSecondForcedBoostTokenUsedCommand{}, ct);
    }
    if (index >= ThirdLevel && !_record.HasUsedThirdForcedBoostToken)
    {
        co_await ForceToken(_strength, "third-token", MarkThirdForcedBoostTokenUsedCommand{}, ct);
    }
    // Spent tokens fill the boost pass. Until the first step of the player's first pass is done, each level from the
    // fourth on begins with these two lessons.
    if (index >= FourthLevel && IsAtStartOfFirstBoostPass())
    {
        // No mark is passed, so nothing is saved and the lesson can come again. The index counts
        // from 0: on the fourth level the steps are "reach-pass-lv3-t1" and "reach-pass-lv3-t2".
        co_await ForceToken(_speed, fmt::format("reach-pass-lv{}-t1", index), std::nullopt, ct);
        co_await ForceToken(_strength, fmt::format("reach-pass-lv{}-t2", index), std::nullopt, ct);
    }
}

Task<> BoostersController::TryRunMagnetBoosterTutorial(CancellationToken ct)
{
    // No lesson while another power-up runs, on the first level, or once it was seen. The last
    // condition keeps a second call from starting the lesson again while the first still waits for
    // the tap.
    if (_services.PowerUps.IsSpeedUpActive().Get() || _services.PowerUps.IsStrengthUpActive().Get() ||
        LevelIndex() < SecondLevel || _record.HasSeenMagnetTutorial || _forcingMagnetBoost.Get())
    {
        co_return;
    }
    _isMagnetBoostAvailable.Set(true);
    UIElement* const button = FindButton("wc-magnet-boost-button");
    if (!button)
    {
        co_return;
    }
    // Must be set before the tap: OnMagnetClicked reads it to decide whether the magnet is free.
    _forcingMagnetBoost.Set(true);
    _services.Highlights.Highlight(ct, {button}).Forget();
    _services.Analytics.SendUseForcedMagnetStart();
    // From here on, leaving the method in whatever way ends the lesson, so the highlight and the
    // forced state cannot stay behind. After a tap, the lesson is first marked as seen and then
    // ended.
    const Utils::Scope tutorial{[this] { EndMagnetTutorial(); }};
    co_await Next(_magnetClicked);
    _services.SaveState.ModifyState(MarkMagnetTutorialAsSeenCommand{});
}

Task<> BoostersController::WaitForMagnet(CancellationToken ct)
{
    // A magnet counts from before its ad until its logs are sold. With two in use, the wait ends
    // only after both are done.
    co_await WaitUntil([this] { return _magnetsInUse == 0; });
}

void BoostersController::OnPremiumCurrencyConversionOfferClicked()
{
    _services.Conversion.TryShowCurrentBadgeOfferPopup();
}

void BoostersController::OnMovementSpeedBoostClicked()
{
    UseBooster(_speed, _lifetime).Forget();
}

void BoostersController::OnStrengthBoostClicked()
{
    UseBooster(_strength, _lifetime).Forget();
}

void BoostersController::OnMagnetClicked()
{
    // Must come before the event. The event lets the tutorial go on, which clears
    // _forcingMagnetBoost, and the free magnet would then ask for an ad. UseMagnet takes the flag
    // by value, so clearing it later does no harm.
    UseMagnet(_forcingMagnetBoost, _lifetime).Forget();
    _magnetClicked.Raise();
}

void BoostersController::UpdateHasLogsForMagnet()
{
    // The magnet has work if logs lie on the ground or on the player's back, as it sells both.
    _hasLogsForMagnet.Set(_services.WoodLogs.SpawnedLogsCount() > 0 || !_record.CollectedLogsTreeTypeIndexes->empty());
}

int BoostersController::LevelIndex() const
{
    // Counts from 0, unlike the level number in the reports, which counts from 1.
    return _services.Level.CurrentLevelIndex();
}

bool BoostersController::IsAtStartOfFirstBoostPass() const
{
    // Without a current step or a saved pass the answer is false. The pass is part of the
    // application's save state, not of this game's record.
    const auto& step = _services.BoostPass.CurrentStep().Get();
    const auto& pass = _services.SaveState.GetCurrentState().BoostPass;
    return step && step->Index() == 0 && pass.Exists() && pass->CompletedPassesCount == 0;
}

Task<bool> BoostersController::ForceToken(Booster& booster, std::string step, std::optional<SaveStateCommand> mark,
                                          CancellationToken ct)
{
    UIElement* const button = FindButton(booster.ButtonId);
    // Without a button or a token the player could not do the step, and the wait below might not
    // end. Nothing is marked then, so a later run can try again.
    if (!button || _services.Tokens.TokensCount().Get() <= 0)
    {
        co_return false;
    }
    _services.Analytics.SendUseForcedBoostTokenStart(step);
    // UseBooster passes this on when it spends the token, so it has to be set before the player
    // can tap.
    booster.IsForced = true;
    _services.Highlights.Highlight(ct, {button}).Forget();
    co_await Next(_services.Tokens.TokensUsed());
    // Marked only once the token is spent. A player who leaves during the lesson gets it again.
    if (mark)
    {
        _services.SaveState.ModifyState(*mark);
    }
    _services.Highlights.RemoveHighlight();
    _services.Analytics.SendUseForcedBoostTokenEnd(step);
    booster.IsForced = false;
    // The event comes out of `UseBooster`, which still blocks the input and has not started the power-up yet.
    co_await NextFrame();
    co_return true;
}

// The reference is still used after the wait, so it must be to a booster that lives on, such as
// the members _speed and _strength, and not to a temporary.
Task<> BoostersController::UseBooster(const Booster& booster, CancellationToken ct)
{
    // If no token is spent, no power-up starts and nothing is reported.
    if (co_await _services.Meta.TrySpendBoostTokens(1, {}, booster.Source, booster.IsForced, &booster.IconSource, ct))
    {
        if (booster.Type == PowerUpType::SpeedBoost)
        {
            _services.PowerUps.ActivateSpeedUp();
        }
        else
        {
            _services.PowerUps.ActivateStrengthUp();
        }
        _services.Analytics.SendPowerupUsed(booster.Type, booster.Source, _record.LevelNumber());
    }
}

Task<> BoostersController::UseMagnet(bool isForced, CancellationToken ct)
{
    ++_magnetsInUse;
    // Counts down on each way out, also when the ad was not watched. Otherwise WaitForMagnet would
    // wait forever.
    const Utils::Scope inUse{[this] { --_magnetsInUse; }};
    if (!isForced && !co_await _services.Ads.ShowPreloadedRewardedAd(MagnetSource, ct))
    {
        co_return;
    }
    {
        // The capacity goes up before the radius, so that logs beyond the normal limit find room
        // as soon as they are pulled. The block ends after the half second and restores the
        // capacity before the sale starts.
        _services.Player.SetToInfiniteCapacity();
        const Utils::Scope pulling{[this] { _services.Player.SetToNormalCapacity(); }};
        _services.WoodLogs.SetToInfiniteCollectionRadius();
        co_await Delay(MagnetSeconds);
    }
    // Reports mark the free use in the tutorial with an "f".
    const Utils::BreadCrumb source = isForced ? Utils::BreadCrumb(MagnetSource, "f") : Utils::BreadCrumb(MagnetSource);
    // Awaited, so the magnet still counts as in use during the sale, and its use is reported only
    // afterwards.
    co_await _services.Selling.SellAllRemainingLogs(source, ct);
    _services.Analytics.SendPowerupUsed(PowerUpType::Magnet, source, _record.LevelNumber());
}

void BoostersController::EndMagnetTutorial()
{
    // Runs on by itself with the controller's lifetime, since the pause must outlast the tutorial
    // that starts it.
    BlockInterstitialAds(SecondsWithoutAdsAfterMagnet, _lifetime).Forget();
    _forcingMagnetBoost.Set(false);
    _services.Highlights.RemoveHighlight();
    _services.Analytics.SendUseForcedMagnetEnd();
}

Task<> BoostersController::BlockInterstitialAds(double seconds, CancellationToken ct)
{
    // The block holds as long as this variable lives, which is until the delay is over. Without a
    // name it would be lifted at once.
    const Utils::Scope noAds = _services.Interstitials.AddInterstitialAdBlock(InterstitialAdBlockType::Blocked);
    co_await Delay(seconds);
}
}
