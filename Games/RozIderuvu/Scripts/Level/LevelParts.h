#pragma once

#include "Engine/Audio/AudioClip.h"
#include "Engine/Content/Template.h"
#include "Engine/Scene/Component.h"

namespace Corvalenta::RozIderuvu
{
class RozIderuvuCharacter;
class RozIderuvuEngine;

// Enlarges the node for a moment, as the effect of a blow.
void Punch(Node& node);

// Anything that an axe can strike: good rock, slate, a loose slab or a plank.
class RozIderuvuWall final : public Component
{
public:
    bool Climbable = false;
    bool SidePath = false; // rivals use it only after they have found no other hold in all attempts

    void Fields(FieldVisitor& visit) override;
    void OnUpdate() override;

    bool IsMoving() const { return _pointA && _pointB; }
    // Moves `pivot` together with this wall. Only the last attached pivot is moved.
    void Attach(Node& pivot);
    void Detach() { _attachable = {}; }
    void Fall();
    // Moves the wall to its `_startPosition`. Useful when designing pieces; the game itself doesn't call this.
    void SetWallPosition();

private:
    void PlaceAt(float share);

    bool _doesNotFall = false;
    Ref<Node> _pointA;
    Ref<Node> _pointB;
    float _moveSpeed = 1;        // how often per second the wall moves from one point to the other
    float _startPosition = 0.5f; // when the clock was at 0: 0 is point A, 1 point B

    bool _fallen = false;
    Ref<Node> _attachable;        // the attached pivot
    Vector3 _attachableOffset{0}; // from the attached pivot to the wall
};

// The rising water, which kills climbers that touch it.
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

    // Shows the effect and destroys the star.
    void Collect();

private:
    Template<Node> _collectEffect;
};
}
