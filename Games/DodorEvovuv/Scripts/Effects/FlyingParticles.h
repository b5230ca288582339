#pragma once

#include "Engine/Content/Template.h"
#include "Engine/Reactive/Event.h"
#include "Engine/Scene/Component.h"

#include <functional>
#include <vector>

namespace Corvalenta::DodorEvovuv
{
class PrefabPool;

// One coin on its arc to the collector.
class FlyingMoney
{
public:
    FlyingMoney(Node& money, float range, float spin, Random& random);

    // `progress` is that of the whole swarm, from 0 to 1; `collector` is where he stands now.
    void SetProgress(float progress, Vector3 collector);
    // Its own progress: most coins arrive early.
    float StaggerProgress(float progress) const;
    Vector3 GetPositionAt(float t, Vector3 collector) const;
    Node* Particle() const { return _particle.Get(); }

private:
    Ref<Node> _particle;
    Vector3 _start;
    Vector3 _spin; // degrees at the end
    Vector3 _arc;  // the point that bends its way
    float _stagger = 0;
    bool _completed = false;
};

// A swarm of coins that flies once from its node to a collector, or to his last place if he vanishes. It removes
// itself afterwards.
class FlyingParticles final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    // With coins from the scene's pool.
    void Play(Node& collector, int itemCount);
    // With these, which belong to a pool.
    void Play(Node& collector, const std::vector<Ref<Node>>& items);
    // Ends the flight now, as if its time were up. Does nothing where none is under way.
    void Finish();
    bool Active() const { return _grabbingMoney; }

    // Called at the end of the flight, in the order in which they came, unless `owner` has gone.
    void SetOnCompleteCallback(const Object& owner, std::function<void()> callback);

    void OnLateUpdate() override;

private:
    void Fly();
    Task<> RemoveLater();

    Template<Node> _moneyPrefab;
    float _collectRange = 4;
    float _collectSpins = 2;
    float _collectDuration = 1;

    Event<> _completed;
    bool _grabbingMoney = false;
    std::vector<FlyingMoney> _coins;
    Ref<Node> _collector;
    Vector3 _collectorPlace{0};
    double _startTime = 0;
};
}
