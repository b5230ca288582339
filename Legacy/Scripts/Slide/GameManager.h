#pragma once

#include "Engine/Content/Template.h"
#include "Engine/Math/Color.h"
#include "Engine/Reactive/Event.h"
#include "Engine/Scene/Component.h"
#include "Legacy/Scripts/Foundation/SingletonBehaviour.h"

#include <vector>

namespace Corvalenta
{
class BoxCollider;
class Button;
class ClipPlayer;
class Environment;
class Spline;
class Text;
class VirtualCamera;
}

namespace Corvalenta::Legacy::Slide
{
class SlideNPC;

// Runs the race: the countdown, the fog, and the events at which the racers jump onto the slide and start.
class GameManager final : public SingletonBehaviour<GameManager>
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnStart() override;
    void OnUpdate() override;

    Event<> ReadyRace; // lets all racers jump onto the chute
    Event<> StartRace; // starts the computer's racers
    Event<> PlayerStartRace;
    Event<> EndRace; // raised when the player has reached the end

    void StartButton();
    void Endrace() const { EndRace.Raise(); }

    Spline& Track() const { return *_ziruvAridiSpline; }
    // For tests: racers start shortly before the end.
    bool TestsEnd() const { return _testEnd; }
    void Splash(Vector3 position) const;
    void ShowEndCamera() const;
    // A random place in the pool. The player lands in another part of it than the other racers.
    Vector3 DrawLandingPoint(bool isPlayer) const;
    Color WaterFogColor() const { return _waterFogColor; }

private:
    // The player's place: how many racers are ahead of him, and 1.
    int Place() const;
    void ShowPlace();
    Task<> RunStart();
    // Lets the fog recede until everything can be seen.
    Task<> OpenFog();
    void SetFog(float start, float end) const;

    float _startDelay = 2.5f;       // seconds from the start button to the computer's racers setting off
    float _playerStartDelay = 0.2f; // seconds between the computer's racers and the player setting off
    float _jumpDelay = 0;           // seconds before the jump of the racer that jumps last; grows with each racer
    bool _testEnd = false;
    Ref<Node> _startSceen;
    Ref<Button> _startButton;
    Ref<ClipPlayer> _countDownAnimation;
    Ref<VirtualCamera> _startCamera;
    Ref<VirtualCamera> _endCamera;
    Ref<Environment> _environment;
    Ref<Spline> _ziruvAridiSpline; // the course of the chute
    Ref<Text> _standing;           // the player's place during the race
    Ref<Text> _placeText;
    Ref<Node> _advice;                   // shown to a player who has not won
    Ref<BoxCollider> _endCollider;       // the part of the pool in which the computer's racers land
    Ref<BoxCollider> _playerEndCollider; // the part of the pool in which the player lands
    Template<Node> _splashEffect;
    Color _waterFogColor{0, 0, 1, 1}; // tints racers who have dived

    std::vector<Ref<SlideNPC>> _racers; // without the player
};

// Places copies of a pillar below the spline of its node. Each is scaled to reach from height 0 to the spline, so the
// template must be 1 high.
class Pillars final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;

private:
    Template<Node> _pillar;
    int _count = 10;
    float _gap = 0; // distance between the top of a pillar and the spline
};
}
