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
// A plant that moves in the wind. It has a solid collider and a larger trigger. After the player has bumped into the
// plant, it is not solid until the player has left the trigger.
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
    float _delay = 1; // seconds after the start or after a bump before the plant can be solid

    float _timer = 0;        // seconds since the start or the last bump
    Ref<Collider> _collider; // the collider that is not a trigger
    bool _hit = false;       // from a bump until the player has left the trigger
    Ref<Body> _rb;
    float _windForce = 0;
    float _windOffset = 0; // lets this plant sway at other moments than its neighbours
    double _loadTime = 0;  // in fixed time
};

// At the root of a plant: pulls the plant's body back to this place, tilts the model towards the body, and plays the
// rustling at a bump.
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
    float _spring = 12;     // force per unit of distance
    float _height = 0.6f;   // height of the body above the root, for the tilt of the model
    float _flutter = 0.05f; // size of an additional quick movement of the model, in units
    Ref<AudioSource> _rustle;
    Ref<ParticleEmitter> _petals;
};

// While this component exists, plants collide only with the player, and not with the ground, animals or other plants.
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
