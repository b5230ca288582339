#pragma once

// Pitch factors for sounds that climb a scale.
namespace Corvalenta::Application::SoundPitchHelper
{
enum class Scale
{
    Major = 0,
    Minor = 1
};

float GetTonePitch(int halfTonesDelta);
// `delta` steps of the scale up or down from its base note; seven of them are an octave.
float GetMusicalScalePitch(Scale scale, int delta);
}
