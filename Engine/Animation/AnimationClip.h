#pragma once

#include "Engine/Math/Color.h"
#include "Engine/Math/Curve.h"

#include <string>
#include <vector>

namespace Corvalenta
{
class FieldVisitor;

struct ColorKey
{
    float Time = 0; // seconds
    Color Value;

    void Fields(FieldVisitor& visit);
};

// One property that a clip changes: a number by `Values` over time, or a color by `Colors`.
struct ClipTrack
{
    // The path of a node below the animated one; empty means that node itself. Tracks whose node is missing are
    // skipped, so that all models can share their clips.
    std::string Path;
    // "PositionX", "RotationY" (degrees), "ScaleZ", "Scale" (all axes), "Active" (above 0), or a field of a component:
    // "Image.fill".
    std::string Property;
    Curve Values;
    std::vector<ColorKey> Colors;

    void Fields(FieldVisitor& visit);
};

// Something that happens at a time of the clip. Game code is told of it, whether or not anything is drawn.
struct ClipEvent
{
    float Time = 0; // seconds
    std::string Name;

    void Fields(FieldVisitor& visit);
};

struct AnimationClip
{
    float Length = 1; // seconds
    bool IsLooping = false;
    std::vector<ClipTrack> Tracks;
    std::vector<ClipEvent> Events;

    void Fields(FieldVisitor& visit);
};

Color ColorAt(const std::vector<ColorKey>& keys, float time);
}
