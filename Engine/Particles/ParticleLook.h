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
    std::string Icon;    // a name for `FindIcon`; empty for a soft disc
    float Speed = 2;     // along the emitter's up axis
    float Spread = 30;   // degrees by which they may deviate from that axis; 180 lets them fly in all directions
    float Gravity = 0;   // downwards
    float Radius = 0.1f; // of the sphere in which they start
    float Spin = 0;      // degrees per second

    void Fields(FieldVisitor& visit);
};
}
