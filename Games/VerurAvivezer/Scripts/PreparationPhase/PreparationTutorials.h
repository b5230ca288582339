#pragma once

#include "Engine/Reactive/Property.h"
#include "Engine/Services/Service.h"
#include "Engine/Tasks/Task.h"
#include "Games/VerurAvivezer/Scripts/Analytics/VerurAvivezerAnalyticsController.h"
#include "Games/VerurAvivezer/Scripts/PreparationPhase/PreparationState.h"
#include "Games/VerurAvivezer/Scripts/Shell.h"

namespace Corvalenta::VerurAvivezer
{
class CardsController;
class ProgressionController;

// Teaches each feature once, when it can first be used. Nothing is done for the player, and no lesson begins that he
// could not finish.
class PreparationTutorials final : public Service
{
public:
    PreparationTutorials(CardsController& cards, ProgressionController& progression,
                         VerurAvivezerAnalyticsController& analytics, IHighlightController& highlights,
                         ISaveStateController& saveState);

    Task<> TryRunTutorials(PreparationState& state, CancellationToken ct);

private:
    template <class TMarkSeen>
    Task<> TeachUpgrade(PreparationState& state, Tutorial tutorial, const char* id, ReadOnlyProperty<int> level,
                        CancellationToken ct);
    Task<> TeaseEvolution(PreparationState& state, CancellationToken ct);
    Task<> TeachSummon(PreparationState& state, CancellationToken ct);
    Task<> TeachCardUpgrade(PreparationState& state, CancellationToken ct);
    Task<> TeachEvolution(PreparationState& state, CancellationToken ct);

    Task<> OpenSection(PreparationState& state, MainMenuSection section, CancellationToken ct);
    Task<> OpenEvolutionTab(PreparationState& state, CancellationToken ct);
    // Highlights the element until the stream says true, unless it does so already.
    Task<> Guide(const char* id, Stream<bool> isDone, CancellationToken ct);
    Task<> RemoveHighlightWhen(Stream<bool> isDone, CancellationToken ct);

    CardsController& _cards;
    ProgressionController& _progression;
    VerurAvivezerAnalyticsController& _analytics;
    IHighlightController& _highlights;
    ISaveStateController& _saveState;
};
}
