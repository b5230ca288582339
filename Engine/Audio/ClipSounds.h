#pragma once

#include "Engine/Animation/AnimatedComponent.h"
#include "Engine/Audio/AudioSource.h"

#include <map>

namespace Corvalenta
{
// Lets animations be heard: plays the sound that has the name of a clip event of its node.
class ClipSounds final : public Component, public IClipEventHandler
{
public:
    using Companions = WithCompanions<AudioSource>;

    void Fields(FieldVisitor& visit) override;
    void OnClipEvent(const ClipEvent& event) override;

private:
    std::map<std::string, Asset<AudioClip>, std::less<>> _sounds;
};
}
