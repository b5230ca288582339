#pragma once

#include "Application/Scripts/MissionSystem/IMissionSystemController.h"
#include "Engine/Time/Clock.h"
#include "Games/GrowthEater/Scripts/Level/GrowthEaterLevelEngine.h"
#include "Games/GrowthEater/Scripts/Player/GrowthEaterPlayerEngine.h"
#include "Shared/Scripts/UniversalMeta/IUniversalMetaController.h"

#include <memory>

namespace Corvalenta::GrowthEater
{
// The rules of a level: its clock, what eating gives, and what a shot at the boss takes.
class GrowthEaterLevelController final : public Service
{
public:
    GrowthEaterLevelController(GrowthEaterSession& session, Application::ISaveStateController& saveState,
                               Shared::IUniversalMetaController& meta, Application::IMissionSystemController& missions,
                               Clock& clock);

    // `ct` must end with the level.
    Task<> LoadLevel(GrowthEaterLevelEngine& level, GrowthEaterPlayerEngine& player, CancellationToken ct);
    GrowthEaterPlayerEngine& PlayerEngine() const { return *_playerEngine; }

    // Starts the clock. It stops while the level is paused or the game is blocked.
    void ActivateLevel(CancellationToken ct);
    void AddTime(int seconds);
    void SetLevelPause(bool isPaused);
    Task<> DisposeLevel();

    // Decides the result of the fight, and replaces the map by the arena.
    Task<> LoadBoss();
    // Shoots in every frame until `ct` ends. Each shot lowers `bossHp` and the ammunition, but never takes the last
    // point of the side that wins.
    Task<> FireAtBoss(std::shared_ptr<Property<int>> bossHp, CancellationToken ct);
    // Shows how the eater loses against the boss.
    void AttackPlayer();
    void RemoveBoss() { _levelEngine->RemoveBoss(); }

private:
    void EdibleEaten(float size, const CancellationToken& ct);
    void UpdateStartingTime();
    Task<> RunTimer(CancellationToken ct);

    GrowthEaterSession& _session;
    Shared::IUniversalMetaController& _meta;
    Application::IMissionSystemController& _missions;
    Clock& _clock;

    Ref<GrowthEaterLevelEngine> _levelEngine;
    Ref<GrowthEaterPlayerEngine> _playerEngine;
    float _shotsPerSecond = 0;
    bool _canBeatBoss = false;
    bool _isGameBlocked = false;
};
}
