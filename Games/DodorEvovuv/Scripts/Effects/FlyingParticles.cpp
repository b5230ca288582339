/*
 * Flies a swarm of coins from this node to a collector. Play takes the coins, from a pool or from
 * the caller, and gives each a random path. Every late update then works out the elapsed share of
 * the duration and passes it to each FlyingMoney, which poses its coin. At the end, Finish tells
 * the subscribers, gives the coins back and has the node destroyed.
 */
#include "Games/DodorEvovuv/Scripts/Effects/FlyingParticles.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Math/Numbers.h"
#include "Engine/Random/Random.h"
#include "Engine/Time/Clock.h"
#include "Engine/Tweens/Tween.h"
#include "Games/DodorEvovuv/Scripts/Shooting/PrefabPool.h"

#include <algorithm>
#include <cmath>

namespace Corvalenta::DodorEvovuv
{
namespace
{
constexpr int PoolStartSize = 50;
// Has to stay below 1, because StaggerProgress divides by 1 minus a share of it.
constexpr float LargestStagger = 0.3f;
constexpr double SecondsUntilRemoval = 1;
constexpr std::size_t MostCoinsOfFullSize = 150;

// The scale of the coins in a swarm. Larger swarms have smaller coins that cover the same area together. Otherwise they
// would look like one lump, and take long to draw.
float CoinScaleIn(std::size_t swarmSize)
{
    // Up to 150 coins keep the scale 1. With 600 it is sqrt(150 / 600) = 0.5, a quarter of the
    // area for four times the coins.
    return std::sqrt(MostCoinsOfFullSize / static_cast<float>(std::max(swarmSize, MostCoinsOfFullSize)));
}

void ReleaseToPool(const Node& coin)
{
    if (auto* const pooled = coin.Get<PrefabPoolReference>())
    {
        pooled->ReleaseToPool();
    }
}
}

FlyingMoney::FlyingMoney(Node& money, float range, float spin, Random& random)
    : _particle(money), _start(money.Position()), _spin(random.InSphere() * (360 * spin)), _arc(_start)
{
    _arc.x += random.Unit() * range - range / 2;
    _arc.z += random.Unit() * range - range / 2;
    _arc.y += random.Unit() * range;
    _stagger = random.Unit() * LargestStagger;
}

void FlyingMoney::SetProgress(float progress, Vector3 collector)
{
    if (_completed || !_particle)
    {
        return;
    }
    const float own = StaggerProgress(progress);
    if (own >= 1)
    {
        ReleaseToPool(*_particle);
        _completed = true;
    }
    _particle->SetWorldPose({GetPositionAt(own, collector), FromEuler(_spin * own)});
}

float FlyingMoney::StaggerProgress(float progress) const
{
    // All coins leave together but arrive apart. With a stagger of 0.2, a coin is halfway at
    // progress 0.4 and arrives at 0.8.
    return Clamp01(progress / (1 - _stagger));
}

Vector3 FlyingMoney::GetPositionAt(float t, Vector3 collector) const
{
    // A curve from the start, bent towards _arc, to a point above the collector. The squared t
    // delays the pull of the collector: at t = 0.5 the weights are 0.25 start, 0.625 arc and 0.125
    // target.
    return Lerp(Lerp(_start, _arc, t), Lerp(_arc, collector + Axis::Up, t * t), t);
}

COMPONENT(FlyingParticles, Component, _moneyPrefab, _collectRange, _collectSpins, _collectDuration)

void FlyingParticles::Play(Node& collector, int itemCount)
{
    Play(collector, PrefabPoolProvider::GetPoolFromFirstController(_moneyPrefab, PoolStartSize).Get(itemCount));
}

void FlyingParticles::Play(Node& collector, const std::vector<Ref<Node>>& items)
{
    _grabbingMoney = true;
    _collector = collector;
    _startTime = GetClock().Now();
    const float scale = CoinScaleIn(items.size());
    for (const Ref<Node>& coin : items)
    {
        coin->SetLocalScale(scale);
        // Has to precede the making of FlyingMoney, which takes the coin's position as the start
        // of its path.
        coin->SetPosition(GetNode().Position());
        coin->ShowAtOnce();
        KillTweens(*coin);
        _coins.emplace_back(*coin, _collectRange, _collectSpins, GetRandom());
    }
    // With a duration of 0 this finishes at once, so a callback has to be set before Play.
    Fly();
}

void FlyingParticles::SetOnCompleteCallback(const Object& owner, std::function<void()> callback)
{
    _completed.Subscribe(&owner, std::move(callback));
}

void FlyingParticles::OnLateUpdate()
{
    if (_grabbingMoney)
    {
        Fly();
    }
}

void FlyingParticles::Fly()
{
    const double elapsed = GetClock().Now() - _startTime;
    // Checked before the division below, which therefore never sees a duration of 0.
    if (elapsed + Clock::Tolerance >= _collectDuration)
    {
        Finish();
        return;
    }
    // If the collector is gone, the coins fly on to its last known place.
    if (_collector)
    {
        _collectorPlace = _collector->ShownPosition();
    }
    for (FlyingMoney& coin : _coins)
    {
        coin.SetProgress(static_cast<float>(elapsed) / _collectDuration, _collectorPlace);
    }
}

void FlyingParticles::Finish()
{
    if (!std::exchange(_grabbingMoney, false))
    {
        return;
    }
    _completed.Raise();
    for (const FlyingMoney& coin : std::exchange(_coins, {}))
    {
        if (coin.Particle())
        {
            ReleaseToPool(*coin.Particle());
        }
    }
    RemoveLater().Forget();
}

Task<> FlyingParticles::RemoveLater()
{
    co_await Delay(SecondsUntilRemoval);
    Destroy(GetNode());
}
}
