#pragma once

#include "Engine/Reactive/Event.h"
#include "Engine/Scene/Component.h"

namespace Corvalenta
{
class AudioSource;
class Body;
class ParticleEmitter;
}

namespace Corvalenta::VarIvur
{
// A body in the wind, with a solid collider and a wider trigger. Once the player has bumped into it, it lets him
// through until he has left the trigger.
class Plant final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;
    void OnStart() override;
    void OnUpdate() override;
    void OnFixedUpdate() override;
    void OnContactBegin(const Contact& contact) override;
    void OnTriggerExit(Collider& other) override;

    Event<> Bumped;

private:
    float _delay = 1; // seconds after its start, or a bump, before it may be solid again

    float _timer = 0;
    Ref<Collider> _collider; // the solid one
    bool _hit = false;
    Ref<Body> _rb;
    float _windForce = 0;
    float _windOffset = 0;
    double _loadTime = 0;
};

// At the root of a plant: draws its body back there, leans the model towards it, and rustles at a bump.
class PlantStem final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnStart() override;
    void OnFixedUpdate() override;
    void OnLateUpdate() override;

private:
    void Rustle();

    Ref<Body> _body;
    Ref<Node> _model;
    float _spring = 12;     // force per unit
    float _height = 0.6f;   // at which the model passes through the body
    float _flutter = 0.05f; // units of a quick ripple on top of the slow wind; for the looks only
    Ref<AudioSource> _rustle;
    Ref<ParticleEmitter> _petals;
};

// While it is there, plants touch nothing but the player: not the ground, the animals or each other.
class PlantLayer final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnCreated() override { SetTouchesAll(false); }
    void OnDestroyed() override { SetTouchesAll(true); }

private:
    void SetTouchesAll(bool touchesAll) const;

    int _plantLayer = 0;
    int _playerLayer = 0;
};
}
