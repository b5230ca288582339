#pragma once

namespace Corvalenta
{
struct AudioClip;

// Clips are written by many hands. Whatever their volumes, they are heard within this range, in decibels below the
// full scale; who wants less turns down the volume that he plays with.
inline constexpr float QuietestClip = -22;
inline constexpr float LoudestClip = -13;

// Of the clip's loudest twentieth of a second, in decibels.
float MeasureLoudness(const AudioClip& clip);
// The factor that brings the clip into the range.
float LevelingGain(const AudioClip& clip);
}
