#pragma once

#include "Engine/Scene/Component.h"

namespace Corvalenta::Legacy
{
// Destroys its node after `_seconds`.
class DestroyAfterSeconds final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnStart() override;

private:
    Task<> Expire();

    float _seconds = 2;
    // Stops all emitters below from looping, so that their particles can fade out.
    bool _disableLoopingInParticles = false;
    float _tweenOutTime = 0; // seconds in which the node then shrinks to nothing, before it is destroyed
};

// Disables its node, for objects that are only needed while a scene is being designed. Not used at present.
class DisableOnStart final : public Component
{
public:
    void OnCreated() override { GetNode().SetActive(false); }
};

class Rotate final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnUpdate() override;

private:
    Vector3 _rotateSpeed{0, 90, 0}; // degrees per second about the node's own axes
};

// Moves its node up and down like something floating on water. Each node starts at a random phase.
class WaterBob final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;
    void OnUpdate() override;

private:
    float _height = 0.1f; // how far the node moves up and down from its place
    float _period = 1;    // despite its name, a larger value means faster movement

    Vector3 _initialPosition{0};
    float _offset = 0;
};
}
