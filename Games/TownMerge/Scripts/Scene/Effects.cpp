#include "Games/TownMerge/Scripts/Scene/Effects.h"

#include "Application/Scripts/Sounds/ISoundsController.h"
#include "Engine/Fields/Fields.h"
#include "Games/TownMerge/Scripts/Scene/ITownMergeEngine.h"

namespace Corvalenta::TownMerge
{
FIELDS(EffectCue, On, Particles, Sound)
COMPONENT(Effects, Component, _cues)

void Effects::Play(Effect effect, Vector3 position, float pitch) const
{
    using Source = Application::ISoundsController::Source;
    // Merges and deposits get a source of their own: of sounds that begin in the same moment, a source plays only the
    // first, and the note of a merge often comes together with the sound of its level-up.
    const Source source = effect == Effect::Merge || effect == Effect::Deposit ? Source::FX2 : Source::FX1;
    for (const EffectCue& cue : _cues)
    {
        if (cue.On == effect && cue.Particles)
        {
            cue.Particles->Instantiate(GetNode(), Pose{position});
        }
        if (cue.On == effect && cue.Sound)
        {
            Services().Sounds.Play(*cue.Sound, pitch, /*volumeScale=*/1, source);
        }
    }
}
}
