/*
 * Declares the service behind `IChestController`. Its state of its own is the progress property;
 * chests live in the save state, which it changes through commands.
 */
#pragma once

#include "Application/Scripts/Chest/IChestController.h"
#include "Engine/Services/Service.h"

#include <optional>

namespace Corvalenta::Application
{
class ChestsAnalyticsController;
class ISaveStateController;
class IStatsController;

class ChestController final : public Service, public IChestController
{
public:
    // The three services are held by reference and must outlive the controller.
    ChestController(ChestsAnalyticsController& analytics, ISaveStateController& saveState, IStatsController& stats)
        : _analytics(analytics), _saveState(saveState), _stats(stats)
    {
    }

    // Not const, because the first call may have to load the progress.
    const ReadOnlyProperty<Utils::Permille>& GetChestProgression() override { return Progress(); }
    Utils::Permille IncreaseChestProgressionForGames(Utils::Permille increase) override;
    void SetProgressForGamesTo(Utils::Permille progress) override;

    RewardChest GainChest() override;
    bool RemoveChest(const ChestId& chestId, SerializationTime time) override;
    RewardChest OpenHiddenChest() override;

private:
    // Read from the saved record at the first call. From then on, each change is saved.
    Property<Utils::Permille>& Progress();

    ChestsAnalyticsController& _analytics;
    ISaveStateController& _saveState;
    IStatsController& _stats;
    // Empty until `Progress` is first called, then filled once and not replaced, so references to
    // the property stay valid as long as the controller lives.
    std::optional<Property<Utils::Permille>> _progress;
};
}
