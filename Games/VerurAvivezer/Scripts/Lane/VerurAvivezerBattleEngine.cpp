/*
 * Puts bases, units, backdrop, crates and coins on the lane by instantiating templates, and keeps
 * each side's fighters in its party's `Units`. The templates for bases and units come from
 * `Loaded`, so a side's units must be set before `SpawnBase` or `SpawnTroop` can create anything
 * for it. `SpawnBase` empties the army, so it has to come before that side's troops, and
 * `ConfigureAtBattleStart` needs both bases. Troops and crates receive `_battleSpeed` when they
 * are created, which is why `Setup` belongs ahead of them.
 */
#include "Games/VerurAvivezer/Scripts/Lane/VerurAvivezerBattleEngine.h"

#include "Application/Scripts/Haptics/IHapticsController.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Random/Random.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/Time/Clock.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Games/VerurAvivezer/Scripts/Lane/ElbowRoom.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace Corvalenta::VerurAvivezer
{
using namespace Application;

// This file creates the things on the lane. The rules of fighting are in Fight.cpp.

namespace
{
constexpr double CoinMoveSeconds = 0.5;
constexpr float HalfWidthOfCoin = 0.08f;
}

COMPONENT(VerurAvivezerBattleEngine, Component, _coinPrefab, _airDropPrefab, _characterVisualsPrefab, _targeting, _lane,
          _playerBasePosition, _enemyBasePosition, _playerSpawnPosition, _enemySpawnPosition,
          _varianceForTroopSpawnFromBase, _groundTop, _airDropAreaLeftBottom, _airDropAreaRightTop, _airDropDropSpot,
          _firstAirDropTarget, _enemyAvatarIds, _enemyHatIds, _meleeSwing, _startRound, _baseDefeated, _airdropOpened,
          _enemyDeathSound, _camera)

void VerurAvivezerBattleEngine::Setup(ReadOnlyProperty<float> battleSpeed, ISoundsController& sounds,
                                      IHapticsController& haptics)
{
    _battleSpeed = std::move(battleSpeed);
    // Both controllers are kept as plain pointers, so they must outlive this component.
    _sounds = &sounds;
    _haptics = &haptics;
}

void VerurAvivezerBattleEngine::OnFixedUpdate()
{
    // A battle speed of 2 turns a step of 0.02 s into 0.04 s, and a speed of 0 passes on no time
    // at all.
    const float seconds = DeltaTime() * _battleSpeed.Get();
    MakeElbowRoom(_player.Units, seconds);
    MakeElbowRoom(_enemy.Units, seconds);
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
    _background = background.Instantiate(_lane->BackdropPlace());
}

PlayerCharacterVisuals* VerurAvivezerBattleEngine::SpawnBase(Side side)
{
    Party& party = Of(side);
    // The list is swapped out before the loop, so the army is already empty while its entries are
    // removed. The old base is one of them.
    for (const Ref<ITroop>& entry : std::exchange(party.Units, {}))
    {
        entry->Remove();
    }
    if (!party.Loaded.Base())
    {
        return nullptr;
    }
    const Node& place = side == Side::Player ? *_playerBasePosition : *_enemyBasePosition;
    party.Base = party.Loaded.Base().Instantiate(_lane->GetNode(), {place.Position()}).Get<BaseStructureBehaviour>();
    party.Base->SetAsBase(side, *this);
    // The base is an ordinary member of the army and, as the list was just emptied, its first
    // entry.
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
    // Everything needed from `spawn` is read before `Setup` takes it over by move, hence also
    // `isPlayer` above.
    const Template<Node> prefab = party.Loaded.GetPrefabByData(spawn.Data);
    // The component is checked on the template itself, so that an unsuitable one never leaves a
    // node on the lane.
    if (!prefab || !prefab->Get<TroopBehaviour>())
    {
        return nullptr;
    }
    const float x = (isPlayer ? _playerSpawnPosition : _enemySpawnPosition)->LocalPosition().x;
    const float y = GetRandom().Float(-_varianceForTroopSpawnFromBase, _varianceForTroopSpawnFromBase);
    auto* const troop = prefab.Instantiate(_lane->GetNode()).Get<TroopBehaviour>();
    troop->Setup(*this, std::move(spawn), {x, y}, _battleSpeed);
    if (!isPlayer)
    {
        troop->EnableEnemyGraphics();
    }
    party.Units.emplace_back(*troop);
    return troop;
}

float VerurAvivezerBattleEngine::GroundTop() const
{
    return _groundTop + _lane->BackdropPlace().Position().y;
}

Vector2 VerurAvivezerBattleEngine::InSight(Vector2 place) const
{
    // With a half width of 2, x is limited to 1.92 on both sides, so a place at 2.5 moves to 1.92.
    // `std::clamp` needs ordered limits: the lane must be at least as wide as a coin, and its
    // bottom must not lie above `GroundTop`.
    const float aside = _lane->HalfWidth() - HalfWidthOfCoin;
    return {std::clamp(place.x, -aside, aside), std::clamp(place.y, _lane->Bottom(), GroundTop())};
}

Vector3 VerurAvivezerBattleEngine::AboveLane(Vector3 place) const
{
    // Only x goes through the transform of the lane. Height and depth are added afterwards in
    // world units, so the lane's scale does not stretch them.
    return _lane->GetNode().ToWorldPoint({place.x, 0, 0}) + Vector3(0, place.y, place.z);
}

void VerurAvivezerBattleEngine::SpawnAirDrop(IAirDropCallback& callback, float airDropTime, bool isFirstDrop)
{
    const Vector3 place = isFirstDrop ? _firstAirDropTarget
                                      : Vector3(GetRandom().Float(_airDropAreaLeftBottom.x, _airDropAreaRightTop.x),
                                                GetRandom().Float(_airDropAreaLeftBottom.y, _airDropAreaRightTop.y),
                                                _airDropAreaLeftBottom.z);
    _airDropPrefab.Instantiate(GetNode(), {_airDropDropSpot})
        .Setup(AboveLane(place), callback, _battleSpeed, airDropTime, isFirstDrop);
}

Task<CollectedCoin> VerurAvivezerBattleEngine::SpawnCoinAndWaitForCollect(Vector2 position, CoinSplashType type,
                                                                          CancellationToken ct)
{
    const Ref<Node> coin = _coinPrefab.Instantiate(GetNode(), {{position, 0}});
    // Coins from the battlefield jump towards the player's base, those from a crate to both sides.
    const Vector3 way = GetRandom().OnSphere();
    // A draw of x 0.6 and y 0.5 gives (-0.6, 1.5) on the battlefield, but (1.8, 0.5) from a crate.
    const Vector2 offset =
        type == CoinSplashType::BattleField ? Vector2(-std::abs(way.x), 3 * way.y) : Vector2(3 * way.x, way.y);
    const Vector3 destination{InSight(position + offset), Foremost};
    // Taken from the destination, not from the moving coin, so it already tells where the coin
    // will lie.
    const Vector2 screenPosition = WorldToScreenUsingCamera(destination);
    co_await MoveTo(*coin, destination, CoinMoveSeconds);
    // The random part keeps coins that were dropped together from finishing together. With the
    // jump, a coin takes 1.4 to 1.6 seconds.
    co_await Delay(GetRandom().Float(0.9f, 1.1f));
    co_return CollectedCoin{screenPosition, coin};
}
}
