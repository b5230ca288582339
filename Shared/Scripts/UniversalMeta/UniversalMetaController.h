/*
 * Declares the service through which a game reaches the meta screen, its flows and the controllers
 * of the shell. It borrows all of these, and its own state is small: the id of its game, the event
 * for a requested game and the registrations of icon sources. `Initialize` has to run before
 * requests for another game are noticed and before icons can fly from the default source, and
 * `Dispose` gives the registrations back.
 */
#pragma once

#include "Application/Scripts/TweenedIcons/ITweenedIconsController.h"
#include "Engine/Services/Service.h"
#include "Shared/Scripts/UniversalMeta/IUniversalMetaController.h"
#include "Utils/Scope.h"

namespace Corvalenta::Application
{
class IAdsController;
class IBoostPassController;
class IBoostTokensController;
class IGameInfoProvider;
class IGameSelectionController;
class ILoadingScreenController;
class IMissionRoadController;
class IUIBlockerController;
class IUIController;
}

namespace Corvalenta::Shared
{
class BusyLocks;
class MetaScreen;
class MetaScreenFlows;
class PendingProcesses;

class UniversalMetaController final : public Service,
                                      public IUniversalMetaController,
                                      public IInitializable,
                                      public IDisposable
{
public:
    // Holds nothing but references, so copying it copies no service, and each service has to
    // outlive the controller.
    struct Services
    {
        BusyLocks& Locks;
        MetaScreen& Screen;
        MetaScreenFlows& Flows;
        PendingProcesses& Pending;
        Application::IAdsController& Ads;
        Application::IBoostPassController& BoostPass;
        Application::IBoostTokensController& BoostTokens;
        Application::IGameSelectionController& GameSelection;
        Application::IGameInfoProvider& GameInfos;
        Application::ILoadingScreenController& LoadingScreen;
        Application::IMissionRoadController& MissionRoad;
        Application::ITweenedIconsController& TweenedIcons;
        Application::IUIBlockerController& UIBlocker;
        Application::IUIController& UI;
    };

    UniversalMetaController(Services services, Application::GameId gameId, CancellationToken lifetime);

    void Initialize() override;
    // Destroys the scopes and with them the registrations made in `Initialize`. The source object
    // behind them is static and stays.
    void Dispose() override { _iconSources.clear(); }

    // Raised as soon as the player has chosen, so subscribers hear of it before the loading screen
    // is shown.
    const Event<Application::GameId>& NextGame() const override { return _nextGame; }
    const ReadOnlyProperty<bool>& IsBusy() const override;
    Stream<bool> IsGameBlocked() const override;
    // The result is the id of the game to run next. It is this game's own id if the loop ends
    // without another choice, so a caller has to expect the same game again.
    Task<Application::GameId> RunUntilNextGame(CreateRunTaskDelegate taskCreator, CancellationToken ct) override;
    Task<> OpenUniversalMetaUI(CancellationToken ct) override;
    Task<> OpenUniversalMetaUI(ReadOnlyProperty<bool> isInFocusMode, CancellationToken ct) override;
    Task<> HandleAnyPendingProcess(CancellationToken ct) override;
    // The source key may be null, and the icons then fly from the default source. The same holds
    // for `TrySpendBoostTokens`.
    Task<> GainStarPassPoints(int amount, Utils::BreadCrumb breadCrumb,
                              const Application::TweenedIconsSourceKey* tweenedIconsSourceKey,
                              CancellationToken ct) override;
    // The result is false if the tokens were not spent, and no icons fly in that case.
    Task<bool> TrySpendBoostTokens(int count, std::vector<Application::SaveStateCommand> successCommands,
                                   Utils::BreadCrumb breadCrumb, bool isForcedUsage,
                                   const Application::TweenedIconsSourceKey* tweenedIconsSourceKey,
                                   CancellationToken ct) override;
    void OpenShop(Utils::BreadCrumb source) override;

private:
    void TrySwitchToNextGame(const Application::GameId& gameId);
    Task<Application::GameId> WaitForNextGameAndShowLoadingScreen(std::shared_ptr<bool> isChosen, CancellationToken ct);
    // Gets the flag as const, since only the waiting branch may set it.
    Task<Application::GameId> RunLoop(CreateRunTaskDelegate loop, std::shared_ptr<const bool> isChosen,
                                      CancellationToken ct);
    Task<> FlyIcons(const Application::TweenedIconsSourceKey* source, const Application::TweenedIconsTargetKey& target,
                    int amount, CancellationToken ct);

    Services _services;
    // Requests are compared with it, gained points are booked under it, and a loop that ends by
    // itself returns it.
    Application::GameId _gameId;

    Event<Application::GameId> _nextGame;
    // Shared by all calls of `OpenUniversalMetaUI` without a flag, because `MetaScreenState` follows each flag that it
    // is given until the game ends.
    ReadOnlyProperty<bool> _neverInFocusMode{false};
    Application::TweenedIconsSourceKey _defaultTweenedIconSourceKey;
    std::vector<Utils::Scope> _iconSources;
};
}
