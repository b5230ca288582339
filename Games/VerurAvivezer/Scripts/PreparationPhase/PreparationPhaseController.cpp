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
const TweenedIconsTargetKey SingleSummonTargetKey{"td-pc-single-summon"};
const TweenedIconsTargetKey MultiSummonTargetKey{"td-pc-multi-summon"};
const TweenedIconsSourceKey BattleResultSourceKey{"td-preparation-phase-battle-result"};
}

class PreparationPhaseController::MainMenuCallbackHandler final : public MainMenuUIHandle::ICallbacks
{
public:
    MainMenuCallbackHandler(PreparationPhaseController& phase, PreparationState& state) : _phase(phase), _state(state)
    {
    }

    void OnStartBattleButtonPressed() override { _state.IsStartBattleButtonPressed.Set(true); }
    void OnPreviousAgeButtonPressed() override { _phase._enemyAgeSelection.TrySelectPreviousAge(); }
    void OnNextAgeButtonPressed() override { _phase._enemyAgeSelection.TrySelectNextAge(_state.Config); }

    void OnSectionButtonPressed(MainMenuSection section) override
    {
        if (_state.CurrentMainMenuSection.Get() == section)
        {
            return;
        }
        // Whoever comes back to the progression finds it on its first page.
        _state.IsInEvolutionTab.Set(false);
        _phase._dots.ClearDots(section == MainMenuSection::Cards         ? Dots::CardsRelated
                               : section == MainMenuSection::Progression ? Dots::AgeUpgrades
                                                                         : Dots::None);
        _state.CurrentMainMenuSection.Set(section);
    }

private:
    PreparationPhaseController& _phase;
    PreparationState& _state;
};

class PreparationPhaseController::ProgressionUICallbackHandler final : public ProgressionUIHandle::ICallbacks
{
public:
    ProgressionUICallbackHandler(PreparationPhaseController& phase, PreparationState& state)
        : _phase(phase), _state(state)
    {
    }

    void OnPurchaseSecondUnitButton() override { _phase._progression.PurchaseSecondUnit(Age()).Forget(); }
    void OnPurchaseThirdUnitButton() override { _phase._progression.PurchaseThirdUnit(Age()).Forget(); }
    void OnUpgradeFoodProductionButton() override { _phase._progression.UpgradeFoodProduction(Age()).Forget(); }
    void OnUpgradeBaseHealthButton() override { _phase._progression.UpgradeBaseHealth(Age()).Forget(); }
    void OnUnitInfoButton(int slot) override { _phase._progression.ShowUnitInfo(_state.Config, Age(), slot).Forget(); }
    void OnIsInEvolutionTab(bool isInEvolutionTab) override { _state.IsInEvolutionTab.Set(isInEvolutionTab); }
    void OnPremiumCurrencyPressed() override { _phase._universalMeta.OpenShop({"td", "progression-ui"}); }

    void OnEvolveAgeButton() override
    {
        if (const AgeConfig* const next = _state.NextPlayerAge)
        {
            _phase._progression.EvolveAge(Age(), *next).Forget();
        }
    }

private:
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
        _phase._cards.ShowCardDetails(cardIndex, _state.Config, _state.IsForcingFirstCardUpgrade, Lifetime()).Forget();
    }

    void OnSingleSummon() override
    {
        _phase._cards.SummonSingleCard(_state.Config, SingleSummonTargetKey, Lifetime()).Forget();
    }

    void OnMultiSummon() override
    {
        _phase._cards
            .SummonMultipleCards(_state.Config, MultiSummonTargetKey, _state.IsForcingFirstCardSummon, Lifetime())
            .Forget();
    }

    void OnSummonLevelInfo() override { _phase._cards.ShowSummonDetails(_state.Config, Lifetime()).Forget(); }
    void OnPremiumCurrencyPressed() override { _phase._universalMeta.OpenShop({"td", "cards-ui"}); }

private:
    CancellationToken Lifetime() const { return _phase.DestructionToken(); }

    PreparationPhaseController& _phase;
    PreparationState& _state;
};

PreparationPhaseController::PreparationPhaseController(
    BattleSetupController& battleSetup, CardsController& cards, EnemyAgeSelectionController& enemyAgeSelection,
    GameCurrencyController& gameCurrency, NotificationDotsController& dots, PreparationTutorials& tutorials,
    ProgressionController& progression, IHighlightController& highlights, IInterstitialAdsController& interstitials,
    ILoadingScreenController& loadingScreen, IPremiumCurrencyController& premiumCurrency,
    ISaveStateController& saveState, ITargetFrameRateController& frameRates, ITweenedIconsController& tweenedIcons,
    IUIBlockerController& uiBlocker, IUIController& ui, IUniversalMetaController& universalMeta)
    : _battleSetup(battleSetup),
      _cards(cards),
      _enemyAgeSelection(enemyAgeSelection),
      _gameCurrency(gameCurrency),
      _dots(dots),
      _tutorials(tutorials),
      _progression(progression),
      _highlights(highlights),
      _interstitials(interstitials),
      _loadingScreen(loadingScreen),
      _premiumCurrency(premiumCurrency),
      _saveState(saveState),
      _frameRates(frameRates),
      _tweenedIcons(tweenedIcons),
      _uiBlocker(uiBlocker),
      _ui(ui),
      _universalMeta(universalMeta)
{
}

