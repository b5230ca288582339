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
    float Time = 0;
    Color Value;

    void Fields(FieldVisitor& visit);
};

// One thing that changes: `Values` over time, or `Colors`.
struct ClipTrack
{
    // Below the animated node; empty means that node itself. Tracks whose node is missing are skipped, so that all
    // models can share their clips.
    std::string Path;
    // "PositionX", "RotationY" (degrees), "ScaleZ", "Scale" (all axes), "Active" (above 0), or a field of a component:
    // "Image.fill".
    std::string Property;
    Curve Values;
    std::vector<ColorKey> Colors;

    void Fields(FieldVisitor& visit);
};

// Something that happens at a time of the clip: the rules hear of it, with or without a picture.
struct ClipEvent
{
    float Time = 0;
    std::string Name;
    std::string Argument;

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
