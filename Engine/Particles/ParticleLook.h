#pragma once

#include "Engine/Math/Color.h"

#include <string>

namespace Corvalenta
{
class FieldVisitor;

// How particles start, move and look. Lengths are in units of the emitter's node.
struct ParticleLook
{
    Color StartColor = Color::White;
    Color EndColor{1, 1, 1, 0};
    float StartSize = 0.2f;
    float EndSize = 0.1f;
    // A name for `FindIcon`; empty for a soft disc. On a canvas, "streak" draws a line along the particle's way.
    std::string Icon;
    float Speed = 2;     // of the fastest particles, in units per second
    float Spread = 30;   // degrees by which particles deviate from the emitter's up axis; 180: in all directions
    float Gravity = 0;   // downwards, in units per second squared
    float Radius = 0.1f; // of the sphere in which particles start
    float Spin = 0;      // degrees per second

    void Fields(FieldVisitor& visit);
};
}
