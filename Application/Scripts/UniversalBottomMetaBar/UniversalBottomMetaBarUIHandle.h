/*
 * Links the bar's logic to its screen. State flows down through read-only properties that the UI
 * root observes, and clicks flow back through the callbacks, so neither side needs the other's
 * concrete type. The screen changes no state itself: a click becomes visible only once the
 * implementer updates a property.
 */
#pragma once

#include "Application/Scripts/UI/UIHandle.h"
#include "Application/Scripts/UniversalBottomMetaBar/IUniversalBottomMetaBarController.h"

namespace Corvalenta::Application
{
class UniversalBottomMetaBarUIHandle final : public UIHandle
{
public:
    // The protected destructor prevents deletion through this interface, so the handle can never
    // own its callbacks. The UI root passes its own destruction token to the methods that return a
    // task, and does not await them.
    class ICallbacks
    {
    public:
        virtual void GamesSelected() = 0;
        // Raised by a query to the bar, not by one of its buttons.
        virtual void GameSought(const GameId& game) = 0;
        virtual Task<> ProgressionSelected(CancellationToken ct) = 0;
        virtual Task<> AvatarSelected(CancellationToken ct) = 0;
        virtual Task<> RewardsSelected(CancellationToken ct) = 0;
        virtual Task<> StoreSelected(CancellationToken ct) = 0;
        // The UI root consumes the key after this call, so any reaction to it has to happen here.
        virtual void AndroidBackButtonPressed() = 0;
        virtual void ContinueGamePressed() = 0;
        virtual Task<> BoostPassSelected(CancellationToken ct) = 0;
        virtual Task<> StarPassSelected(CancellationToken ct) = 0;
        virtual Task<> MissionsSelected(CancellationToken ct) = 0;

    protected:
        ~ICallbacks() = default;
    };

    using Tab = std::optional<BottomMetaBarState>;

    UniversalBottomMetaBarUIHandle(ReadOnlyProperty<bool> isShown, ReadOnlyProperty<bool> isProgressPopupOpen,
                                   ReadOnlyProperty<bool> isContinueEnabled, ReadOnlyProperty<bool> isSelectingGame,
                                   ReadOnlyProperty<Tab> openedTab, ICallbacks& callbacks)
        : IsShown(std::move(isShown)),
          IsProgressPopupOpen(std::move(isProgressPopupOpen)),
          IsContinueEnabled(std::move(isContinueEnabled)),
          IsSelectingGame(std::move(isSelectingGame)),
          OpenedTab(std::move(openedTab)),
          Callbacks(callbacks)
    {
    }

    std::string_view AddressableKey() const override { return "Application/UniversalBottomMetaBar"; }
    bool IsBlockingLowerUI() const override { return false; }
    bool IsFloatedOnTop() const override { return true; }

    const ReadOnlyProperty<bool> IsShown;
    const ReadOnlyProperty<bool> IsProgressPopupOpen;
    // False while a new player has no game to continue.
    const ReadOnlyProperty<bool> IsContinueEnabled;
    // Whether the list of games is open. The screen of another tab may hide it.
    const ReadOnlyProperty<bool> IsSelectingGame;
    // When this becomes empty, the UI root leaves the icon colors as they were.
    const ReadOnlyProperty<Tab> OpenedTab;
    ICallbacks& Callbacks;
};
}
