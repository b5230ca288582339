#pragma once

#include "Application/Scripts/GameSelection/UI/GameScreenData.h"
#include "Application/Scripts/UI/UIHandle.h"

namespace Corvalenta::Application
{
// The list of all games, with a carousel of promoted ones at the top.
class CarouselGameSelectionUIHandle final : public UIHandle, public GameScreenData
{
public:
    class ICallbacks
    {
    public:
        // Called when a game's card is tapped. `ct` is cancelled when the screen closes.
        virtual Task<> OnGameSelected(GameId selectedGame, Utils::BreadCrumb source, CancellationToken ct) = 0;
        // Called when the player presses the back key, if `IsClosingAllowed` is true. The screen stays open.
        virtual void CloseInvoked() = 0;
        // Called when the bottom bar asks the screens of its tabs to close.
        virtual void RequestToHide() = 0;

    protected:
        ~ICallbacks() = default;
    };

    CarouselGameSelectionUIHandle(GameScreenData data, ReadOnlyProperty<bool> readyToClose,
                                  ReadOnlyProperty<bool> isHidden, ICallbacks& callbacks)
        : GameScreenData(std::move(data)),
          ReadyToClose(std::move(readyToClose)),
          IsHidden(std::move(isHidden)),
          Callbacks(callbacks)
    {
    }

    std::string_view AddressableKey() const override { return "Application/CarouselGameSelectionUIRoot"; }
    bool IsBlockingLowerUI() const override { return true; }

    const ReadOnlyProperty<bool> ReadyToClose;
    // While this is true, the screen is open but invisible.
    const ReadOnlyProperty<bool> IsHidden;
    ICallbacks& Callbacks;

    // `CarouselGames`, `DailyMixGames` and `RecommendedGame` are also shown above the list.
    std::vector<GameId> CarouselGames;
    std::vector<GameId> DailyMixGames;
    std::optional<GameId> RecommendedGame; // no feature recommends a game yet
};
}
