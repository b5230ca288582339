/*
 * Leads the player through the tutorials that are due, one after the other. `TryRunTutorials`
 * checks unlocks, seen flags and coins, then awaits the method of the tutorial. Such a method
 * opens the right section, waits for the player's action, in most steps through `Guide`, and saves
 * that the tutorial was seen. The saved record and the `PreparationState` are the shared data:
 * what the player does changes them, and that ends the current step.
 */
#include "Games/VerurAvivezer/Scripts/PreparationPhase/PreparationTutorials.h"

#include "Application/Scripts/Highlight/IHighlightController.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Engine/Reactive/Streams.h"
#include "Engine/Tasks/Flows.h"
#include "Games/VerurAvivezer/Scripts/Cards/CardsController.h"
#include "Games/VerurAvivezer/Scripts/PreparationPhase/ProgressionController.h"
#include "Games/VerurAvivezer/Scripts/SaveState/VerurAvivezerCommands.h"
#include "Utils/Scene/ScopedValue.h"
#include "Utils/Scope.h"

#include <functional>

namespace Corvalenta::VerurAvivezer
{
using namespace Application;

PreparationTutorials::PreparationTutorials(CardsController& cards, ProgressionController& progression,
                                           VerurAvivezerAnalyticsController& analytics,
                                           IHighlightController& highlights, ISaveStateController& saveState)
    : _cards(cards), _progression(progression), _analytics(analytics), _highlights(highlights), _saveState(saveState)
{
}

Task<> PreparationTutorials::TryRunTutorials(PreparationState& state, CancellationToken ct)
{
    // A reference, so that each condition takes into account what the player has spent in the tutorials before.
    const VerurAvivezerSaveState& record = GetVerurAvivezerSaveState(_saveState);
    const VerurAvivezerConfig& config = state.Config;
    // Requires `PreparationState::Read` to have run, since `PlayerAge` is null before.
    const AgeConfig& age = *state.PlayerAge.Get();
    const bool hasUpgrades = record.TotalBattlesCompletedCount >= config.UnlockProgressionAfterTotalBattles;
    const bool hasEvolution = record.TotalBattlesCompletedCount >= config.UnlockEvolutionAfterTotalBattles;
    const bool hasCards = record.TotalBattlesCompletedCount >= config.UnlockCardsAfterTotalBattles;

    // Coins are checked anew for each tutorial. With 100 coins, a food upgrade at 60 and a health
    // upgrade at 50, the first tutorial leaves 40, so the second fails its check and stays unseen
    // for a later preparation.
    if (hasUpgrades && !record.HasSeenUpgradeFoodProductionTutorial &&
        record.GameCurrency >= age.GetFoodProductionUpgradeCost(record.CurrentAgeFoodUpgradeIndex))
    {
        co_await TeachUpgrade<MarkUpgradeFoodProductionTutorialSeenSaveStateCommand>(
            state, Tutorial::UpgradeFood, "td-progression-upgrade-food", state.FoodProductionLevelIndex, ct);
    }
    if (hasUpgrades && !record.HasSeenUpgradeHealthTutorial &&
        record.GameCurrency >= age.GetBaseHealthUpgradeCost(record.CurrentAgeHealthUpgradeIndex))
    {
        co_await TeachUpgrade<MarkUpgradeHealthTutorialSeenSaveStateCommand>(
            state, Tutorial::UpgradeHealth, "td-progression-upgrade-health", state.BaseHealthLevelIndex, ct);
    }
    // Needs no coins, since the teaser ends once the tab is open.
    if (hasEvolution && !record.HasSeenEvolutionTeaseTutorial)
    {
        co_await TeaseEvolution(state, ct);
    }
    if (hasCards && !record.HasSeenSummonCardsTutorial && config.CanSummon())
    {
        co_await TeachSummon(state, ct);
    }
    if (hasCards && !record.HasSeenUpgradeCardsTutorial && _cards.HasUpgradableCard(config))
    {
        co_await TeachCardUpgrade(state, ct);
    }
    // In the last age there is nothing to evolve into, so enough coins alone do not start this
    // tutorial.
    if (hasEvolution && !record.HasSeenEvolutionPurchaseTutorial && record.GameCurrency >= age.EvolutionCost &&
        state.NextPlayerAge.Get())
    {
        co_await TeachEvolution(state, ct);
    }
}

// `TMarkSeen` is the save command that marks the given tutorial, which lets the food and health
// upgrades share this code.
template <class TMarkSeen>
Task<> PreparationTutorials::TeachUpgrade(PreparationState& state, Tutorial tutorial, const char* id,
                                          ReadOnlyProperty<int> level, CancellationToken ct)
{
    _analytics.SendTutorialStart(tutorial);
    co_await OpenSection(state, MainMenuSection::Progression, ct);
    // `before` is taken once the section is open. From level 2 the step ends when the level reads
    // 3, so the highlight goes away after a real purchase, not after a mere press.
    co_await Guide(id, Map(level, [before = level.Get()](int now) { return now > before; }), ct);
    // Saved after the purchase: if the program ends earlier, the tutorial is due again.
    _saveState.ModifyState(TMarkSeen{});
    _analytics.SendTutorialComplete(tutorial);
}

Task<> PreparationTutorials::TeaseEvolution(PreparationState& state, CancellationToken ct)
{
    _analytics.SendTutorialStart(Tutorial::EvolutionTeaser);
    co_await OpenEvolutionTab(state, ct);
    _saveState.ModifyState(MarkEvolutionTeaseTutorialSeenSaveStateCommand{});
    _analytics.SendTutorialComplete(Tutorial::EvolutionTeaser);
}

Task<> PreparationTutorials::TeachSummon(PreparationState& state, CancellationToken ct)
{
    _analytics.SendTutorialStart(Tutorial::Summon);
    co_await OpenSection(state, MainMenuSection::Cards, ct);
    // The callback of the cards screen passes this flag on to `SummonMultipleCards`. It is held
    // until the tutorial ends.
    const Utils::Scope forcing = Utils::ScopedValue(state.IsForcingFirstCardSummon, true);
    Property<bool> hasSummoned;
    // The tutorial is marked as seen in the same save as the free cards, so that a killed program cannot give them
    // twice.
    const Subscription summons = _saveState.SubscribeToChanges<SummonCardSaveStateCommand>(
        [&]
        {
            _saveState.ModifyState(MarkSummonCardsTutorialSeenSaveStateCommand{});
            hasSummoned.Set(true);
        });
    // The subscription above has to exist before the highlight, or a quick summon would go
    // unnoticed and this wait would not end.
    co_await Guide("td-cards-multi-summon", hasSummoned, ct);
    // Lets the summon finish first, so that the next tutorial does not start on top of it.
    co_await First(_cards.IsCurrentlySummoning(), std::logical_not<>{});
    _analytics.SendTutorialComplete(Tutorial::Summon);
}

Task<> PreparationTutorials::TeachCardUpgrade(PreparationState& state, CancellationToken ct)
{
    _analytics.SendTutorialStart(Tutorial::CardUpgrade);
    co_await OpenSection(state, MainMenuSection::Cards, ct);
    {
        // The cards screen and its popup highlight what the player has to press.
        const Utils::Scope forcing = Utils::ScopedValue(state.IsForcingFirstCardUpgrade, true);
        // An upgraded card takes the place of its old entry among the owned cards, so a
        // replacement serves as the sign of the upgrade.
        co_await Next(_cards.OwnedCards().Replaced);
        _saveState.ModifyState(MarkUpgradeCardsTutorialSeenSaveStateCommand{});
    }
    _analytics.SendTutorialComplete(Tutorial::CardUpgrade);
    // The next tutorial highlights a button that the card's popup still covers.
    co_await First(_cards.IsShowingCardDetails(), std::logical_not<>{});
}

Task<> PreparationTutorials::TeachEvolution(PreparationState& state, CancellationToken ct)
{
    const VerurAvivezerSaveState& record = GetVerurAvivezerSaveState(_saveState);
    // The last report names the age that the player leaves, even if he has evolved by then.
    const int ageIndex = record.UnlockedPlayerAgeIndex;
    _analytics.SendEvolutionTutorialStart(AgeProgressOf(record));
    co_await OpenEvolutionTab(state, ct);
    // Ends when the attempt begins, not when it is paid: `ProgressionController::EvolveAge` sets
    // the flag right after the press. Declining the confirmation therefore still counts as having
    // seen the tutorial.
    co_await Guide("td-progression-evolve-button", _progression.IsAttemptingToEvolve(), ct);
    _saveState.ModifyState(MarkEvolutionPurchaseTutorialSeenSaveStateCommand{});
    _analytics.SendEvolutionTutorialComplete({ageIndex, record.CurrentAgeCompletedBattlesCount});
}

// Made for the cards and progression sections: whatever is not `Cards` gets the id of the
// progression button.
Task<> PreparationTutorials::OpenSection(PreparationState& state, MainMenuSection section, CancellationToken ct)
{
    const char* const id =
        section == MainMenuSection::Cards ? "td-main-menu-cards-button" : "td-main-menu-progression-button";
    return Guide(id, Map(state.CurrentMainMenuSection, [section](MainMenuSection now) { return now == section; }),
                 std::move(ct));
}

Task<> PreparationTutorials::OpenEvolutionTab(PreparationState& state, CancellationToken ct)
{
    // The section has to come first, because entering it resets `IsInEvolutionTab`.
    co_await OpenSection(state, MainMenuSection::Progression, ct);
    co_await Guide("td-progression-evolution-tab", state.IsInEvolutionTab, ct);
}

Task<> PreparationTutorials::Guide(const char* id, Stream<bool> isDone, CancellationToken ct)
{
    if (!ToProperty(isDone).Get())
    {
        // Both run side by side: the first shows the highlight, the second watches `isDone` and
        // takes it away.
        co_await WhenAll(_highlights.HighlightFromIds(ct, {id}), RemoveHighlightWhen(isDone, ct));
    }
}

Task<> PreparationTutorials::RemoveHighlightWhen(Stream<bool> isDone, CancellationToken ct)
{
    // Held by a scope, so that the highlight is removed as well when the wait ends by cancellation
    // or an error.
    const Utils::Scope highlighted([this] { _highlights.RemoveHighlight(); });
    co_await First(isDone, std::identity{});
}
}
