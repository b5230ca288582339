/*
 * Teaches the player in up to three lessons during a battle, each when its occasion comes.
 * `HookToBattle` decides by the player's progress which `Arm` methods to call. These subscribe to
 * the battle's state or to landed crates, and start the matching `Teach` task. A lesson first
 * calls `TakeTurn`, which pauses the battle and holds back other lessons, and then highlights an
 * element until the player has acted. One cancellation source covers the subscriptions and the
 * lessons, and is cancelled when the winning side changes or the returned scope ends.
 */
#include "Games/VerurAvivezer/Scripts/BattlePhase/BattleTutorialController.h"

#include "Application/Scripts/BoostTokens/IBoostTokensController.h"
#include "Application/Scripts/Highlight/IHighlightController.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Engine/Tasks/Cancellation.h"
#include "Engine/Tasks/Waits.h"
#include "Games/VerurAvivezer/Scripts/BattlePhase/BattleAidsController.h"
#include "Games/VerurAvivezer/Scripts/BattlePhase/BattleLootController.h"
#include "Games/VerurAvivezer/Scripts/Config/VerurAvivezerConfig.h"
#include "Games/VerurAvivezer/Scripts/SaveState/VerurAvivezerCommands.h"
#include "Utils/Scene/ScopedValue.h"

#include <utility>

