#pragma once

#include "Engine/Tasks/Task.h"

namespace Corvalenta
{
template <class T>
class Asset;
struct AudioClip;
}

namespace Corvalenta::Application
{
// Short sounds, for as long as the player wants to hear any. Every control of a screen makes its own.
class ISoundsController
{
public:
    // Within a hundredth of a second each plays one sound only, the first.
    enum class Source
    {
        FX1 = 0,
        FX2 = 1,
        FX3 = 2
    };

    virtual Task<> Setup(CancellationToken ct) = 0;
    virtual void SetSoundsEnabled(bool isEnabled) = 0;
    // An empty clip makes no sound.
    virtual void Play(const Asset<AudioClip>& soundClip, float pitch = 1, float volumeScale = 1,
                      Source source = Source::FX1) = 0;

    // Empty until `Setup` is done.
    virtual const Asset<AudioClip>& DefaultPop() const = 0;
    virtual const Asset<AudioClip>& DefaultPop02() const = 0;
    virtual const Asset<AudioClip>& DefaultUIShowSound() const = 0;
    virtual const Asset<AudioClip>& DefaultUIHideSound() const = 0;
    virtual const Asset<AudioClip>& DefaultUIButtonTapSound() const = 0;
    virtual const Asset<AudioClip>& DefaultUIButtonCloseSound() const = 0;
    virtual const Asset<AudioClip>& GainExperienceSound() const = 0;

protected:
    ~ISoundsController() = default;
};
}
