#pragma once

#include "Engine/Reactive/Property.h"
#include "Engine/Services/Service.h"
#include "Engine/Tasks/Task.h"
#include "Games/VerurAvivezer/Scripts/BattlePhase/CurrentBattle.h"
#include "Games/VerurAvivezer/Scripts/BattlePhase/UI/BattleUI.h"
#include "Games/VerurAvivezer/Scripts/Shell.h"
#include "Utils/Scope.h"

namespace Corvalenta::VerurAvivezer
{
// What the player has in a battle besides his units: two advertisements, three boosts, and the pause. Once the battle
// is decided, their buttons do nothing.
class BattleAidsController final : public Service, public BattleUIHandle::IAidCallbacks
{
public:
    BattleAidsController(CurrentBattle& battle, IAdsController& ads, IBoostTokensController& boostTokens,
                         IUIController& ui, VerurAvivezerAnalyticsController& analytics);

    // `seconds` stand still in a pause, and do not run faster with the battle.
    void CountDown(float seconds);
    void RecheckFreeBoostTokenCheck();
    // Tokens count as spent for the tutorial for as long as the scope is held.
    Utils::Scope ForceBoostTokens();

    void OnPauseButtonClicked() override;
    void OnExtraFoodPressed() override;
    void OnBattleSpeedPressed() override;
    void OnTroopSpeedBoostPressed() override;
    void OnTroopDamageBoostPressed() override;
    void OnResurrectionBoostButtonPressed() override;

private:
    using BoostReport = void (VerurAvivezerAnalyticsController::*)(const BattleProgress&, bool);

    void Offer(Task<> (BattleAidsController::*aid)(CancellationToken));
    Task<> Pause(CancellationToken ct);
    Task<> GainExtraFood(CancellationToken ct);
    Task<> SpeedBattleUp(CancellationToken ct);
    Task<> BoostSpeed(CancellationToken ct);
    Task<> BoostDamage(CancellationToken ct);
    Task<> Resurrect(CancellationToken ct);
    Task<bool> TryPayBoost(const char* source, BoostReport report, CancellationToken ct);

    CurrentBattle& _battle;
    IAdsController& _ads;
    IBoostTokensController& _boostTokens;
    IUIController& _ui;
    VerurAvivezerAnalyticsController& _analytics;

    Property<bool> _isForcingBoostTokens;
};
}
