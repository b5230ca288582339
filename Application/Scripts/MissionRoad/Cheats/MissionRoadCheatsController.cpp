/*
 * Carries out the actions of the mission road's cheats page. Points are read and added, and the
 * road is shown, through the road controller, whereas a reset changes the saved state directly
 * with a command.
 */
#include "Application/Scripts/MissionRoad/Cheats/MissionRoadCheatsController.h"

#include "Application/Scripts/MissionRoad/IMissionRoadController.h"
#include "Application/Scripts/MissionRoad/MissionRoadSaveState.h"
#include "Application/Scripts/SaveState/ApplicationSaveState.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"

namespace Corvalenta::Application
{
namespace
{
constexpr const char* Cheats = "cheats";

struct ResetCommand
{
    // Changes nothing, but notifies everything that has subscribed to changes of the road's record.
    struct EmptyCommand
    {
        void Execute(MissionRoadSaveState& record) const {}
    };

    void Execute(ApplicationSaveState& state) const { state.MissionRoadSaveState.Reset(); }
    // The reset is a command on the whole application state. The empty one addresses the road's
    // record, and so reaches those who subscribed to that record alone.
    std::vector<SaveStateCommand> FollowUpCommands() const { return {EmptyCommand{}}; }
};
}

MissionRoadCheatsController::MissionRoadCheatsController(ICheatsController& cheats, IMissionRoadController& road,
                                                         ISaveStateController& saveState,
                                                         CancellationToken applicationToken)
    : CheatsPageController(cheats), _road(road), _saveState(saveState), _applicationToken(std::move(applicationToken))
{
}

const ReadOnlyProperty<int>& MissionRoadCheatsController::CurrentPoints() const
{
    return _road.CurrentPointsAmount();
}

void MissionRoadCheatsController::ShowMissionRoad()
{
    // The caller does not wait for the road to finish; the task runs on under the application's
    // token.
    _road.ShowMissionRoad(GameId{Cheats}, _applicationToken).Forget();
}

void MissionRoadCheatsController::AddPoints(int amount)
{
    // If no game is current, the points are gained under the id "cheats" instead.
    _road.GainPoints(amount, _saveState.GetCurrentState().GetCurrentGame().value_or(GameId{Cheats}), Cheats);
}

void MissionRoadCheatsController::Reset()
{
    _saveState.ModifyState(ResetCommand{});
}
}
