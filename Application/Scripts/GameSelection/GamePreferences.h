/*
 * Publishes the player's liked and favourite games as properties that others can only read, and
 * takes changes through the two toggles. The save state holds the lasting lists; the properties
 * are copies of it.
 */
#pragma once

#include "Application/Scripts/GameInitialization/GameId.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Services/Service.h"

#include <vector>

namespace Corvalenta::Application
{
class IGameSelectionAnalyticsController;
class ISaveStateController;

// The games that the player has marked as liked or as favourites, in the order in which they were marked.
class GamePreferences final : public Service, public IInitializable
{
public:
    GamePreferences(ISaveStateController& saveState, IGameSelectionAnalyticsController& analytics)
        : _saveState(saveState), _analytics(analytics)
    {
    }

    // Must run before the first toggle: with the lists still empty, a game that is already marked
    // would be taken for an unmarked one.
    void Initialize() override { ReadSavedLists(); }

    const ReadOnlyProperty<std::vector<GameId>>& LikedGames() const { return _likedGames; }
    const ReadOnlyProperty<std::vector<GameId>>& FavouriteGames() const { return _favouriteGames; }
    void ToggleLiked(const GameId& game);
    void ToggleFavourite(const GameId& game);

private:
    void ReadSavedLists();

    ISaveStateController& _saveState;
    IGameSelectionAnalyticsController& _analytics;
    Property<std::vector<GameId>> _likedGames;
    Property<std::vector<GameId>> _favouriteGames;
};
}
