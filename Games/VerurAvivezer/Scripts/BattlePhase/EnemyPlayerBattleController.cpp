/*
 * Turns the configured waves into a timed stream of enemy units. `SetupAfterLevelLoad` must finish
 * first, since it supplies the engine and the config; `SetupForBattle` then picks the waves of an
 * age and rewinds to their start. After that, `UpdateCycle` adds up time and hands each due
 * company to a task of its own, so a company can still be arriving when the next one starts.
 */
#include "Games/VerurAvivezer/Scripts/BattlePhase/EnemyPlayerBattleController.h"

#include "Engine/Tasks/Waits.h"
#include "Games/VerurAvivezer/Scripts/Lane/VerurAvivezerBattleEngine.h"

#include <fmt/format.h>
#include <vector>

namespace Corvalenta::VerurAvivezer
{
namespace
{
constexpr double SecondsBetweenUnits = 0.1;
}

Task<> EnemyPlayerBattleController::SetupAfterLevelLoad(Ref<VerurAvivezerBattleEngine> engine, CancellationToken ct)
{
    _battleEngine = engine;
    _waveConfig = co_await _waveConfigProvider.Get(ct);
}

void EnemyPlayerBattleController::SetupForBattle(const AgeConfig& age)
{
    _currentWaveIndex = 0;
    _currentCompanyIndex = 0;
    _spawnedTimeFromLastSpawn = 0;
    // Null means that there are no waves: `UpdateCycle` then sends nothing and the unit count is
    // 0.
    _currentWaveConfig = _waveConfig ? _waveConfig->GetWavesForAge(age) : nullptr;
}

void EnemyPlayerBattleController::UpdateCycle(float seconds)
{
    _spawnedTimeFromLastSpawn += seconds;
    if (!_currentWaveConfig || _currentWaveIndex >= std::ssize(_currentWaveConfig->Waves))
    {
        return;
    }
    const std::vector<Company>& companies = _currentWaveConfig->Waves[_currentWaveIndex].Companies;
    if (companies.empty() || _spawnedTimeFromLastSpawn < companies[_currentCompanyIndex].SpawnIntervalFromLastCompany)
    {
        return;
    }
    // Set to zero, not reduced by the interval: at 2.03 seconds with an interval of 2, the extra
    // 0.03 is dropped.
    _spawnedTimeFromLastSpawn = 0;
    const bool isLastWave = _currentWaveIndex + 1 == std::ssize(_currentWaveConfig->Waves);
    if (_currentCompanyIndex == 0)
    {
        // Raised before the first unit of the wave is spawned, and again in each round if the
        // waves loop.
        OnWaveStarted.Raise({_currentWaveIndex, isLastWave});
    }

    // The index moves on here, so below it equals the number of companies begun in this wave. For
    // the second of three it becomes 2, which is not yet the last.
    const Company& company = companies[_currentCompanyIndex++];
    const bool isLastOfWave = _currentCompanyIndex == std::ssize(companies);
    // In the ids of units, waves are counted from 0 and companies from 1.
    SpawnTroopsInMultiples(company, isLastOfWave, fmt::format("E-{}-{}", _currentWaveIndex, _currentCompanyIndex),
                           _battleEngine->DestructionToken())
        .Forget();
    if (isLastOfWave)
    {
        _currentCompanyIndex = 0;
        // Without looping, the index ends up equal to the number of waves, and the check at the
        // top then stops further spawning.
        _currentWaveIndex = isLastWave && _waveConfig->WavesLoop ? 0 : _currentWaveIndex + 1;
    }
}

Task<> EnemyPlayerBattleController::SpawnTroopsInMultiples(const Company& company, bool isLastOfWave,
                                                           std::string companyId, CancellationToken ct)
{
    // This copy ties the task to the engine it began with, even if the member is replaced during a
    // delay. It is tested before each unit.
    const Ref<VerurAvivezerBattleEngine> engine = _battleEngine;
    for (int i = 0; i < company.UnitsSpawned && engine; ++i)
    {
        TroopBehaviour* const troop =
            engine->SpawnTroop({*company.Unit, Side::Enemy, fmt::format("{}-{}", companyId, i)});
        // The delay lies between units only: five units take 0.4 seconds.
        if (i + 1 < company.UnitsSpawned)
        {
            co_await Delay(SecondsBetweenUnits);
        }
        else if (troop && isLastOfWave)
        {
            troop->MarkAsLastOfItsWave();
        }
    }
}

int EnemyPlayerBattleController::GetTotalEnemyUnitsCount() const
{
    int count = 0;
    for (std::size_t i = 0; _currentWaveConfig && i < _currentWaveConfig->Waves.size(); ++i)
    {
        for (const Company& company : _currentWaveConfig->Waves[i].Companies)
        {
            count += company.UnitsSpawned;
        }
    }
    return count;
}
}
