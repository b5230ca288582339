#pragma once

#include "Application/Scripts/GameSelection/UI/GameScreenData.h"
#include "Application/Scripts/UI/UIHandle.h"

#include <memory>

namespace Corvalenta::Application
{
class IGameSelectionGameFeature;

// The page that describes one game. The result is true if the player chose to play, and false if the player closed the
// page.
class SingleGameUIHandle final : public UIHandleWithResult<bool>, public GameScreenData
{
public:
    class ICallbacks
    {
    public:
        virtual void OnGameSelected(const GameId& selectedGame, const Utils::BreadCrumb& source) = 0;
        // `GameLikedClicked` must have changed `LikedGames` when it returns, and `GameFavouritedClicked`
        // `FavouriteGames`.
        virtual void GameLikedClicked(const GameId& gameId) = 0;
        virtual void GameFavouritedClicked(const GameId& gameId) = 0;
        virtual void GameShared(const GameId& gameId) = 0;
        // Called when a `ScrollToGameUIQuery` asks the page to turn to another game.
        virtual void AnotherGameSelected(const GameId& gameId, const Utils::BreadCrumb& source) = 0;
        virtual std::vector<std::shared_ptr<IGameSelectionGameFeature>> GetGameFeatures(const GameId& gameId) = 0;

    protected:
        ~ICallbacks() = default;
    };

    SingleGameUIHandle(GameScreenData data, std::vector<GameId> promotedGames, ICallbacks& callbacks)
        : GameScreenData(std::move(data)), PromotedGames(std::move(promotedGames)), Callbacks(callbacks)
    {
    }

    std::string_view AddressableKey() const override { return "Application/SingleGameUI"; }
    bool IsBlockingLowerUI() const override { return true; }

    const std::vector<GameId> PromotedGames; // the page does not use them
    ICallbacks& Callbacks;
};
}
