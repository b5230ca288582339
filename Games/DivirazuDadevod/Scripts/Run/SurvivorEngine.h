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
// Runs the game without an end: the level and its monsters, experience and upgrades, and a new attempt after each
// death. The player's level and experience stay for the next attempt, the upgrades don't.
class SurvivorEngine final : public Component, public ICheckedAsset
{
public:
    void Fields(FieldVisitor& visit) override;
    void Check() const override;
    void OnUpdate() override;

    // Must be called once, before anything else. The services must outlive the scene.
    void Setup(Application::IUIController& ui, Application::IPlayerCharacterVisualsController& visuals,
               Shared::IJoystickController& joystick);

    // ---- Monsters, and what they leave ----

    void AddEnemy(SurvivorEnemy& enemy) { _enemies.emplace_back(enemy); }
    // Takes a monster off the list, and counts it as a kill.
    void RemoveEnemy(SurvivorEnemy& enemy);
    // All living monsters. Hurting one may change this list, so copy it before a loop that does.
    const std::vector<Ref<SurvivorEnemy>>& Enemies() const { return _enemies; }
    // The nearest living monster, or null if none is nearer than `maxDistance`.
    SurvivorEnemy* GetClosestEnemy(Vector3 position, float maxDistance) const;
    // Creates a crystal, which stays for the next attempt.
    DivirazuDadevodPickup& CreatePickup(Vector3 position);
    // The nearest place inside the fence.
    Vector3 ClampToYard(Vector3 position) const;
    void KeepRunOverBody(Node& body) { _runOverBodies.Add(body); }
    void EnableBombs(bool enable);

    // ---- Growing stronger ----

    // Raises the level by one at most. Experience beyond that is lost.
    void AddXP(int amount);
    int PlayerLevel() const { return _playerLevel; }
    // Draws up to three different upgrades from those that have not reached their last level.
    std::vector<const DivirazuDadevodUpgrade*> GetNewUpgrades() const;
    // Takes the upgrade that the player has chosen, and ends the pause. If the game is still slowing down for the
    // pause, it runs on only when it has come to a stop. An upgrade that was chosen after the character's death counts
    // for the next attempt. One that has reached its last level has no effect.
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
    // True between a death and the next attempt: for a second, and longer if an offer stops the game's time.
    bool IsGameOver() const { return _gameOver; }

    void EnterOrExitCar();
    const ReadOnlyProperty<bool>& IsInCar() const { return _isInCar; }
    // Called by the truck when the character has sat down, and when he begins to get out. Also releases the pedals.
    void SetInCar(bool isInCar);

    int MotorDirection = 0;  // 1 is forward, -1 is backward
    float PedalSteering = 0; // from -1 to 1; only used while the joystick rests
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
    // Applies the upgrade's value for its current level.
    void ApplyUpgrade(const DivirazuDadevodUpgrade& upgrade);
    void ClearUpgrades();

    std::vector<Template<SurvivorEnemy>> _enemyTemplates;
    float _enemySpawnRate = 10;   // seconds from one monster to the next
    float _enemySpawnRadius = 10; // the distance from the character
    int _maxEnemyCount = 500;
    float _yardSize = 44; // the distance between opposite fences
    bool _enableSpawning = true;
    Ref<KillFeedback> _killFeedback;
    Ref<SurvivorPlayerController> _player;
    std::vector<Template<DivirazuDadevodLevel>> _levels; // only the first one is used
    Template<DivirazuDadevodPickup> _pickupTemplate;
    std::vector<Ref<DivirazuDadevodUpgrade>> _upgradePool;
    int _levelUpXPRequirement = 5;   // for the first level
    float _baseShootInterval = 0.5f; // seconds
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
    Property<bool> _paused;               // true while an offer of upgrades is open
    std::map<UpgradeType, int> _upgrades; // the level of each
    std::map<UpgradeType, Ref<const DivirazuDadevodUpgrade>> _pickedWhenDead;
    float _shootIntervalUpgrade = 0;
    float _projectileDamageUpgrade = 0;
    float _moveSpeedUpgrade = 0;
    int _shotCountUpgrade = 0;
};
}
