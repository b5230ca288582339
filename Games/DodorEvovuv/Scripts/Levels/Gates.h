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
// Shows what it does and takes effect once. The effect itself is the squad's business.
class GateBase : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;

    // True for the first who asks.
    bool GateHit();
    const Event<>& OnGateActivated() const { return _onGateActivated; }

    virtual std::string GetLabel() const = 0;
    void UpdateLabel();
    // Paints all of it blue.
    void DefaultHitEffect();

    std::string label = "???";

private:
    Ref<WorldText> _labelText; // left out: the first one below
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
    // Draws its value, with one decimal.
    void OnEnabled() override;

    Mode GetMode() const { return _mode; }
    float GetFireRateIncrease() const { return _fireRateIncrease; }
    // What becomes of a fire rate that passes.
    float Apply(float fireRate) const;
    std::string GetLabel() const override;

private:
    Mode _mode = Mode::Add;
    float _fireRateIncrease = 2;
    Curve _valueRangeCurve{{{0, 2}, {1, 2}}}; // the value for a draw from 0 to 1
};

// Doubles the power of every runner.
class LevelUpGate final : public GateBase
{
public:
    std::string GetLabel() const override { return "Multiplier+"; }
};

// Lets the gate of its node flash and fade once it was used.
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
    float _seconds = 0.4f;
};
}
