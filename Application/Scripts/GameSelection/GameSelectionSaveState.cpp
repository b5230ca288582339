#include "Application/Scripts/GameSelection/GameSelectionSaveState.h"

#include "Application/Scripts/SaveState/ApplicationSaveState.h"

namespace Corvalenta::Application
{
FIELDS(GameSelectionSaveState, Unknown, HasSeenForcedSecondGameTutorial, HasSeenGameSelectionTutorial,
       LastGameCrossPromotionTime, LastCrossPromotedGames, FavouriteGames, LikedGames)

GameSelectionSaveState& GameSelectionSaveState::In(ApplicationSaveState& state)
{
    auto& record = state.GameSelectionSaveState.Edit();
    // Once there is a record, the file contains both lists, even if they are empty.
    record.FavouriteGames.Edit();
    record.LikedGames.Edit();
    return record;
}
}
