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
// Handles the buttons of a battle that do not buy units: two advertisements, three boosts, and the pause. Once the
// battle is decided, these buttons do nothing.
class BattleAidsController final : public Service, public BattleUIHandle::IAidCallbacks
{
public:
    BattleAidsController(CurrentBattle& battle, IAdsController& ads, IBoostTokensController& boostTokens,
                         IUIController& ui, VerurAvivezerAnalyticsController& analytics);

    // Shortens the running boosts. `seconds` must not include pauses, and is not multiplied by the battle's speed.
    void CountDown(float seconds);
    void RecheckFreeBoostTokenCheck();
    // While the scope is held, tokens are reported as spent because of the tutorial.
    Utils::Scope ForceBoostTokens();

    void OnPauseButtonClicked() override;
    void OnExtraFoodPressed() override;
    void OnBattleSpeedPressed() override;
    void OnTroopSpeedBoostPressed() override;
    void OnTroopDamageBoostPressed() override;
    void OnResurrectionBoostButtonPressed() override;

private:
    using BoostReport = void (VerurAvivezerAnalyticsController::*)(const BattleProgress&, bool isForced);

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
