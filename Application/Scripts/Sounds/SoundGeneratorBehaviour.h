#pragma once

#include "Application/Scripts/Sounds/ISoundGenerator.h"
#include "Engine/Scene/Component.h"

namespace Corvalenta
{
template <class T>
class Asset;
struct AudioClip;
}

namespace Corvalenta::Application
{
// Lets a part of a screen or of a game make sounds. The component is silent until one of its setup functions has been
// called.
class SoundGeneratorBehaviour final : public Component, public ISoundGenerator
{
public:
    void Setup(ISoundsController& soundsController) override { _soundsController = &soundsController; }
    void SetupFromOther(const SoundGeneratorBehaviour& other) { _soundsController = other._soundsController; }

    void Play(const Asset<AudioClip>& soundClip, float volume = 1) const;

private:
    ISoundsController* _soundsController = nullptr;
};
}
