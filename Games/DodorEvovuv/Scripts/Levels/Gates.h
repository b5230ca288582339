#pragma once

#include "Engine/Math/Curve.h"
#include "Engine/Reactive/Event.h"
#include "Engine/Scene/Component.h"

#include <string>

namespace Corvalenta
{
class ParticleEmitter;
class Renderer;
class WorldText;
}

namespace Corvalenta::DodorEvovuv
{
// A gate across the track. It shows what it does, and works only once. The effect itself is applied by
// `CharacterEngine`.
class GateBase : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;

    // True for the first call only.
    bool GateHit();
    const Event<>& OnGateActivated() const { return _onGateActivated; }

    virtual std::string GetLabel() const = 0;
    void UpdateLabel();
    // Paints the whole gate blue. The game's own gates have a `GateFlash` instead.
    void DefaultHitEffect();

    std::string label = "???";

private:
    Ref<WorldText> _labelText; // optional; if empty, the first text below the gate is used
    Event<> _onGateActivated;
    bool _gateHit = false;
};

class FireRateGate final : public GateBase
{
public:
    enum class Mode
    {
        Add = 0,
        Multiply = 1,
    };

    void Fields(FieldVisitor& visit) override;
    // Draws a random value with one decimal.
    void OnEnabled() override;

    Mode GetMode() const { return _mode; }
    float GetFireRateIncrease() const { return _fireRateIncrease; }
    // Returns the new fire rate of a runner who passes the gate.
    float Apply(float fireRate) const;
    std::string GetLabel() const override;

private:
    Mode _mode = Mode::Add;
    float _fireRateIncrease = 2;              // added to the fire rate, or multiplied with it; `OnEnabled` replaces it
    Curve _valueRangeCurve{{{0, 2}, {1, 2}}}; // the value for a random number from 0 to 1
};

// A gate that doubles the power of every runner.
class LevelUpGate final : public GateBase
{
public:
    std::string GetLabel() const override { return "Multiplier+"; }
};

// Lets the gate on the same node flash and fade when it has been used.
class GateFlash final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;

private:
    void Flash();

    Ref<Renderer> _curtain;
    Ref<Node> _sign;
    Ref<ParticleEmitter> _sparks;
    float _seconds = 0.4f;        // how long the curtain fades, and later the sign shrinks
    Vector3 _signFlight{0, 1, 5}; // how far the sign flies along with the squad before it vanishes
    float _signSeconds = 0.9f;    // duration of that flight
};
}