namespace Corvalenta::VerurAvivezer
{
using namespace Application;

BattleTutorialController::BattleTutorialController(CurrentBattle& battle, BattleAidsController& aids,
                                                   BattleLootController& loot, ISaveStateController& saveState,
                                                   IHighlightController& highlights,
                                                   IBoostTokensController& boostTokens,
                                                   VerurAvivezerAnalyticsController& analytics)
    : _battle(battle),
      _aids(aids),
      _loot(loot),
      _saveState(saveState),
      _highlights(highlights),
      _boostTokens(boostTokens),
      _analytics(analytics)
{
}

Utils::Scope BattleTutorialController::HookToBattle(const VerurAvivezerConfig& config)
{
    CancellationSource lessons{DestructionToken()};
    const CancellationToken ct = lessons.Token();
    _battle.Lane->WinningSide().OnChange(this, [lessons]() mutable { lessons.Cancel(); });

    const VerurAvivezerSaveState& record = GetVerurAvivezerSaveState(_saveState);
    const int total = record.TotalBattlesCompletedCount;
    if (total <= 0)
    {
        ArmSpawnUnit(ct);
    }
    if (total > config.UnlockBoostButtonsAfterTotalBattles)
    {
        ArmBoostTokens(ct);
    }
    if (total > config.UnlockAirdropsAfterTotalBattles && !record.HasSeenAirdropTutorial)
    {
        ArmAirDrop(ct);
    }
    return Utils::Scope([lessons]() mutable { lessons.Cancel(); });
}

void BattleTutorialController::ArmSpawnUnit(const CancellationToken& ct)
{
    const auto cost = static_cast<float>(_battle.PlayerAge->FirstUnit->FoodCost);
    _battle.State->FoodBarCount.Subscribe(ct,
                                          [this, cost, ct](float food)
                                          {
                                              // The flag is touched only once there is enough
                                              // food, and is set in the same step, so later
                                              // changes of the food start no second lesson.
                                              if (food >= cost && !std::exchange(_hasShownFoodTutorial, true))
                                              {
                                                  TeachSpawnUnit(ct).Forget();
                                              }
                                          });
}

void BattleTutorialController::ArmBoostTokens(const CancellationToken& ct)
{
    _battle.State->DeadPlayerTroops.Count().OnChange(
        ct,
        [this, ct](int dead)
        {
            // The lesson begins with the revive button, which needs a dead unit. Further losses
            // while it runs must not start it again.
            if (dead > 0 && !_boostTokens.HasReceivedFreeTutorialTokens() && !_isShowingBoostTutorial.Get())
            {
                TeachBoostTokens(ct).Forget();
            }
        });
}

void BattleTutorialController::ArmAirDrop(const CancellationToken& ct)
{
    // Makes the next crate free and lets the loot controller place the highlight rectangle over
    // it. That controller checks the value on landing, so it has to be set before then.
    _battle.State->IsFirstAirdrop.Set(true);
    _loot.OnAirDropLanded.Subscribe(ct,
                                    [this, ct]
                                    {
                                        if (_battle.State->IsFirstAirdrop.Get() && !_isShowingAirdropTutorial.Get())
                                        {
                                            TeachAirDrop(ct).Forget();
                                        }
                                    });
}

Task<Utils::Scope> BattleTutorialController::TakeTurn(CancellationToken ct)
{
    // What starts a tutorial can also happen during a pause, for example below a popup, where the highlighted button
    // could not be pressed.
    while (_battle.State->BattlePauseSpeed.Get() == 0)
    {
        co_await NextFrame();
    }
    // Through `BattlePhaseController` this sets `BattlePauseSpeed` to 0, which keeps other lessons
    // in the loop above until this turn ends.
    _battle.IsGamePausedByUser.Set(true);
    // The end of the turn resumes the game only if the battle is still undecided. Otherwise it
    // stays paused.
    co_return Utils::Scope([this] { _battle.IsGamePausedByUser.Set(!_battle.IsUndecided()); });
}

Task<> BattleTutorialController::HighlightUntil(std::string id, std::function<bool()> isDone, CancellationToken ct)
{
    // Declared first, so that the highlight is removed on every way out, also when the wait is
    // cancelled.
    const Utils::Scope highlighted([this] { _highlights.RemoveHighlight(); });
    // Not awaited, since `isDone` alone decides when the step is over.
    _highlights.HighlightFromIds(ct, {id}).Forget();
    co_await WaitUntil(isDone);
}

Task<> BattleTutorialController::TeachSpawnUnit(CancellationToken ct)
{
    const Utils::Scope turn = co_await TakeTurn(ct);
    _analytics.SendTutorialStart(Tutorial::SpawnUnit);
    co_await HighlightUntil("FirstUnit", [this] { return _battle.Lane->PlayerSpawnedUnits() > 0; }, ct);
    _analytics.SendTutorialComplete(Tutorial::SpawnUnit);
}

Task<> BattleTutorialController::TeachBoostTokens(CancellationToken ct)
{
    // Set before the wait for a turn, so that another loss in the meantime does not start a second
    // lesson.
    const Utils::Scope showing = Utils::ScopedValue(_isShowingBoostTutorial, true);
    const Utils::Scope turn = co_await TakeTurn(ct);
    _analytics.SendTutorialStart(Tutorial::BoostToken);
    const Utils::Scope forcing = _aids.ForceBoostTokens();
    co_await _boostTokens.TryProvideFreeTutorialTokens(ct);
    ct.ThrowIfCancelled();
    // Comes after the tokens are provided and before the loop, which gives up while
    // `HasGottenFreeBoosts` is false.
    _aids.RecheckFreeBoostTokenCheck();
    for (const char* const button : {"ReviveButton", "TroopSpeed", "TroopDamage"})
    {
        // Read anew for each button, because a spent token is recognised by the lower count: with
        // 3 tokens, the step ends at 2.
        const int tokens = _boostTokens.TokensCount();
        // The buttons are locked until the player has received the free tokens, even if there are others.
        if (tokens == 0 || !_battle.State->HasGottenFreeBoosts.Get())
        {
            // An early end is not reported as a completed tutorial.
            co_return;
        }
        co_await HighlightUntil(button, [this, tokens] { return _boostTokens.TokensCount().Get() < tokens; }, ct);
    }
    _analytics.SendTutorialComplete(Tutorial::BoostToken);
}

Task<> BattleTutorialController::TeachAirDrop(CancellationToken ct)
{
    const Utils::Scope showing = Utils::ScopedValue(_isShowingAirdropTutorial, true);
    const Utils::Scope turn = co_await TakeTurn(ct);
    const auto isGone = [this] { return _battle.State->LandedAirDrops.Get() <= 0; };
    // The crate may have gone while the lesson waited for its turn. Nothing is marked as seen
    // then, so the next crate that lands can start the lesson.
    if (isGone())
    {
        co_return;
    }
    _analytics.SendTutorialStart(Tutorial::AirDrop);
    // Depends on the number of landed crates and not on a click, so a crate that times out can end
    // the step too.
    co_await HighlightUntil("AirdropHighlightRectangle", isGone, ct);
    // Stored so that later battles do not arm this lesson. Clearing `IsFirstAirdrop` afterwards
    // makes further crates cost an advertisement.
    _saveState.ModifyState(MarkAirdropTutorialSeenSaveStateCommand{});
    _battle.State->IsFirstAirdrop.Set(false);
    _analytics.SendTutorialComplete(Tutorial::AirDrop);
}
}
