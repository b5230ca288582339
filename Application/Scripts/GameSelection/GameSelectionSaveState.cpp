#include "Application/Scripts/GameSelection/GameSelectionSaveState.h"

#include "Application/Scripts/SaveState/ApplicationSaveState.h"

namespace Corvalenta::Application
{
FIELDS(GameSelectionSaveState, Unknown, HasSeenForcedSecondGameTutorial, HasSeenGameSelectionTutorial,
       LastGameCrossPromotionTime, LastCrossPromotedGames, FavouriteGames, LikedGames)

GameSelectionSaveState& GameSelectionSaveState::In(ApplicationSaveState& state)
{
    auto& record = state.GameSelectionSaveState.Edit();
    record.FavouriteGames.Edit();
    record.LikedGames.Edit();
    return record;
}
}
