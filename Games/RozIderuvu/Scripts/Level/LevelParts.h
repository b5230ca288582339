#pragma once

#include "Engine/Audio/AudioClip.h"
#include "Engine/Content/Template.h"
#include "Engine/Scene/Component.h"

namespace Corvalenta::RozIderuvu
{
class RozIderuvuCharacter;
class RozIderuvuEngine;

// The short swelling of whatever has just struck or been struck.
void Punch(Node& node);

// Whatever an axe can strike: a hold, the slate, a loose slab, a plank.
class RozIderuvuWall final : public Component
{
public:
    bool Climbable = false;
    bool SidePath = false; // rivals take it only when they are out of tries

    void Fields(FieldVisitor& visit) override;
    void OnUpdate() override;

    bool IsMoving() const { return _pointA && _pointB; }
    // Carries that grip along. There is one at most: the last to come.
    void Attach(Node& pivot);
    void Detach() { _attachable = {}; }
    void Fall();
    // Where its way begins: an aid for laying out pieces.
    void SetWallPosition();

private:
    void PlaceAt(float share);

    bool _doesNotFall = false;
    Ref<Node> _pointA;
    Ref<Node> _pointB;
    float _moveSpeed = 1;        // ways from one point to the other per second
    float _startPosition = 0.5f; // 0 at A, 1 at B

    bool _fallen = false;
    Ref<Node> _attachable;
    Vector3 _attachableOffset{0};
};

// Kills the climbers that it touches.
class RozIderuvuWater final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;
    void OnTriggerEnter(Collider& other) override;
    void OnTriggerStay(Collider& other) override;

private:
    void Swallow(RozIderuvuCharacter& climber, float x);

    Template<Node> _waterSplashEffect;
    Asset<AudioClip> _splashSound;

    Ref<RozIderuvuEngine> _engine;
};

class RozIderuvuStar final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    // Destroys it.
    void Collect();

private:
    Template<Node> _collectEffect;
};
}
