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

// The tutorials within a battle: for the first unit, the boosts and the air drop. A tutorial pauses the battle, and
// only one runs at a time. When the battle is decided, a running tutorial is cancelled.
class BattleTutorialController final : public Service
{
public:
    BattleTutorialController(CurrentBattle& battle, BattleAidsController& aids, BattleLootController& loot,
                             ISaveStateController& saveState, IHighlightController& highlights,
                             IBoostTokensController& boostTokens, VerurAvivezerAnalyticsController& analytics);

    // While the scope is held, tutorials that the player still needs start when their moment comes.
    Utils::Scope HookToBattle(const VerurAvivezerConfig& config);

private:
    void ArmSpawnUnit(const CancellationToken& ct);
    void ArmBoostTokens(const CancellationToken& ct);
    void ArmAirDrop(const CancellationToken& ct);
    Task<> TeachSpawnUnit(CancellationToken ct);
    Task<> TeachBoostTokens(CancellationToken ct);
    Task<> TeachAirDrop(CancellationToken ct);

    // Waits until neither another tutorial nor a popup pauses the battle. Then pauses it until the returned scope ends.
    Task<Utils::Scope> TakeTurn(CancellationToken ct);
    Task<> HighlightUntil(std::string id, std::function<bool()> isDone, CancellationToken ct);

    CurrentBattle& _battle;
    BattleAidsController& _aids;
    BattleLootController& _loot;
    ISaveStateController& _saveState;
    IHighlightController& _highlights;
    IBoostTokensController& _boostTokens;
    VerurAvivezerAnalyticsController& _analytics;

    // Not saved: true if the tutorial for the first unit was shown since the game was entered.
    bool _hasShownFoodTutorial = false;
    Property<bool> _isShowingBoostTutorial;
    Property<bool> _isShowingAirdropTutorial;
};
}
