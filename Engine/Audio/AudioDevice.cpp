/*
 * Opens the default audio output and feeds it from the mixer. `Start` and `Stop` change the
 * mixer's voices on the caller's thread, while SDL calls `FillBuffer` on a thread of its own and
 * holds the device's lock meanwhile. Without a device, both do nothing.
 */
#include "Engine/Audio/AudioDevice.h"

#include "Engine/Audio/Loudness.h"
#include "Engine/Core/Log.h"
#include "Engine/Input/Input.h"

#include <SDL.h>

namespace Corvalenta
{
namespace
{
class DeviceLock
{
public:
    explicit DeviceLock(SDL_AudioDeviceID device) : _device(device) { SDL_LockAudioDevice(device); }
    ~DeviceLock() { SDL_UnlockAudioDevice(_device); }
    DeviceLock(const DeviceLock&) = delete;
    DeviceLock& operator=(const DeviceLock&) = delete;

private:
    SDL_AudioDeviceID _device;
};
}

AudioDevice::AudioDevice(Input& input)
{
    if (SDL_InitSubSystem(SDL_INIT_AUDIO) == 0)
    {
        SDL_AudioSpec wanted{};
        wanted.freq = AudioVoice::SampleRate;
        wanted.format = AUDIO_F32SYS;
        wanted.channels = 1;
        wanted.samples = 1024;
        wanted.callback = &FillBuffer;
        wanted.userdata = this;
        // The default loudspeaker. If it needs another format, the library converts the samples.
        _device = SDL_OpenAudioDevice(nullptr, 0, &wanted, nullptr, 0);
    }
    // Still 0 if either the subsystem or the device could not be opened.
    if (_device == 0)
    {
        LogWarning("There is no sound: {}", SDL_GetError());
        return;
    }
    // A minimized window is silent. The clock stops there, but the device would play its loops on.
    _pausing = input.IsPaused().Subscribe([this](bool isPaused) { SDL_PauseAudioDevice(_device, isPaused); });
}

AudioDevice::~AudioDevice()
{
    // Closing waits for a running callback, so none uses the mixer when the members are destroyed
    // after this.
    if (_device != 0)
    {
        SDL_CloseAudioDevice(_device);
    }
    // The subsystem can be running even though no device was opened.
    if (SDL_WasInit(SDL_INIT_AUDIO))
    {
        SDL_QuitSubSystem(SDL_INIT_AUDIO);
    }
}

void AudioDevice::FillBuffer(void* device, uint8_t* buffer, int size)
{
    // `size` counts bytes: 4096 of them are 1024 mono samples.
    static_cast<AudioDevice*>(device)->_mixer.Fill({reinterpret_cast<float*>(buffer), size / sizeof(float)});
}

void AudioDevice::Start(uint64_t id, const AudioClip& clip, float pitch, float volume, bool isLooping)
{
    if (_device != 0)
    {
        // Done before locking: measuring a clip for the first time would otherwise hold up the
        // callback.
        AudioVoice voice(clip, pitch, volume * LevelingGain(clip), isLooping);
        const DeviceLock lock(_device);
        _mixer.Start(id, std::move(voice));
    }
}

void AudioDevice::Stop(uint64_t id)
{
    if (_device != 0)
    {
        const DeviceLock lock(_device);
        _mixer.Stop(id);
    }
}
}
