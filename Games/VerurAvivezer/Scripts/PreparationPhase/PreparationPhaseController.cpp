/*
 * Carries the player from one battle to the next. `Run` copies the saved record into a
 * `PreparationState`, repeats that whenever the save changes, and shows three screens bound to
 * this state. Presses come back through the callback handlers, which either write to the state or
 * start work in other services. Meanwhile `Prepare` goes through the coins, popups, an ad and the
 * tutorials in turn, then waits for the battle button. State and handlers live in the coroutine
 * frames of `Run` and `ShowScreens`, so the screens must not outlast those functions.
 */
#include "Games/VerurAvivezer/Scripts/PreparationPhase/PreparationPhaseController.h"

#include "Application/Scripts/Highlight/IHighlightController.h"
#include "Application/Scripts/InterstitialAds/IInterstitialAdsController.h"
#include "Application/Scripts/LoadingScreen/ILoadingScreenController.h"
#include "Application/Scripts/PremiumCurrency/IPremiumCurrencyController.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Application/Scripts/TargetFrameRate/ITargetFrameRateController.h"
#include "Application/Scripts/TweenedIcons/ITweenedIconsController.h"
#include "Application/Scripts/TweenedIcons/TweenedIconsUI.h"
#include "Application/Scripts/UI/IUIController.h"
#include "Application/Scripts/UIBlocker/IUIBlock.h"
#include "Application/Scripts/UIBlocker/IUIBlockerController.h"
#include "Engine/Core/Log.h"
#include "Engine/Tasks/Flows.h"
#include "Engine/Tasks/TaskScope.h"
#include "Games/VerurAvivezer/Scripts/BattlePhase/BattleSetupController.h"
#include "Games/VerurAvivezer/Scripts/Cards/CardsController.h"
#include "Games/VerurAvivezer/Scripts/Cards/UI/CardsUI.h"
#include "Games/VerurAvivezer/Scripts/EnemyAgeSelection/EnemyAgeSelectionController.h"
#include "Games/VerurAvivezer/Scripts/GameCurrency/GameCurrencyController.h"
#include "Games/VerurAvivezer/Scripts/GameCurrency/GameCurrencyTweenedIcon.h"
#include "Games/VerurAvivezer/Scripts/MainMenu/MainMenuUI.h"
#include "Games/VerurAvivezer/Scripts/PreparationPhase/PreparationTutorials.h"
#include "Games/VerurAvivezer/Scripts/PreparationPhase/ProgressionController.h"
#include "Games/VerurAvivezer/Scripts/Progression/UI/ProgressionUI.h"
#include "Games/VerurAvivezer/Scripts/VerurAvivezerContext.h"
#include "Shared/Scripts/UniversalMeta/IUniversalMetaController.h"
#include "Utils/Scope.h"

#include <algorithm>
#include <functional>

namespace Corvalenta::VerurAvivezer
{
using namespace Application;

namespace
{
// The cards screen and the summon calls get the same two keys, so that both sides name the same
// target for the icons.
const TweenedIconsTargetKey SingleSummonTargetKey{"td-pc-single-summon"};
const TweenedIconsTargetKey MultiSummonTargetKey{"td-pc-multi-summon"};
const TweenedIconsSourceKey BattleResultSourceKey{"td-preparation-phase-battle-result"};
}

// Translates presses in the main menu into state changes and age selection. It holds references,
// so it must not outlive the `PreparationState` of the current phase.
class PreparationPhaseController::MainMenuCallbackHandler final : public MainMenuUIHandle::ICallbacks
{
public:
    MainMenuCallbackHandler(PreparationPhaseController& phase, PreparationState& state) : _phase(phase), _state(state)
    {
    }

    // Stays true once set, so a press during an earlier step still counts when `Prepare` gets to
    // its wait.
    void OnStartBattleButtonPressed() override { _state.IsStartBattleButtonPressed.Set(true); }
    void OnPreviousAgeButtonPressed() override { _phase._services.EnemyAgeSelection.TrySelectPreviousAge(); }
    void OnNextAgeButtonPressed() override { _phase._services.EnemyAgeSelection.TrySelectNextAge(_state.Config); }

