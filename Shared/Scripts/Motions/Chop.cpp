/*
 * Plays one blow against a tree or rock: chips are emitted at once, and the returned tween moves
 * the model.
 */
#include "Shared/Scripts/Motions/Chop.h"

#include "Engine/Particles/ParticleEmitter.h"
#include "Engine/Scene/Component.h"
#include "Engine/Scene/Node.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Engine/Tweens/Sequence.h"

namespace Corvalenta::Shared
{
namespace
{
void EmitChips(ParticleEmitter& emitter, int count, Color color, float size)
{
    // The emitter is shared by both bursts and by `Play`, so its look is put back after each
    // burst. Otherwise a later blow that breaks something off would play with the chips' color and
    // size.
    const ParticleLook usual = emitter.Look();
    ParticleLook chips = usual;
    chips.StartColor = color;
    chips.EndColor = color.WithAlpha(0);
    chips.StartSize = size;
    emitter.SetLook(chips);
    emitter.Emit(count);
    emitter.SetLook(usual);
}
}

Tween ShowChop(Component& target, Node& model, ParticleEmitter& chips, Color chipColor, Vector3 origin, bool breaksOff)
{
    // Points from the blow to the target, which sends the chips and the tilt away from `origin`.
    const Quaternion away = LookRotation(target.GetNode().Position() - origin);
    chips.GetNode().SetRotation(away);
    if (breaksOff)
    {
        chips.Play();
    }
    else
    {
        EmitChips(chips, 3, Color::White, 0.6f);
        EmitChips(chips, 10, chipColor, 0.2f);
    }
    const Tween reel = breaksOff
                           ? PunchRotation(model, away * Vector3(40, 0, 0), 0.5, /*vibration=*/4).Eased(Ease::OutBounce)
                           : PunchRotation(model, away * Vector3(20, 0, 0), 0.25).Eased(Ease::OutBounce);
    const Tween duck = PunchScale(model, away * Vector3(0, -0.25f, 0), 0.3).Eased(Ease::OutBounce);
    // Joined rather than appended, so that the model tilts and flattens together.
    return Sequence(target).Append(reel).Join(duck);
}
}
