#pragma once

#include "Engine/Math/Color.h"

#include <string>

namespace Corvalenta
{
class FieldVisitor;

// How particles leave their emitter and what becomes of them. Lengths are in units of the emitter's node.
struct ParticleLook
{
    Color StartColor = Color::White;
    Color EndColor{1, 1, 1, 0};
    float StartSize = 0.2f;
    float EndSize = 0.1f;
    std::string Icon;    // as for `FindIcon`; empty: a soft disc
    float Speed = 2;     // along the emitter's up axis
    float Spread = 30;   // degrees to every side of it; 180 is everywhere
    float Gravity = 0;   // downwards
    float Radius = 0.1f; // of the sphere in which they start
    float Spin = 0;      // degrees per second

    void Fields(FieldVisitor& visit);
};
}
