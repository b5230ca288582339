#include "Engine/Audio/AudioMixer.h"

#include <cmath>

namespace Corvalenta
{
void AudioMixer::Start(uint64_t id, AudioVoice voice)
{
    if (_voices.size() == MaxVoices)
    {
        _voices.erase(_voices.begin());
    }
    _voices.push_back({id, std::move(voice)});
}

void AudioMixer::Stop(uint64_t id)
{
    for (Entry& entry : _voices)
    {
        if (entry.Id == id)
        {
            entry.Voice.Stop();
        }
    }
}

void AudioMixer::Fill(std::span<float> samples)
{
    for (float& sample : samples)
    {
        float sum = 0;
        for (Entry& entry : _voices)
        {
            if (!entry.Voice.HasEnded())
            {
                sum += entry.Voice.NextSample();
            }
        }
        // Many voices together grow quieter instead of breaking up.
        sample = std::tanh(sum * 0.5f);
    }
    std::erase_if(_voices, [](const Entry& entry) { return entry.Voice.HasEnded(); });
}
}
