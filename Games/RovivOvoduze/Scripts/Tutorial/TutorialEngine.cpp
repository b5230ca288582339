/*
 * Connects the ids of unlockable items with the waypoints placed in the scene, so that the guides
 * can point at an item knowing only its id. A waypoint takes its id from the unlockable item it is
 * attached to, and GetTutorialFor compares these ids one by one.
 */
#include "Games/RovivOvoduze/Scripts/Tutorial/TutorialEngine.h"

#include "Engine/Audio/AudioClip.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Scene/Node.h"
#include "Engine/Scene/Scene.h"
#include "Games/RovivOvoduze/Scripts/Counters/Counters.h"
#include "Games/RovivOvoduze/Scripts/Piles/PileOfThings.h"
#include "Games/RovivOvoduze/Scripts/Tables/CustomerTable.h"
#include "Games/RovivOvoduze/Scripts/Unlocks/UnlockeableItemBehaviour.h"
#include "Shared/Scripts/WaypointGuide/WaypointGuideTarget.h"

namespace Corvalenta::RovivOvoduze
{
COMPONENT(TutorialWaypointBehaviour, Component)

const std::string& TutorialWaypointBehaviour::UnlockId() const
{
    return Get<UnlockeableItemBehaviour>()->UnlockName();
}

COMPONENT(TutorialEngine, Component, WorkforceForCounter, WorkforceForDriveThruCounter, CounterUpgrade, TrashCanTarget,
          StartingMoney, StartingMoneyPile, FirstBurgerMachineTarget, CashierCash, CashierCounter, DriveThruCounter,
          FirstTableCash, FirstTable, PackingCounterTarget, PackingCounter, StepCompletionSound)

Shared::WaypointGuideTarget* TutorialEngine::GetTutorialFor(std::string_view id) const
{
    // Searches the scenes anew on each call and takes the first match, so a second waypoint with
    // the same id would not be found.
    for (const auto* waypoint : FindAllInScenes<TutorialWaypointBehaviour>(Search::All))
    {
        if (waypoint->UnlockId() == id)
        {
            return waypoint->Get<Shared::WaypointGuideTarget>();
        }
    }
    // Null tells the caller that the item has no waypoint; TutorializeUnlock then passes over the
    // step.
    return nullptr;
}
}
