#pragma once

#include "Engine/Reactive/Property.h"
#include "Engine/Services/Service.h"
#include "Engine/Tasks/Task.h"
#include "Games/VerurAvivezer/Scripts/BattlePhase/CurrentBattle.h"
#include "Games/VerurAvivezer/Scripts/Shell.h"
#include "Utils/Scope.h"

#include <functional>
#include <string>

namespace Corvalenta::VerurAvivezer
{
class BattleAidsController;
class BattleLootController;
struct VerurAvivezerConfig;

// Teaches the first unit, the boosts and the air drop. The lessons pause the battle, come one after the other, and end
// unfinished when the battle is decided.
class BattleTutorialController final : public Service
{
public:
    BattleTutorialController(CurrentBattle& battle, BattleAidsController& aids, BattleLootController& loot,
                             ISaveStateController& saveState, IHighlightController& highlights,
                             IBoostTokensController& boostTokens, VerurAvivezerAnalyticsController& analytics);

    // Arms those that are due, for as long as the scope is held.
    Utils::Scope HookToBattle(const VerurAvivezerConfig& config);

private:
    void ArmSpawnUnit(const CancellationToken& ct);
    void ArmBoostTokens(const CancellationToken& ct);
    void ArmAirDrop(const CancellationToken& ct);
    Task<> TeachSpawnUnit(CancellationToken ct);
    Task<> TeachBoostTokens(CancellationToken ct);
    Task<> TeachAirDrop(CancellationToken ct);

    // Waits until neither another lesson nor a popup pauses the battle, and pauses it while the scope is held.
    Task<Utils::Scope> TakeTurn(CancellationToken ct);
    Task<> HighlightUntil(std::string id, std::function<bool()> isDone, CancellationToken ct);

    CurrentBattle& _battle;
    BattleAidsController& _aids;
    BattleLootController& _loot;
    ISaveStateController& _saveState;
    IHighlightController& _highlights;
    IBoostTokensController& _boostTokens;
    VerurAvivezerAnalyticsController& _analytics;

    // In this visit of the game.
    bool _hasShownFoodTutorial = false;
    Property<bool> _isShowingBoostTutorial;
    Property<bool> _isShowingAirdropTutorial;
};
}
