#pragma once

#include "Engine/Scene/Component.h"

namespace Corvalenta::Legacy
{
// Destroys its node after a while.
class DestroyAfterSeconds final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnStart() override;

private:
    Task<> Expire();

    float _seconds = 2;
    bool _disableLoopingInParticles = false; // of all emitters below, so that none breaks off
    float _tweenOutTime = 0;                 // in which it shrinks to nothing
};

// For what is only there while a scene is made.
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

// Sways up and down about its place in its parent, each one at another time.
class WaterBob final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;
    void OnUpdate() override;

private:
    float _height = 0.1f;
    float _period = 1; // faster the larger it is

    Vector3 _initialPosition{0};
    float _offset = 0;
};
}
