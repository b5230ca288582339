#pragma once

#include "Engine/Content/Template.h"
#include "Engine/Reactive/Event.h"
#include "Engine/Scene/Component.h"

#include <functional>
#include <vector>

namespace Corvalenta::DodorEvovuv
{
class PrefabPool;

// One coin in a swarm, on its way to the collector.
class FlyingMoney
{
public:
    // `range` is the size of the cube in which the path's bend lies. `spin` is the most turns that the coin makes.
    FlyingMoney(Node& money, float range, float spin, Random& random);

    // `progress` is the progress of the whole swarm, from 0 to 1. `collector` is where the collector is now.
    void SetProgress(float progress, Vector3 collector);
    // The progress of this coin alone. Most coins arrive before the swarm has ended.
    float StaggerProgress(float progress) const;
    // The coin's position at the progress `t` of this coin alone. Its path ends one unit above `collector`.
    Vector3 GetPositionAt(float t, Vector3 collector) const;
    Node* Particle() const { return _particle.Get(); }

private:
    Ref<Node> _particle;
    Vector3 _start;
    Vector3 _spin;      // in degrees, at the end of the flight
    Vector3 _arc;       // the point that bends the coin's path
    float _stagger = 0; // how long before the swarm's end the coin arrives, as a share of the whole time
    bool _completed = false;
};

// A swarm of coins that flies once, from its node to a collector. If the collector disappears, the coins fly to its
// last position. The swarm destroys itself afterwards.
class FlyingParticles final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    // Takes the coins from the scene's pool.
    void Play(Node& collector, int itemCount);
    // Uses these nodes, which must belong to a pool.
    void Play(Node& collector, const std::vector<Ref<Node>>& items);
    // Ends the flight at once, as if its time were up. Does nothing if the swarm is not flying.
    void Finish();
    bool Active() const { return _grabbingMoney; }

    // `callback` is called at the end of the flight, unless `owner` has been destroyed before. Several callbacks run in
    // the order in which they were set.
    void SetOnCompleteCallback(const Object& owner, std::function<void()> callback);

    void OnLateUpdate() override;

private:
    void Fly();
    Task<> RemoveLater();

    Template<Node> _moneyPrefab;
    // The points that bend the coins' paths lie in a cube of this size, which stands on the swarm's node.
    float _collectRange = 4;
    float _collectSpins = 2;    // the most turns of a coin
    float _collectDuration = 1; // seconds

    Event<> _completed;
    bool _grabbingMoney = false; // whether the coins are flying
    std::vector<FlyingMoney> _coins;
    Ref<Node> _collector;
    Vector3 _collectorPlace{0};
    double _startTime = 0;
};
}
