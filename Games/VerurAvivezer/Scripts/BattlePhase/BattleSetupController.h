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

// Furnishes the battle's scene with the two ages: backdrop, bases, and the characters on them.
class BattleSetupController final : public Service
{
public:
    BattleSetupController(CurrentBattle& battle, ISceneEnginesController& sceneEngines,
                          EnemyPlayerBattleController& enemyPlayer,
                          Application::IPlayerCharacterVisualsController& characterVisuals,
                          Application::IAddressableResourcesProvider<BattleConfig>& battleConfig,
                          ISoundsController& sounds, IHapticsController& haptics);

    // The templates belong to the scene's engine; the scope cleans up the rest.
    Task<Utils::Scope> LoadBattleSetup(const VerurAvivezerConfig& config, int playerAgeIndex, int enemyAgeIndex,
                                       CancellationToken ct);
    // These throw where a template cannot be loaded, and then leave the old age in its place.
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
