#pragma once

#include "Application/Scripts/GameInitialization/GameId.h"
#include "Application/Scripts/SaveState/SaveStateCommand.h"
#include "Engine/Reactive/Event.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Tasks/Task.h"
#include "Utils/Values/BreadCrumb.h"

#include <functional>
#include <vector>

namespace Corvalenta::Application
{
class TweenedIconsSourceKey;
}

namespace Corvalenta::Shared
{
// A game's door to what all games share, and the way to the next game. Docs/GameKit.md shows the usual order of a run.
class IUniversalMetaController
{
public:
    using CreateRunTaskDelegate = std::function<Task<>(CancellationToken ct)>;

    // The player has chosen another game. For games that do not use `RunUntilNextGame`.
    virtual const Event<Application::GameId>& NextGame() const = 0;
    // While a pending pass runs, a view that the meta screen opened is open, or an advertisement is shown.
    virtual const ReadOnlyProperty<bool>& IsBusy() const = 0;
    // While busy, while input is blocked (an Overlay block does not count), and while any blocking screen is open: the
    // game's own and those of press and swipe too. Tells the present value at once, and repeats values.
    virtual Stream<bool> IsGameBlocked() const = 0;

    // Runs the game's loop. When another game has been chosen and its cover is up, the loop is cancelled, without being
    // waited for, and that game is returned. A loop that ends by itself returns this game; its errors pass through.
    virtual Task<Application::GameId> RunUntilNextGame(CreateRunTaskDelegate taskCreator, CancellationToken ct) = 0;

    // Done when the meta screen is shown. It stays until `ct` ends. While `isInFocusMode` says that the player is
    // really playing, its buttons are out of the way and no pending pass runs.
    virtual Task<> OpenUniversalMetaUI(CancellationToken ct) = 0;
    virtual Task<> OpenUniversalMetaUI(ReadOnlyProperty<bool> isInFocusMode, CancellationToken ct) = 0;

    // Between levels: shows the daily reward, the tutorial of the games button, an offer and the question for a rating,
    // where they are due. Skipped while busy or in focus mode. With nothing to show it takes no frame, so a loop that
    // calls it must wait for one itself.
    virtual Task<> HandleAnyPendingProcess(CancellationToken ct) = 0;

    // Books the stars at once. The task is only their flight, usually forgotten; without a source it begins in the
    // middle of the screen.
    virtual Task<> GainStarPassPoints(int amount, Utils::BreadCrumb breadCrumb,
                                      const Application::TweenedIconsSourceKey* tweenedIconsSourceKey,
                                      CancellationToken ct) = 0;
    // True if they were spent; `successCommands` are saved with the payment. Who has too few is offered some.
    virtual Task<bool> TrySpendBoostTokens(int count, std::vector<Application::SaveStateCommand> successCommands,
                                           Utils::BreadCrumb breadCrumb, bool isForcedUsage,
                                           const Application::TweenedIconsSourceKey* tweenedIconsSourceKey,
                                           CancellationToken ct) = 0;
    // `IsBusy` until it has closed.
    virtual void OpenShop(Utils::BreadCrumb source) = 0;

protected:
    ~IUniversalMetaController() = default;
};
}