Task<> PreparationPhaseController::Run(const VerurAvivezerConfig& config,
                                       std::optional<BattleResult> previousBattleResult,
                                       MainMenuBattleCoverUIMediator& cover, CancellationToken ct)
{
    const VerurAvivezerSaveState& record = GetVerurAvivezerSaveState(_saveState);
    PreparationState state{config, ReactiveCardsMultipliers::Of(_cards, config), _gameCurrency.CurrentAmount()};
    state.Read(record);
    const Subscription changes = _saveState.SubscribeToChanges<VerurAvivezerSaveState>([&] { state.Read(record); });
    const TaskScope phase(ct);
    FollowEnemyAge(state, cover, phase);

    _frameRates.ResetFrameRateTracking();
    co_await _loadingScreen.HideLoadingScreen(ct);
    co_await ShowScreens(state, previousBattleResult ? previousBattleResult->CoinsPaid() : 0, ct);
    _frameRates.SendFrameRateTrackingReport(VerurAvivezerContext::Id(), "td_preparation_phase");
}

void PreparationPhaseController::FollowEnemyAge(PreparationState& state, MainMenuBattleCoverUIMediator& cover,
                                                const CancellationToken& ct)
{
    _enemyAgeSelection.CurrentSelectedAge().Subscribe(
        ct,
        [this, &state](int index)
        {
            const int unlocked = GetVerurAvivezerSaveState(_saveState).UnlockedEnemyAgeIndex;
            state.HasPreviousAgeButton.Set(index > 0);
            state.HasNextAgeButton.Set(index < std::min(unlocked, state.Config.LastAgeIndex()));
        });
    _enemyAgeSelection.CurrentSelectedAge().OnChange(ct,
                                                     [this, &state, &cover, ct](int index)
                                                     {
                                                         if (const AgeConfig* const age = state.Config.TryGetAge(index))
                                                         {
                                                             SwitchToEnemyAge(*age, cover, ct).Forget();
                                                         }
                                                     });
}

Task<> PreparationPhaseController::SwitchToEnemyAge(const AgeConfig& age, MainMenuBattleCoverUIMediator& cover,
                                                    CancellationToken ct)
{
    const auto block = _uiBlocker.AddUIBlock(UIBlockType::Blocked);
    co_await cover.ShowBattleCover(ct);
    try
    {
        co_await _battleSetup.SwitchEnemyAge(age, ct);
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
    const int battles = GetVerurAvivezerSaveState(_saveState).TotalBattlesCompletedCount;
    ProgressionUICallbackHandler progressionHandler(*this, state);
    CardsUICallbackHandler cardsHandler(*this, state);
    MainMenuCallbackHandler mainMenuHandler(*this, state);

    const auto progression =
        MakeHandle<ProgressionUIHandle>({state, _premiumCurrency, _tweenedIcons, _dots.CurrentActiveDots(),
                                         battles >= config.UnlockEvolutionAfterTotalBattles, progressionHandler});
    const auto cards =
        MakeHandle<CardsUIHandle>({state, _cards.OwnedCards(), _premiumCurrency, _tweenedIcons, SingleSummonTargetKey,
                                   MultiSummonTargetKey, _highlights, cardsHandler});
    const auto mainMenu = MakeHandle<MainMenuUIHandle>({
        .Preparation = state,
        .DisplayedAgeIndex = _enemyAgeSelection.CurrentSelectedAge(),
        .CurrentActiveNotificationDots = _dots.CurrentActiveDots(),
        .IsProgressionLocked = battles < config.UnlockProgressionAfterTotalBattles,
        .IsCardsLocked = battles < config.UnlockCardsAfterTotalBattles,
        .InitialGameCurrencyAmount = state.GameCurrencyAmount.Get() - previousCoins,
        .TweenedIcons = _tweenedIcons,
        .Callbacks = mainMenuHandler,
    });

    // The screens must not outlive their handlers.
    const TaskScope showing(ct);
    _ui.ShowUI(progression, showing).Forget();
    _ui.ShowUI(cards, showing).Forget();
    _ui.ShowUI(mainMenu, showing).Forget();
    co_await WhenAll(cards->WaitUntilShown(ct), progression->WaitUntilShown(ct), mainMenu->WaitUntilShown(ct));
    co_await Prepare(state, previousCoins, ct);
    state.IsPreparationPhaseOver.Set(true);
    co_await WhenAll(progression->WaitUntilHidden(ct), mainMenu->WaitUntilHidden(ct));
}

Task<> PreparationPhaseController::Prepare(PreparationState& state, int previousCoins, CancellationToken ct)
{
    co_await TryShowPreviousBattleResult(previousCoins, ct);
    co_await _universalMeta.HandleAnyPendingProcess(ct);
    if (GetVerurAvivezerSaveState(_saveState).TotalBattlesCompletedCount >
        state.Config.UnlockInterstitialsAfterTotalBattles)
    {
        co_await _interstitials.TryShowAdIfRulesAllow(ct);
    }
    co_await _tutorials.TryRunTutorials(state, ct);
    co_await First(state.IsStartBattleButtonPressed, std::identity{});
    // A press from before the tutorials must not start the battle below an evolution.
    co_await First(_progression.IsAttemptingToEvolve(), std::logical_not<>{});
}

Task<> PreparationPhaseController::TryShowPreviousBattleResult(int coins, CancellationToken ct)
{
    if (coins < 1)
    {
        co_return;
    }
    const auto block = _uiBlocker.AddUIBlock(UIBlockType::Blocked);
    const auto fluent = _frameRates.AddTarget(FrameRate::High);
    ScreenCenterTweenedIconsSource source;
    const Utils::Scope registration = _tweenedIcons.RegisterSource(BattleResultSourceKey, source);
    co_await _tweenedIcons.PlayAnimation(BattleResultSourceKey, GameCurrencyTweenedIcon::TARGET_KEY, coins, ct);
}
}
