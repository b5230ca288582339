/*
 * Offers the counters of the save state as a service. The controller holds no counts itself, only
 * a reference to the save state controller, which must outlive it.
 */
#pragma once

#include "Application/Scripts/Stats/IStatsController.h"
#include "Engine/Services/Service.h"

namespace Corvalenta::Application
{
class ISaveStateController;
struct StatsSaveState;

class StatsController final : public Service, public IStatsController
{
public:
    explicit StatsController(ISaveStateController& saveState) : _saveState(saveState) {}

    int IncreaseEnteredGameCount(const GameId& gameId) override;
    int IncreaseClaimedChestsCount() override;
    int IncreaseOpenedChestsCount() override;

private:
    const StatsSaveState& Stats() const;

    ISaveStateController& _saveState;
};
}
