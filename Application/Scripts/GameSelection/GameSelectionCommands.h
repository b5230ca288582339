#pragma once

#include "Application/Scripts/GameInitialization/GameId.h"
#include "Engine/Time/DateTime.h"

// Commands that name a game refuse a default-constructed id.
namespace Corvalenta::Application
{
struct GameSelectionSaveState;

struct MarkGameAsFavouriteGameCommand
{
    GameId Game;

    bool Execute(GameSelectionSaveState& record) const;
};

struct RemoveGameAsFavouriteGameCommand
{
    GameId Game;

    bool Execute(GameSelectionSaveState& record) const;
};

struct MarkGameAsLikedGameCommand
{
    GameId Game;

    bool Execute(GameSelectionSaveState& record) const;
};

struct RemoveGameAsLikedGameCommand
{
    GameId Game;

    bool Execute(GameSelectionSaveState& record) const;
};

struct SetHasSeenForcedSecondGameTutorialCommand
{
    void Execute(GameSelectionSaveState& record) const;
};

struct SetHasSeenGameSelectionTutorialCommand
{
    void Execute(GameSelectionSaveState& record) const;
};

// Starts the pause until the next game is suggested, and keeps this one from being suggested again.
struct SetLastSeenCrossPromotionTimeCommand
{
    UtcTime Time;
    GameId Game;

    bool Execute(GameSelectionSaveState& record) const;
};
}
