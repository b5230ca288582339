/*
 * Lists the saved fields of the first-time record and finds that record within the application's.
 */
#include "Application/Scripts/SaveState/FirstTimeUserExperienceSaveState.h"

#include "Application/Scripts/SaveState/ApplicationSaveState.h"

namespace Corvalenta::Application
{
FIELDS(FirstTimeUserExperienceSaveState, Unknown, FirstHatEquipDone, SecondPortalEntranceDone, FirstGame,
       HasSpentSoftCurrencyOnAnyGridSection, HasBuiltAnyGridSectionAtHome, HasBuiltEnoughGridSectionAtHomeToAccessGames,
       HasBuiltEnoughGridSectionAtHomeToAccessTheHouse, HasSeenChestSlotTutorial, HasSeenItemTutorial,
       HasSeenSecondChest, StartingGameRecommendedByGameHub, HasSeenGameHub, HasSeenGameHubFirstPhase,
       HasSeenGameHubSecondPhase)

FirstTimeUserExperienceSaveState& FirstTimeUserExperienceSaveState::In(ApplicationSaveState& state)
{
    // Creates the record if it does not exist yet. Commands reach their record through here, so
    // running one is enough to create it.
    return state.FirstTimeUserExperienceSaveState.Edit();
}
}
