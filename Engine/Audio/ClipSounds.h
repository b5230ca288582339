#pragma once

#include "Engine/Animation/AnimatedComponent.h"
#include "Engine/Audio/AudioSource.h"

#include <map>

namespace Corvalenta
{
// At each clip event of its node, plays the sound that is listed under the event's name, if there is one.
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
