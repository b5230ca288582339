#pragma once

#include "Application/Scripts/AddressableResources/IAddressableResourcesProvider.h"
#include "Application/Scripts/CharacterVisuals/IPlayerCharacterVisualsController.h"
#include "Engine/Services/Service.h"
#include "Engine/Tasks/Task.h"
#include "Games/VerurAvivezer/Scripts/BattlePhase/CurrentBattle.h"
#include "Games/VerurAvivezer/Scripts/Shell.h"
#include "Utils/Scope.h"

namespace Corvalenta::VerurAvivezer
{
struct VerurAvivezerConfig;

// Prepares the battle's scene for the ages of both sides: the backdrop, the bases, and the characters on them.
class BattleSetupController final : public Service
{
public:
    BattleSetupController(CurrentBattle& battle, ISceneEnginesController& sceneEngines,
                          EnemyPlayerBattleController& enemyPlayer,
                          Application::IPlayerCharacterVisualsController& characterVisuals,
                          Application::IAddressableResourcesProvider<BattleConfig>& battleConfig,
                          ISoundsController& sounds, IHapticsController& haptics);

    // The returned scope removes the characters. Everything else ends with the scene.
    Task<Utils::Scope> LoadBattleSetup(const VerurAvivezerConfig& config, int playerAgeIndex, int enemyAgeIndex,
                                       CancellationToken ct);
    // `SwitchPlayerAge` and `SwitchEnemyAge` throw if a template cannot be loaded, and keep the old age in that case.
    Task<> SwitchPlayerAge(const AgeConfig& age, CancellationToken ct);
    Task<> SwitchEnemyAge(const AgeConfig& age, CancellationToken ct);

private:
    Task<> SpawnBase(Side side, CancellationToken ct);

    CurrentBattle& _battle;
    ISceneEnginesController& _sceneEngines;
    EnemyPlayerBattleController& _enemyPlayer;
    Application::IPlayerCharacterVisualsController& _characterVisuals;
    Application::IAddressableResourcesProvider<BattleConfig>& _battleConfig;
    ISoundsController& _sounds;
    IHapticsController& _haptics;

    Owned<Object> _playerCharacter;
    Owned<Object> _enemyCharacter;
};
}
