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
// Plays short sounds, unless the player has switched sounds off. The controls of screens make theirs by themselves.
class ISoundsController
{
public:
    // Each source plays at most one sound within a hundredth of a second. Further sounds of the same source are left
    // out.
    enum class Source
    {
        FX1 = 0,
        FX2 = 1,
        FX3 = 2
    };

    virtual Task<> Setup(CancellationToken ct) = 0;
    virtual void SetSoundsEnabled(bool isEnabled) = 0;
    // `pitch` and `volumeScale` are factors. An empty clip makes no sound.
    virtual void Play(const Asset<AudioClip>& soundClip, float pitch = 1, float volumeScale = 1,
                      Source source = Source::FX1) = 0;

    // The default sounds. They are empty until `Setup` has ended.
    virtual const Asset<AudioClip>& DefaultPop() const = 0;
    virtual const Asset<AudioClip>& DefaultPop02() const = 0;
    virtual const Asset<AudioClip>& DefaultUIShowSound() const = 0;
    virtual const Asset<AudioClip>& DefaultUIHideSound() const = 0;
    virtual const Asset<AudioClip>& DefaultUIButtonTapSound() const = 0;
    virtual const Asset<AudioClip>& DefaultUIButtonCloseSound() const = 0;
    virtual const Asset<AudioClip>& GainExperienceSound() const = 0; // only played on the developers' page

protected:
    ~ISoundsController() = default;
};
}
