/*
 * Declares the service that leads from one battle to the next and the services it draws on. `Run`
 * is the one public step: it calls `FollowEnemyAge` to react to the chosen enemy, then
 * `ShowScreens`, which opens the menus and hands over to `Prepare` for the sequence up to the
 * battle button. A single `PreparationState` is passed by reference through these calls and is not
 * kept as a member, so each phase starts afresh.
 */
#pragma once

#include "Engine/Services/Service.h"
#include "Engine/Tasks/Task.h"
#include "Games/VerurAvivezer/Scripts/BattlePhase/BattleResult.h"
#include "Games/VerurAvivezer/Scripts/PreparationPhase/PreparationState.h"
#include "Games/VerurAvivezer/Scripts/Shell.h"

#include <optional>

namespace Corvalenta::VerurAvivezer
{
class BattleSetupController;
class EnemyAgeSelectionController;
class GameCurrencyController;
class MainMenuBattleCoverUIMediator;
class NotificationDotsController;
class PreparationTutorials;
class ProgressionController;

// Runs the time between two battles: the main menu with its sections, the coins of the last battle, and popups and
// tutorials that are due.
class PreparationPhaseController final : public Service
{
public:
    // Bundles the dependencies as references. A copy refers to the same services, which must
    // outlive the controller.
    struct Services
    {
        BattleSetupController& BattleSetup;
        CardsController& Cards;
        EnemyAgeSelectionController& EnemyAgeSelection;
        GameCurrencyController& GameCurrency;
        IHighlightController& Highlights;
        PreparationTutorials& Tutorials;
        ProgressionController& Progression;
        IInterstitialAdsController& Interstitials;
        ILoadingScreenController& LoadingScreen;
        NotificationDotsController& Dots;
        IPremiumCurrencyController& PremiumCurrency;
        ISaveStateController& SaveState;
        ITargetFrameRateController& FrameRates;
        ITweenedIconsController& TweenedIcons;
        IUIBlockerController& UIBlocker;
        IUIController& UI;
        IUniversalMetaController& UniversalMeta;
    };

    explicit PreparationPhaseController(Services services);

    // Returns when the player has pressed the battle button and the screens have closed.
    Task<> Run(const VerurAvivezerConfig& config, std::optional<BattleResult> previousBattleResult,
               MainMenuBattleCoverUIMediator& cover, CancellationToken ct);

private:
    // Nested so that they may use the private `_services`.
    class MainMenuCallbackHandler;
    class ProgressionUICallbackHandler;
    class CardsUICallbackHandler;

    // Returns at once. The subscriptions it makes last until `ct` is cancelled, so `state` and
    // `cover` must live that long.
    void FollowEnemyAge(PreparationState& state, MainMenuBattleCoverUIMediator& cover, const CancellationToken& ct);
    Task<> SwitchToEnemyAge(const AgeConfig& age, MainMenuBattleCoverUIMediator& cover, CancellationToken ct);
    Task<> ShowScreens(PreparationState& state, int previousCoins, CancellationToken ct);
    Task<> Prepare(PreparationState& state, int previousCoins, CancellationToken ct);
    Task<> TryShowPreviousBattleResult(int coins, CancellationToken ct);

    Services _services;
};
}
