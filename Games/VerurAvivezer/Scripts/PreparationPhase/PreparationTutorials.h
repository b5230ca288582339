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

// Shows one tutorial for each feature, when the player can use it for the first time. The player has to do every step,
// and a tutorial starts only if the player can afford to finish it.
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
    // Highlights an element until `isDone` is true. Does nothing if it is true already.
    Task<> Guide(const char* id, Stream<bool> isDone, CancellationToken ct);
    Task<> RemoveHighlightWhen(Stream<bool> isDone, CancellationToken ct);

    CardsController& _cards;
    ProgressionController& _progression;
    VerurAvivezerAnalyticsController& _analytics;
    IHighlightController& _highlights;
    ISaveStateController& _saveState;
};
}
