#pragma once

#include "Application/Scripts/AddressableResources/IAddressableResourcesProvider.h"
#include "Engine/Core/Ref.h"
#include "Engine/Reactive/Event.h"
#include "Engine/Services/Service.h"
#include "Engine/Tasks/Task.h"
#include "Games/VerurAvivezer/Scripts/BattlePhase/BattleConfig.h"

#include <string>

namespace Corvalenta::VerurAvivezer
{
class VerurAvivezerBattleEngine;

struct WaveInfo
{
    int WaveIndex = 0;
    bool IsLastWave = false;
};

// Plays the enemy. The enemy needs no food and makes no decisions: the companies of the `WaveConfig` are sent at fixed
// times.
class EnemyPlayerBattleController final : public Service
{
public:
    explicit EnemyPlayerBattleController(Application::IAddressableResourcesProvider<WaveConfig>& waveConfigProvider)
        : _waveConfigProvider(waveConfigProvider)
    {
    }

    Event<WaveInfo> OnWaveStarted;

    Task<> SetupAfterLevelLoad(Ref<VerurAvivezerBattleEngine> engine, CancellationToken ct);
    void SetupForBattle(const AgeConfig& age);
    // Advances the clock of the waves. Starts at most one company per call.
    void UpdateCycle(float seconds);

    // Not used.
    int CurrentWaveIndex() const { return _currentWaveIndex; }
    // The number of units in one round of waves.
    int GetTotalEnemyUnitsCount() const;

private:
    Task<> SpawnTroopsInMultiples(const Company& company, bool isLastOfWave, std::string companyId,
                                  CancellationToken ct);

    Application::IAddressableResourcesProvider<WaveConfig>& _waveConfigProvider;

    Ref<VerurAvivezerBattleEngine> _battleEngine;
    const WaveConfig* _waveConfig = nullptr;
    const WavesForAge* _currentWaveConfig = nullptr;
    int _currentWaveIndex = 0;
    int _currentCompanyIndex = 0;
    float _spawnedTimeFromLastSpawn = 0; // seconds since the last company, or the battle, has begun
};
}
