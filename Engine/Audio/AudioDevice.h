#pragma once

#include "Engine/Audio/AudioMixer.h"
#include "Engine/Reactive/Subscription.h"

namespace Corvalenta
{
class Input;

// The loudspeaker. Without one there is a single warning, and every sound plays in silence.
class AudioDevice
{
public:
    explicit AudioDevice(Input& input);
    ~AudioDevice();
    AudioDevice(const AudioDevice&) = delete;
    AudioDevice& operator=(const AudioDevice&) = delete;

    void Start(uint64_t id, const AudioClip& clip, float pitch, float volume, bool isLooping);
    void Stop(uint64_t id);

private:
    static void FillBuffer(void* device, uint8_t* buffer, int size);

    uint32_t _device = 0; // the library's number for it; 0 without a loudspeaker
    Subscription _pausing;
    AudioMixer _mixer; // the device's own thread uses it: touch it only while the device is locked
};
}
