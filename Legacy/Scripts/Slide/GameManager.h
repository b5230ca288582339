#pragma once

#include "Engine/Content/Template.h"
#include "Engine/Math/Color.h"
#include "Engine/Reactive/Event.h"
#include "Engine/Scene/Component.h"
#include "Legacy/Scripts/Foundation/SingletonBehaviour.h"

namespace Corvalenta
{
class BoxCollider;
class Button;
class ClipPlayer;
class Environment;
class Spline;
class VirtualCamera;
}

namespace Corvalenta::Legacy::Slide
{
// Runs the race: the count-down, the fog, and the signals at which the racers jump on and set off.
class GameManager final : public SingletonBehaviour<GameManager>
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnStart() override;

    Event<> ReadyRace;
    Event<> StartRace; // of the computer's racers
    Event<> PlayerStartRace;
    Event<> EndRace; // the player has reached the end

    void StartButton();
    void Endrace() const { EndRace.Raise(); }

    Spline& Track() const { return *_ziruvAridiSpline; }
    // Racers skip to near the end.
    bool TestsEnd() const { return _testEnd; }
    void Splash(Vector3 position) const;
    void ShowEndCamera() const;
    // Anywhere on the water of the pool; the player has a part of his own.
    Vector3 DrawLandingPoint(bool isPlayer) const;
    Color WaterFogColor() const { return _waterFogColor; }

private:
    Task<> RunStart();
    Task<> OpenFog();
    void SetFog(float start, float end) const;

    float _startDelay = 2.5f;
    float _playerStartDelay = 0.2f;
    float _jumpDelay = 0; // grows with each racer that is given one
    bool _testEnd = false;
    Ref<Node> _startSceen;
    Ref<Button> _startButton;
    Ref<ClipPlayer> _countDownAnimation;
    Ref<VirtualCamera> _startCamera;
    Ref<VirtualCamera> _endCamera;
    Ref<Environment> _environment;
    Ref<Spline> _ziruvAridiSpline;
    Ref<BoxCollider> _endCollider;
    Ref<BoxCollider> _playerEndCollider;
    Template<Node> _splashEffect;
    Color _waterFogColor{0, 0, 1, 1};
};

// Stands copies of a pillar, which is 1 high, from height 0 up to the spline of its node.
class Pillars final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;

private:
    Template<Node> _pillar;
    int _count = 10;
    float _gap = 0; // between a pillar and the spline
};
}
