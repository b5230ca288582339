#pragma once

#include "Engine/Math/Curve.h"

namespace Corvalenta::ZiruvAridi
{
// Computes how a racer moves in the air, step by step. Independent of the scene, so a copy can be used to predict the
// flight.
class Flight
{
public:
    // The movement in one step, in units: forward and down.
    struct Way
    {
        float Forward = 0;
        float Down = 0;
    };

    // All speeds are in units per second. The curves are functions of the seconds of flight. They must outlive this
    // object.
    Flight(const Curve& speedMultiplier, const Curve& fallSpeed, float forwardSpeed)
        : _speedMultiplier(&speedMultiplier), _fallSpeed(&fallSpeed), _forwardSpeedUnitsPerSecond(forwardSpeed)
    {
    }

    // The racer loses the glider in the first step that begins after `gliderDuration` seconds.
    Way Step(float seconds, float gliderDuration);

    double Time() const { return _flyTime; }
    bool IsGliderActive() const { return _gliderActive; }

private:
    const Curve* _speedMultiplier;
    const Curve* _fallSpeed;
    float _forwardSpeedUnitsPerSecond;
    double _flyTime = 0;
    bool _gliderActive = true;
    float _freeFallSpeed = 0;       // added to `_fallSpeed` once the glider is lost
    float _freeFallGlideFactor = 1; // the share of the forward speed that is left
};
}
