#include "Games/VerurAvivezer/Scripts/Lane/VerurAvivezerBattleEngine.h"

#include "Application/Scripts/Haptics/IHapticsController.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Random/Random.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Engine/Window/Screen.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace Corvalenta::VerurAvivezer
{
using namespace Application;

// What the engine puts into its scene. The fight itself is in Fight.cpp.

namespace
{
constexpr double CoinMoveSeconds = 0.5;
constexpr float CoinDepth = 10; // before everybody on the lane
}

COMPONENT(VerurAvivezerBattleEngine, Component, _coinPrefab, _airDropPrefab, _characterVisualsPrefab, _targeting,
          _playerBasePosition, _enemyBasePosition, _playerSpawnPosition, _enemySpawnPosition,
          _varianceForTroopSpawnFromBase, _groundTop, _airDropAreaLeftBottom, _airDropAreaRightTop, _airDropDropSpot,
          _firstAirDropTarget, _enemyAvatarIds, _enemyHatIds, _meleeSwing, _startRound, _baseDefeated, _airdropOpened,
          _enemyDeathSound, _camera, _visibleHorizontalSpace)

void VerurAvivezerBattleEngine::Setup(ReadOnlyProperty<float> battleSpeed, ISoundsController& sounds,
                                      IHapticsController& haptics)
{
    Screen::Current().Size.Subscribe(this, [this](Vector2 size) { FitCamera(size); });
    _battleSpeed = std::move(battleSpeed);
    _sounds = &sounds;
    _haptics = &haptics;
}

void VerurAvivezerBattleEngine::FitCamera(Vector2 screenSize)
{
    CameraLens lens = _camera->Lens();
    lens.HalfHeight = _visibleHorizontalSpace * screenSize.y / (2 * std::max(screenSize.x, 1.0f));
    _camera->SetLens(lens);
}

void VerurAvivezerBattleEngine::Play(const Asset<AudioClip>& clip, Channel channel) const
{
    if (_sounds)
    {
        _sounds->Play(clip, 1, 1, channel);
    }
}

void VerurAvivezerBattleEngine::SetupBackground(const Template<Node>& background)
{
    if (_background)
    {
        Destroy(*_background);
    }
    _background = background.Instantiate(GetNode());
}

PlayerCharacterVisuals* VerurAvivezerBattleEngine::SpawnBase(Side side)
{
    Party& party = Of(side);
    for (const Ref<ITroop>& entry : std::exchange(party.Units, {}))
    {
        entry->Remove();
    }
    if (!party.Loaded.Base())
    {
        return nullptr;
    }
    const Node& place = side == Side::Player ? *_playerBasePosition : *_enemyBasePosition;
    party.Base = party.Loaded.Base().Instantiate(GetNode(), {place.Position()}).Get<BaseStructureBehaviour>();
    party.Base->SetAsBase(side, *this);
    party.Units.emplace_back(party.Base);
    return &_characterVisualsPrefab.Instantiate(party.Base->AvatarSlot());
}

void VerurAvivezerBattleEngine::ConfigureAtBattleStart(int playerBaseHealth, int enemyBaseHealth)
{
    if (_player.Base && _enemy.Base)
    {
        _player.Base->SetHealth(playerBaseHealth);
        _player.Base->ShowHealth();
        _enemy.Base->SetHealth(enemyBaseHealth);
        _enemy.Base->ShowHealth();
    }
}

TroopBehaviour* VerurAvivezerBattleEngine::SpawnTroop(TroopSpawn spawn)
{
    const bool isPlayer = spawn.Side == Side::Player;
    _playerSpawnedUnits += isPlayer ? 1 : 0;
    Party& party = Of(spawn.Side);
    const Template<Node> prefab = party.Loaded.GetPrefabByData(spawn.Data);
    if (!prefab || !prefab->Get<TroopBehaviour>())
    {
        return nullptr;
    }
    const float x = (isPlayer ? _playerSpawnPosition : _enemySpawnPosition)->Position().x;
    const float y = GetRandom().Float(-_varianceForTroopSpawnFromBase, _varianceForTroopSpawnFromBase);
    auto* const troop = prefab.Instantiate(GetNode(), {{x, y, 0}}).Get<TroopBehaviour>();
    troop->Setup(*this, std::move(spawn), _battleSpeed);
    if (!isPlayer)
    {
        troop->EnableEnemyGraphics();
    }
    party.Units.emplace_back(*troop);
    return troop;
}

void VerurAvivezerBattleEngine::SpawnAirDrop(IAirDropCallback& callback, float airDropTime, bool isFirstDrop)
{
    const Vector3 landingPoint = isFirstDrop
                                     ? _firstAirDropTarget
                                     : Vector3{GetRandom().Float(_airDropAreaLeftBottom.x, _airDropAreaRightTop.x),
                                               GetRandom().Float(_airDropAreaLeftBottom.y, _airDropAreaRightTop.y), 1};
    _airDropPrefab.Instantiate(GetNode(), {_airDropDropSpot})
        .Setup(landingPoint, callback, _battleSpeed, airDropTime, isFirstDrop);
}

Task<CollectedCoin> VerurAvivezerBattleEngine::SpawnCoinAndWaitForCollect(Vector2 position, CoinSplashType type,
                                                                          CancellationToken ct)
{
    const Ref<Node> coin = _coinPrefab.Instantiate(GetNode(), {{position, 0}});
    const Vector3 way = GetRandom().OnSphere();
    const Vector2 offset =
        type == CoinSplashType::BattleField ? Vector2(-std::abs(way.x), 3 * way.y) : Vector2(3 * way.x, way.y);
    const Vector3 destination{position.x + offset.x, std::min(position.y + offset.y, _groundTop), -CoinDepth};
    const Vector2 screenPosition = WorldToScreenUsingCamera(destination);
    co_await MoveTo(*coin, destination, CoinMoveSeconds);
    co_await Delay(GetRandom().Float(0.9f, 1.1f));
    co_return CollectedCoin{screenPosition, coin};
}
}
