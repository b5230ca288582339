#pragma once

#include "Engine/Task.h"

namespace Corvalenta
{
struct AudioClip;
}

namespace Corvalenta::Application
{
// Short sounds, for as long as the player wants to hear any.
class ISoundsController
{
public:
    enum class Source
    {
        FX1 = 0,
        FX2 = 1,
        FX3 = 2
    };

    virtual Task<> Setup(CancellationToken ct) = 0;
    virtual void SetSoundsEnabled(bool isEnabled) = 0;
    virtual void Play(const AudioClip& soundClip, float pitch, float volumeScale, Source source) = 0;

    // Null until `Setup` is done.
    virtual const AudioClip* DefaultPop() const = 0;
    virtual const AudioClip* DefaultPop02() const = 0;
    virtual const AudioClip* DefaultUIShowSound() const = 0;
    virtual const AudioClip* DefaultUIHideSound() const = 0;
    virtual const AudioClip* DefaultUIButtonTapSound() const = 0;
    virtual const AudioClip* DefaultUIButtonCloseSound() const = 0;
    virtual const AudioClip* GainExperienceSound() const = 0;

protected:
    ~ISoundsController() = default;
};
}
