#pragma once

#include "Engine/Content/ICheckedAsset.h"
#include "Engine/Content/Template.h"
#include "Engine/Reactive/Property.h"
#include "Games/DivirazuDadevod/Scripts/Character/SurvivorPlayerController.h"
#include "Games/DivirazuDadevod/Scripts/Enemies/SurvivorEnemy.h"
#include "Games/DivirazuDadevod/Scripts/Run/DivirazuDadevodUpgrade.h"
#include "Games/DivirazuDadevod/Scripts/Run/KillFeedback.h"
#include "Games/DivirazuDadevod/Scripts/Run/Level.h"

#include <map>
#include <vector>

namespace Corvalenta::Application
{
class IPlayerCharacterVisualsController;
class IUIController;
}

namespace Corvalenta::Shared
{
class IJoystickController;
}

namespace Corvalenta::DivirazuDadevod
{
// One endless run: the level and its monsters, experience and upgrades, and the new attempt after each death. Level and
// experience outlive an attempt, upgrades do not.
class SurvivorEngine final : public Component, public ICheckedAsset
{
public:
    void Fields(FieldVisitor& visit) override;
    void Check() const override;
    void OnUpdate() override;

    // Once, before all else. The services outlive the scene.
    void Setup(Application::IUIController& ui, Application::IPlayerCharacterVisualsController& visuals,
               Shared::IJoystickController& joystick);

    // ---- Monsters, and what they leave ----

    void AddEnemy(SurvivorEnemy& enemy) { _enemies.emplace_back(enemy); }
    // Counts as a kill.
    void RemoveEnemy(SurvivorEnemy& enemy);
    // The living ones. Whoever hurts them changes the list.
    const std::vector<Ref<SurvivorEnemy>>& Enemies() const { return _enemies; }
    // Null if none is nearer than the distance.
    SurvivorEnemy* GetClosestEnemy(Vector3 position, float maxDistance) const;
    // It outlives the attempt.
    DivirazuDadevodPickup& CreatePickup(Vector3 position);
    // The nearest place at which the fence does not keep the character away from it.
    Vector3 ClampToYard(Vector3 position) const;
    void KeepRunOverBody(Node& body) { _runOverBodies.Add(body); }
    void EnableBombs(bool enable);

    // ---- Growing stronger ----

    // Raises the level at most once; what is left over is dropped.
    void AddXP(int amount);
    int PlayerLevel() const { return _playerLevel; }
    // Up to three different ones, of those whose tables have a next entry.
    std::vector<const DivirazuDadevodUpgrade*> GetNewUpgrades() const;
    // Ends the pause. An upgrade at the end of its table changes nothing else; one that is picked after death counts
    // for the next attempt.
    void AddUpgradeToSession(const DivirazuDadevodUpgrade& upgrade);
    int GetUpgradeTypeLevel(UpgradeType type) const;

    float ShootInterval() const { return _baseShootInterval - _shootIntervalUpgrade; }
    float ProjectileDamage() const { return _baseProjectileDamage + _projectileDamageUpgrade; }
    float MoveSpeed() const { return _baseMoveSpeed + _moveSpeedUpgrade; }
    int ShotCount() const { return 1 + _shotCountUpgrade; }

    // ---- The character and the car ----

    Node& PlayerTransform() const { return _player->GetNode(); }
    void UpdatePlayerHealth(float health, float maxHealth);
    void GameOver() { GameOverTask().Forget(); }
    // For the second between a death and the next attempt.
    bool IsGameOver() const { return _gameOver; }

    void EnterOrExitCar();
    const ReadOnlyProperty<bool>& IsInCar() const { return _isInCar; }
    // Told by the car. Takes the foot off the pedal.
    void SetInCar(bool isInCar);

    int MotorDirection = 0;  // 1 forward, -1 backward
    float PedalSteering = 0; // from -1 to 1; counts while the stick rests
    Vector2 JoystickDirection{0};

private:
    void LoadLevel();
    Task<> GameOverTask();
    Task<> SpawnEnemies();
    Vector3 GetRandomPositionOnCircleEdge() const;

    int LevelXPRequirement() const { return _levelUpXPRequirement + _playerLevel * (_levelUpXPRequirement / 2); }
    void ReportXP();
    void LevelUp();
    Task<> GradualPause();
    bool HasNextLevel(const DivirazuDadevodUpgrade& upgrade) const;
    // Applies the entry for the upgrade's present level in its table.
    void ApplyUpgrade(const DivirazuDadevodUpgrade& upgrade);
    void ClearUpgrades();

    std::vector<Template<SurvivorEnemy>> _enemyTemplates;
    float _enemySpawnRate = 10; // seconds after each one
    float _enemySpawnRadius = 10;
    int _maxEnemyCount = 500;
    float _yardSize = 44; // from fence to fence
    bool _enableSpawning = true;
    Ref<KillFeedback> _killFeedback;
    Ref<SurvivorPlayerController> _player;
    std::vector<Template<DivirazuDadevodLevel>> _levels; // only the first is played
    Template<DivirazuDadevodPickup> _pickupTemplate;
    std::vector<Ref<DivirazuDadevodUpgrade>> _upgradePool;
    int _levelUpXPRequirement = 5;
    float _baseShootInterval = 0.5f;
    float _minShootInterval = 0.05f;
    float _baseProjectileDamage = 1;
    float _baseMoveSpeed = 4;

    Application::IUIController* _uiController = nullptr;
    Ref<DivirazuDadevodLevel> _currentLevel;
    std::vector<Ref<SurvivorEnemy>> _enemies;
    std::vector<Ref<SurvivorBomb>> _bombs;
    Litter _pickups{200};
    Litter _runOverBodies{60};
    Property<bool> _isInCar;
    bool _gameOver = false;

    int _playerLevel = 0;
    int _currentXP = 0;
    Property<bool> _paused; // an offer is open
    std::map<UpgradeType, int> _upgrades;
    std::map<UpgradeType, Ref<const DivirazuDadevodUpgrade>> _pickedWhenDead;
    float _shootIntervalUpgrade = 0;
    float _projectileDamageUpgrade = 0;
    float _moveSpeedUpgrade = 0;
    int _shotCountUpgrade = 0;
};
}
