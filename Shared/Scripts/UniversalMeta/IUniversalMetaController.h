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
// A value for the parameter `tweenedIconsSourceKey`: stars and tokens start to fly from there.
constexpr const Application::TweenedIconsSourceKey* FromMiddleOfScreen = nullptr;

// Gives a game what all games share (the meta screen, stars, tokens, the shop), and tells it when the player wants to
// leave for another game. Docs/GameKit.md shows the usual order of a run.
class IUniversalMetaController
{
public:
    using CreateRunTaskDelegate = std::function<Task<>(CancellationToken ct)>;

    // Raised when the player has chosen another game. Only games that do not use `RunUntilNextGame` need this.
    virtual const Event<Application::GameId>& NextGame() const = 0;
    // True while `HandleAnyPendingProcess` shows something, while a view is open that the player opened from the meta
    // screen, and while an advertisement is shown.
    virtual const ReadOnlyProperty<bool>& IsBusy() const = 0;
    // True while `IsBusy` is, while input is blocked (`UIBlockType::Blocked`, not `Overlay`), and while any screen is
    // open that blocks those below it. The game's own screens and those of the press and swipe controls count too.
    // Subscribers get the current value at once, and may get the same value several times in a row.
    virtual Stream<bool> IsGameBlocked() const = 0;

    // Runs the game's loop until the player has chosen another game. When the loading screen covers the picture, the
    // loop is cancelled, and the chosen game is returned without waiting for the loop to end. If the loop ends by
    // itself, this game's own id is returned. Exceptions of the loop pass through.
    virtual Task<Application::GameId> RunUntilNextGame(CreateRunTaskDelegate taskCreator, CancellationToken ct) = 0;

    // Opens the meta screen, which stays until `ct` is cancelled. Returns when the screen is shown. While
    // `isInFocusMode` is true, which a game sets while the player is in the middle of a level, the screen's buttons are
    // hidden or disabled, and `HandleAnyPendingProcess` does nothing.
    virtual Task<> OpenUniversalMetaUI(CancellationToken ct) = 0;
    virtual Task<> OpenUniversalMetaUI(ReadOnlyProperty<bool> isInFocusMode, CancellationToken ct) = 0;

    // Must be called between levels. Shows one after the other what is due: the daily reward, the tutorial of the games
    // button, an offer, and the question for a rating. Does nothing while `IsBusy` or in focus mode. If nothing is due,
    // returns at once, without waiting for a frame, so a loop that calls this must also wait for something else. Once
    // the player has chosen another game, the task no longer completes: it ends when `ct` is cancelled.
    virtual Task<> HandleAnyPendingProcess(CancellationToken ct) = 0;

    // Adds the stars to the player's star pass at once. The returned task only waits until they have flown to their
    // counter, so most callers `Forget()` it. The stars start from `tweenedIconsSourceKey`.
    virtual Task<> GainStarPassPoints(int amount, Utils::BreadCrumb breadCrumb,
                                      const Application::TweenedIconsSourceKey* tweenedIconsSourceKey,
                                      CancellationToken ct) = 0;
    // Returns true if the tokens were spent. `successCommands` are saved together with the payment, so a crash cannot
    // separate the two. A player who has too few tokens is offered more. `isForcedUsage` only tells analytics that
    // the player had to spend them, in a tutorial. If the game shows a counter of the boost pass, the tokens fly there
    // from `tweenedIconsSourceKey`.
    virtual Task<bool> TrySpendBoostTokens(int count, std::vector<Application::SaveStateCommand> successCommands,
                                           Utils::BreadCrumb breadCrumb, bool isForcedUsage,
                                           const Application::TweenedIconsSourceKey* tweenedIconsSourceKey,
                                           CancellationToken ct) = 0;
    // Opens the shop. `IsBusy` is true until it has closed.
    virtual void OpenShop(Utils::BreadCrumb source) = 0;

protected:
    ~IUniversalMetaController() = default;
};
}