    void OnSectionButtonPressed(MainMenuSection section) override
    {
        // A press on the open section must change nothing: going on would throw the player out of
        // the evolution tab.
        if (_state.CurrentMainMenuSection.Get() == section)
        {
            return;
        }
        // The progression section always opens on its first page.
        _state.IsInEvolutionTab.Set(false);
        // Opening a section counts as seeing its dots. Cards clears CardSummon | CardUpgrades = 4
        // | 8 = 12, while Progression clears AgeUpgrades (1) alone: a dot for AgeEvolution (2)
        // stays, and `ProgressionController::EvolveAge` clears it after the purchase. The battle
        // section has no dots of its own.
        _phase._services.Dots.ClearDots(section == MainMenuSection::Cards         ? Dots::CardsRelated
                                        : section == MainMenuSection::Progression ? Dots::AgeUpgrades
                                                                                  : Dots::None);
        // Set last, so that whatever reacts to the new section finds the tab already reset.
        _state.CurrentMainMenuSection.Set(section);
    }

private:
    PreparationPhaseController& _phase;
    PreparationState& _state;
};

// Starts purchases without waiting for them. `ProgressionController` runs them with its own
// destruction token, and their outcome reaches the screens through `PreparationState::Read`, not
// through these callbacks.
class PreparationPhaseController::ProgressionUICallbackHandler final : public ProgressionUIHandle::ICallbacks
{
public:
    ProgressionUICallbackHandler(PreparationPhaseController& phase, PreparationState& state)
        : _phase(phase), _state(state)
    {
    }

    void OnPurchaseSecondUnitButton() override { _phase._services.Progression.PurchaseSecondUnit(Age()).Forget(); }
    void OnPurchaseThirdUnitButton() override { _phase._services.Progression.PurchaseThirdUnit(Age()).Forget(); }
    void OnUpgradeFoodProductionButton() override
    {
        _phase._services.Progression.UpgradeFoodProduction(Age()).Forget();
    }
    void OnUpgradeBaseHealthButton() override { _phase._services.Progression.UpgradeBaseHealth(Age()).Forget(); }
    void OnUnitInfoButton(int slot) override
    {
        _phase._services.Progression.ShowUnitInfo(_state.Config, Age(), slot).Forget();
    }
    void OnIsInEvolutionTab(bool isInEvolutionTab) override { _state.IsInEvolutionTab.Set(isInEvolutionTab); }
    void OnPremiumCurrencyPressed() override { _phase._services.UniversalMeta.OpenShop({"td", "progression-ui"}); }

    void OnEvolveAgeButton() override
    {
        // In the last age there is no next one, and the press does nothing.
        if (const AgeConfig* const next = _state.NextPlayerAge)
        {
            _phase._services.Progression.EvolveAge(Age(), *next).Forget();
        }
    }

private:
    // Needs `PreparationState::Read` to have run, which `Run` does before the screens exist. The
    // result refers to the age itself, not to the property, so a purchase that is under way keeps
    // its age even when `PlayerAge` moves on.
    const AgeConfig& Age() const { return *_state.PlayerAge.Get(); }

    PreparationPhaseController& _phase;
    PreparationState& _state;
};

class PreparationPhaseController::CardsUICallbackHandler final : public CardsUIHandle::ICallbacks
{
public:
    CardsUICallbackHandler(PreparationPhaseController& phase, PreparationState& state) : _phase(phase), _state(state) {}

    void OnCardSelect(int cardIndex) override
    {
        // `PreparationTutorials::TeachCardUpgrade` sets this flag while it waits for the first
        // upgrade.
        _phase._services.Cards.ShowCardDetails(cardIndex, _state.Config, _state.IsForcingFirstCardUpgrade, Lifetime())
            .Forget();
    }

    void OnSingleSummon() override
    {
        _phase._services.Cards.SummonSingleCard(_state.Config, SingleSummonTargetKey, Lifetime()).Forget();
    }

    void OnMultiSummon() override
    {
        // `PreparationTutorials::TeachSummon` sets this flag for the free summon of its tutorial.
        _phase._services.Cards
            .SummonMultipleCards(_state.Config, MultiSummonTargetKey, _state.IsForcingFirstCardSummon, Lifetime())
            .Forget();
    }

    void OnSummonLevelInfo() override { _phase._services.Cards.ShowSummonDetails(_state.Config, Lifetime()).Forget(); }
    void OnPremiumCurrencyPressed() override { _phase._services.UniversalMeta.OpenShop({"td", "cards-ui"}); }

private:
    // The controller's token rather than the `ct` of the phase: a summon that has begun is not cut
    // off when the screens close.
    CancellationToken Lifetime() const { return _phase.DestructionToken(); }

