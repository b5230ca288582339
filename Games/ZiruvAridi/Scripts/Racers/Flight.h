#pragma once

#include "Engine/Math/Curve.h"

namespace Corvalenta::ZiruvAridi
{
// How fast a racer moves in the air, step by step. It knows nothing of the scene, so a copy can look ahead.
class Flight
{
public:
    // Units that one step takes him along his heading, and down.
    struct Way
    {
        float Forward = 0;
        float Down = 0;
    };

    // The curves are over seconds of flight, and outlive it.
    Flight(const Curve& speedMultiplier, const Curve& fallSpeed, float forwardSpeed)
        : _speedMultiplier(&speedMultiplier), _fallSpeed(&fallSpeed), _forwardSpeedUnitsPerSecond(forwardSpeed)
    {
    }

    // The glider is gone from the first step that begins after `gliderDuration`.
    Way Step(float seconds, float gliderDuration);

    double Time() const { return _flyTime; }
    bool IsGliderActive() const { return _gliderActive; }

private:
    const Curve* _speedMultiplier;
    const Curve* _fallSpeed;
    float _forwardSpeedUnitsPerSecond;
    double _flyTime = 0;
    bool _gliderActive = true;
    float _freeFallSpeed = 0;
    float _freeFallGlideFactor = 1;
};
}
