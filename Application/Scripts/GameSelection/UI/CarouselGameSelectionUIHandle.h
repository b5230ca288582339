#pragma once

#include "Application/Scripts/GameSelection/UI/GameScreenData.h"
#include "Application/Scripts/UI/UIHandle.h"

namespace Corvalenta::Application
{
// The overview of all games.
class CarouselGameSelectionUIHandle final : public UIHandle, public GameScreenData
{
public:
    class ICallbacks
    {
    public:
        // A card was tapped. `ct` ends with the screen.
        virtual Task<> OnGameSelected(GameId selectedGame, Utils::BreadCrumb source, CancellationToken ct) = 0;
        // The back key. The screen stays.
        virtual void CloseInvoked() = 0;
        // Another tab of the bottom bar was opened.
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
    // It stays open, but shows nothing.
    const ReadOnlyProperty<bool> IsHidden;
    ICallbacks& Callbacks;

    // Which games of the list have a place above it too.
    std::vector<GameId> CarouselGames;
    std::vector<GameId> DailyMixGames;
    std::optional<GameId> RecommendedGame;
};
}
