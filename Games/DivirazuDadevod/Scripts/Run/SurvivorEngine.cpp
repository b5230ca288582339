/*
 * Keeps the state of an attempt and replaces it when the next one begins. `Setup` connects the
 * input, finds the character, starts the spawning task and loads the level; after a death,
 * `GameOverTask` waits and loads it anew. The spawning task runs on across attempts and merely
 * pauses while `_gameOver` is set. Monsters join through their own `Setup` and leave through
 * `RemoveEnemy`, and the list between the two serves the search for the closest enemy and the
 * limit on spawning.
 */
#include "Games/DivirazuDadevod/Scripts/Run/SurvivorEngine.h"

#include "Application/Scripts/CharacterVisuals/IPlayerCharacterVisualsController.h"
#include "Application/Scripts/UI/IUIController.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Json/Json.h"
#include "Engine/Random/Random.h"
#include "Engine/Reactive/Streams.h"
#include "Engine/Scene/Scene.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Games/DivirazuDadevod/Scripts/Cars/CarControllerWithWheels.h"
#include "Games/DivirazuDadevod/Scripts/Run/Queries.h"
#include "Shared/Scripts/Joystick/IJoystickController.h"
#include "Utils/DeveloperKeys.h"

#include <algorithm>
#include <utility>

namespace Corvalenta::DivirazuDadevod
{
namespace
{
constexpr double GrowSeconds = 1;
constexpr double GameOverSeconds = 1;
constexpr double SpawnRetrySeconds = 1;
constexpr int DeveloperXP = 1000; // more than a level costs
}

COMPONENT(SurvivorEngine, Component, _enemyTemplates, _enemySpawnRate, _enemySpawnRadius, _maxEnemyCount, _yardSize,
          _enableSpawning, _killFeedback, Optional(_player), _levels, _pickupTemplate, _upgradePool,
          _levelUpXPRequirement, _baseShootInterval, _minShootInterval, _baseProjectileDamage, _baseMoveSpeed)

void SurvivorEngine::Check() const
{
    if (_levels.empty())
    {
        throw JsonError("_levels: at least one level is needed");
    }
    if (_enemyTemplates.empty())
    {
        throw JsonError("_enemyTemplates: at least one enemy is needed");
    }
}

void SurvivorEngine::Setup(Application::IUIController& ui, Application::IPlayerCharacterVisualsController& visuals,
                           Shared::IJoystickController& joystick)
{
    // Stored before anything else, because `UpdatePlayerHealth` uses the pointer without a test.
    _uiController = &ui;
    const auto steer = [this](Vector2 direction) { JoystickDirection = direction; };
    // Steer on `Pressed` too: the joystick reports the first movement of a finger only there, and there may be no
    // other.
    joystick.Pressed().Subscribe(this, steer);
    joystick.DirectionChanged().Subscribe(this, steer);
    // Without this, the last direction would stay and the character would walk on after the finger
    // is lifted.
    joystick.Released().Subscribe(this, [this] { JoystickDirection = {0, 0}; });
    OrLatest(_isInCar, _paused)
        .Subscribe(this, [&joystick](bool cannotWalk) { joystick.SetTutorialHidden(cannotWalk); });
    if (!_player)
    {
        _player = FindInScenes<SurvivorPlayerController>(Search::Active);
    }
    // The returned handle isn't needed: the avatar's looks end with the character, which belongs to the scene.
    visuals.AddVisualsAndUpdateAppearance(_player->CharacterVisuals(), DestructionToken()).Forget();
    SpawnEnemies().Forget();
    LoadLevel();
}

void SurvivorEngine::OnUpdate()
{
    if (Utils::DeveloperReleased(Key::G))
    {
        _enableSpawning = !_enableSpawning;
    }
    // The pointer is null until `Setup`, so the key does nothing before then.
    if (_uiController && Utils::DeveloperReleased(Key::X))
    {
        AddXP(DeveloperXP);
    }
}

void SurvivorEngine::LoadLevel()
{
    if (_currentLevel)
    {
        Destroy(_currentLevel->GetNode());
    }
    for (const Template<DivirazuDadevodLevel>& level : _levels)
    {
        // A level that was opened in the scene for editing may have been left active.
        if (level->GetNode().IsActive())
        {
            level->GetNode().SetActive(false);
        }
    }
    // Each attempt gets a fresh copy of the first entry in the list.
    _currentLevel = _levels.front().Instantiate();
    // Has to happen before the searches below, which find only what is active.
    _currentLevel->GetNode().SetActive(true);

    // Cleared directly rather than through `RemoveEnemy`, which would show a kill for each monster
    // left over. It must precede the loop, whose `Setup` calls register the new ones.
    _enemies.clear();
    for (SurvivorEnemy* enemy : _currentLevel->GetNode().GetAllBelow<SurvivorEnemy>(Search::Active))
    {
        enemy->Setup(*this);
    }
    const std::vector<SurvivorBomb*> bombs = FindAllInScenes<SurvivorBomb>(Search::Active);
    _bombs.assign(bombs.begin(), bombs.end());

    _player->Initialize(*this);
    _gameOver = false;
    ClearUpgrades();
    ReportXP();
}

Task<> SurvivorEngine::GameOverTask()
{
    // Keeps `SpawnEnemies` from adding monsters to a level that is about to be destroyed.
    _gameOver = true;
    co_await Delay(GameOverSeconds);
    LoadLevel();
}

Task<> SurvivorEngine::SpawnEnemies()
{
    // `Setup` starts this task before it loads the level, and `_currentLevel` must be set by the
    // time a monster is placed under it.
    co_await NextFrame();
    while (true)
    {
        if (_gameOver || !_enableSpawning || std::ssize(_enemies) >= _maxEnemyCount)
        {
            co_await Delay(SpawnRetrySeconds);
            continue;
        }
        const Vector3 place = GetRandomPositionOnCircleEdge();
        // As a child of the level, the monster disappears together with it when the next attempt
        // begins.
        SurvivorEnemy& enemy = GetRandom().Pick(_enemyTemplates).Instantiate(_currentLevel->GetNode(), {place});
        ScaleTo(enemy, 1, GrowSeconds).From(0);
        enemy.Setup(*this);
        // Despite its name, `_enemySpawnRate` is a wait in seconds: a larger value means fewer
        // monsters.
        co_await Delay(_enemySpawnRate);
    }
}

Vector3 SurvivorEngine::GetRandomPositionOnCircleEdge() const
{
    return WithY(PlayerTransform().Position(), 0) + DirectionOfYaw(GetRandom().Float(0, 360)) * _enemySpawnRadius;
}

void SurvivorEngine::RemoveEnemy(SurvivorEnemy& enemy)
{
    std::erase(_enemies, &enemy);
    // Needs the position of the node, so a monster must be removed before its node is destroyed.
    _killFeedback->AddScore(enemy.GetNode());
}

SurvivorEnemy* SurvivorEngine::GetClosestEnemy(Vector3 position, float maxDistance) const
{
    SurvivorEnemy* closest = nullptr;
    for (const Ref<SurvivorEnemy>& enemy : _enemies)
    {
        // `maxDistance` shrinks to the best distance so far. With a limit of 10 and distances of
        // 7, 9 and 4, the first is taken, the second rejected and the third returned. The limit
        // itself is excluded, and the result is null if nothing is nearer.
        if (const float distance = glm::distance(enemy->GetNode().Position(), position); distance < maxDistance)
        {
            closest = enemy.Get();
            maxDistance = distance;
        }
    }
    return closest;
}

DivirazuDadevodPickup& SurvivorEngine::CreatePickup(Vector3 position)
{
    // Created outside the level, so crystals aren't destroyed with it; `_pickups` limits their
    // number instead.
    DivirazuDadevodPickup& pickup = _pickupTemplate.Instantiate(nullptr, {position});
    _pickups.Add(pickup.GetNode());
    return pickup;
}

Vector3 SurvivorEngine::ClampToYard(Vector3 position) const
{
    // The yard is a square around the origin. With a size of 40, an x of 25 becomes 20; the height
    // is kept.
    const float limit = _yardSize / 2;
    return {std::clamp(position.x, -limit, limit), position.y, std::clamp(position.z, -limit, limit)};
}

void SurvivorEngine::EnableBombs(bool enable)
{
    // Bombs that have been destroyed since the level was loaded leave empty references, which must
    // not be dereferenced below.
    std::erase_if(_bombs, [](const Ref<SurvivorBomb>& bomb) { return !bomb; });
    for (const Ref<SurvivorBomb>& bomb : _bombs)
    {
        bomb->GetNode().SetActive(enable);
        if (enable)
        {
            ScaleTo(*bomb, 1, GrowSeconds).From(0);
        }
    }
}

void SurvivorEngine::UpdatePlayerHealth(float health, float maxHealth)
{
    _uiController->SendQuery(UpdatePlayerHealthUI{health, maxHealth});
}

void SurvivorEngine::EnterOrExitCar()
{
    if (auto* car = FindInScenes<CarControllerWithWheels>(Search::Active))
    {
        car->EnterOrExitCar();
    }
}

void SurvivorEngine::SetInCar(bool isInCar)
{
    // Reset before `_isInCar` changes, so that its subscribers don't find input from an earlier
    // drive.
    MotorDirection = 0;
    PedalSteering = 0;
    _isInCar.Set(isInCar);
}
}