    PreparationPhaseController& _phase;
    PreparationState& _state;
};

PreparationPhaseController::PreparationPhaseController(Services services) : _services(services) {}

Task<> PreparationPhaseController::Run(const VerurAvivezerConfig& config,
                                       std::optional<BattleResult> previousBattleResult,
                                       MainMenuBattleCoverUIMediator& cover, CancellationToken ct)
{
    const VerurAvivezerSaveState& record = GetVerurAvivezerSaveState(_services.SaveState);
    PreparationState state{config, ReactiveCardsMultipliers::Of(_services.Cards, config),
                           _services.GameCurrency.CurrentAmount()};
    // The pointers to the ages are null until this first read, and both the callbacks and the
    // tutorials dereference `PlayerAge`.
    state.Read(record);
    // Purchases change the save, and this is what moves the screens on after one. Declared after
    // `state`, which it captures, so that it is destroyed first.
    const Subscription changes =
        _services.SaveState.SubscribeToChanges<VerurAvivezerSaveState>([&] { state.Read(record); });
    // Ends the subscriptions to the enemy's age together with this function, since they capture
    // the local `state`.
    const TaskScope phase(ct);
    FollowEnemyAge(state, cover, phase);

    // The report at the end covers the time from here on, including the hiding of the loading
    // screen.
    _services.FrameRates.ResetFrameRateTracking();
    co_await _services.LoadingScreen.HideLoadingScreen(ct);
    // Without a previous battle the coins are 0, which skips the result animation.
    co_await ShowScreens(state, previousBattleResult ? previousBattleResult->CoinsPaid() : 0, ct);
    _services.FrameRates.SendFrameRateTrackingReport(VerurAvivezerContext::Id(), "td_preparation_phase");
}

// Binds two reactions to the selected age: one keeps the previous and next buttons up to date, the
// other switches the battle to the enemy of that age.
void PreparationPhaseController::FollowEnemyAge(PreparationState& state, MainMenuBattleCoverUIMediator& cover,
                                                const CancellationToken& ct)
{
    _services.EnemyAgeSelection.CurrentSelectedAge().Subscribe(
        ct,
        [this, &state](int index)
        {
            const int unlocked = GetVerurAvivezerSaveState(_services.SaveState).UnlockedEnemyAgeIndex;
            state.HasPreviousAgeButton.Set(index > 0);
            // The lower of two limits wins: with 3 unlocked and a last index of 2, the button is
            // gone at 2, because 2 < 2 is false, though the save would allow 3.
            state.HasNextAgeButton.Set(index < std::min(unlocked, state.Config.LastAgeIndex()));
        });
    // `ct` is copied into the lambda, which can run after this function has returned and its
    // reference parameter is gone.
    _services.EnemyAgeSelection.CurrentSelectedAge().OnChange(ct,
                                                              [this, &state, &cover, ct](int index)
                                                              {
                                                                  // An index without an age in the config leaves the
                                                                  // enemy as it is.
                                                                  if (const AgeConfig* const age =
                                                                          state.Config.TryGetAge(index))
                                                                  {
                                                                      SwitchToEnemyAge(*age, cover, ct).Forget();
                                                                  }
                                                              });
}

// Hides the change behind the battle cover. The order matters: input is blocked first, so that the
// player cannot pick a further age halfway, and the cover is up before the enemy is exchanged.
Task<> PreparationPhaseController::SwitchToEnemyAge(const AgeConfig& age, MainMenuBattleCoverUIMediator& cover,
                                                    CancellationToken ct)
{
    const auto block = _services.UIBlocker.AddUIBlock(UIBlockType::Blocked);
    co_await cover.ShowBattleCover(ct);
    // A failed switch is logged and not passed on, so that the code below still takes the cover
    // away. That code stands outside the `catch` because C++ forbids `co_await` in a handler.
    try
    {
        co_await _services.BattleSetup.SwitchEnemyAge(age, ct);
    }
    catch (const std::exception& error)
    {
        LogError("PreparationPhaseController: The enemy's age stays as it was. {}", error.what());
    }
    co_await cover.HideBattleCover(ct);
}

Task<> PreparationPhaseController::ShowScreens(PreparationState& state, int previousCoins, CancellationToken ct)
{
    const VerurAvivezerConfig& config = state.Config;
    // Read once, so what is locked stays fixed while the screens are open.
    const int battles = GetVerurAvivezerSaveState(_services.SaveState).TotalBattlesCompletedCount;
    ProgressionUICallbackHandler progressionHandler(*this, state);
    CardsUICallbackHandler cardsHandler(*this, state);
    MainMenuCallbackHandler mainMenuHandler(*this, state);

    const auto progression = MakeHandle<ProgressionUIHandle>(
        {state, _services.PremiumCurrency, _services.TweenedIcons, _services.Dots.CurrentActiveDots(),
         battles >= config.UnlockEvolutionAfterTotalBattles, progressionHandler});
    const auto cards = MakeHandle<CardsUIHandle>({state, _services.Cards.OwnedCards(), _services.PremiumCurrency,
                                                  _services.TweenedIcons, SingleSummonTargetKey, MultiSummonTargetKey,
                                                  _services.Highlights, cardsHandler});
    // The amount already holds the coins of the last battle, so the counter starts below it: with
    // 150 saved and 50 won it begins at 100, and the icons bring the other 50. A section opens at
    // its threshold: with 3 set for the cards, 2 battles give 2 < 3 and a lock, 3 battles do not.
    const auto mainMenu = MakeHandle<MainMenuUIHandle>({
        .Preparation = state,
        .DisplayedAgeIndex = _services.EnemyAgeSelection.CurrentSelectedAge(),
        .CurrentActiveNotificationDots = _services.Dots.CurrentActiveDots(),
        .IsProgressionLocked = battles < config.UnlockProgressionAfterTotalBattles,
        .IsCardsLocked = battles < config.UnlockCardsAfterTotalBattles,
        .InitialGameCurrencyAmount = state.GameCurrencyAmount.Get() - previousCoins,
        .TweenedIcons = _services.TweenedIcons,
        .Callbacks = mainMenuHandler,
    });

    // Ends with this function, because the screens use the callback handlers above.
    const TaskScope showing(ct);
    _services.UI.ShowUI(progression, showing).Forget();
    _services.UI.ShowUI(cards, showing).Forget();
    _services.UI.ShowUI(mainMenu, showing).Forget();
    // All three have to be visible before `Prepare`, because the coin icons and the tutorials need
    // elements on them.
    co_await WhenAll(cards->WaitUntilShown(ct), progression->WaitUntilShown(ct), mainMenu->WaitUntilShown(ct));
    co_await Prepare(state, previousCoins, ct);
    state.IsPreparationPhaseOver.Set(true);
    co_await WhenAll(progression->WaitUntilHidden(ct), mainMenu->WaitUntilHidden(ct));
}

// Runs what is due one after the other, so that coins, popups, ad and tutorials do not overlap.
// The tutorials come last because they wait for presses on the menu, which the steps before might
// cover.
Task<> PreparationPhaseController::Prepare(PreparationState& state, int previousCoins, CancellationToken ct)
{
    co_await TryShowPreviousBattleResult(previousCoins, ct);
    co_await _services.UniversalMeta.HandleAnyPendingProcess(ct);
    if (GetVerurAvivezerSaveState(_services.SaveState).TotalBattlesCompletedCount >
        state.Config.UnlockInterstitialsAfterTotalBattles)
    {
        co_await _services.Interstitials.TryShowAdIfRulesAllow(ct);
    }
    co_await _services.Tutorials.TryRunTutorials(state, ct);
    // Waits for the value to become true. If it is true already, the wait ends at once.
    co_await First(state.IsStartBattleButtonPressed, std::identity{});
    // The player may have pressed the battle button before the tutorials. The battle must not start while the evolution
    // is still running.
    co_await First(_services.Progression.IsAttemptingToEvolve(), std::logical_not<>{});
}

// Plays the coins from the centre of the screen into the counter. It does not pay them out: the
// save holds them by now, and this is display alone.
Task<> PreparationPhaseController::TryShowPreviousBattleResult(int coins, CancellationToken ct)
{
    // Covers both a missing previous battle and one that paid nothing.
    if (coins < 1)
    {
        co_return;
    }
    const auto block = _services.UIBlocker.AddUIBlock(UIBlockType::Blocked);
    const auto fluent = _services.FrameRates.AddTarget(FrameRate::High);
    ScreenCenterTweenedIconsSource source;
    // The source has to outlive its registration, hence the order of these two locals. Both last
    // until the animation has ended.
    const Utils::Scope registration = _services.TweenedIcons.RegisterSource(BattleResultSourceKey, source);
    co_await _services.TweenedIcons.PlayAnimation(BattleResultSourceKey, GameCurrencyTweenedIcon::TARGET_KEY, coins,
                                                  ct);
}
}
