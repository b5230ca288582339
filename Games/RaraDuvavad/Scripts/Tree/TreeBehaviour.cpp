/*
 * Reports when the player enters or leaves the trigger of a tree, and animates the tree's model as
 * it is damaged and felled. The two trigger callbacks share one filter, which rejects everything
 * once `Kill` has run. Damage states are exclusive: one node of the list is active at a time.
 */
#include "Games/RaraDuvavad/Scripts/Tree/TreeBehaviour.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Math/Quaternion.h"
#include "Engine/Particles/ParticleEmitter.h"
#include "Engine/Particles/ParticleLook.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Random/Random.h"
#include "Engine/Tweens/Easing.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Engine/Tweens/Tween.h"
#include "Games/RaraDuvavad/Scripts/PlayerCharacter/PlayerCharacterBehaviour.h"
#include "Games/RaraDuvavad/Scripts/Tree/RandomAngles.h"
#include "Shared/Scripts/Motions/Chop.h"

#include <algorithm>

namespace Corvalenta::RaraDuvavad
{
namespace
{
constexpr double TumbleSeconds = 0.69; // ends just before the jump of a felled tree does
}

COMPONENT(TreeBehaviour, Component, _modelContainer, _damageParticles, _subDamageParticles, _damageStates, _isGolden,
          _powerUp, _treeTypeIndex, _randomRotationAmount, _randomScaleAmount)

void TreeBehaviour::OnTriggerEnter(Collider& other)
{
    if (IsChopper(other))
    {
        PlayerEntered.Raise();
    }
}

void TreeBehaviour::OnTriggerExit(Collider& other)
{
    if (IsChopper(other))
    {
        PlayerLeft.Raise();
    }
}

void TreeBehaviour::Setup()
{
    _modelContainer->SetLocalRotation(
        FromEuler(0, GetRandom().Float(-_randomRotationAmount, _randomRotationAmount), 0));
    _modelContainer->SetLocalScale(1 + GetRandom().Float(-_randomScaleAmount, _randomScaleAmount));
}

void TreeBehaviour::SetDamageState(int stateIndex)
{
    // For an empty list this is -1, so the loop body, whose clamp needs a valid range, is never
    // reached.
    const int last = static_cast<int>(_damageStates.size()) - 1;
    for (int index = 0; index <= last; ++index)
    {
        // The list runs opposite to the state numbers. With five entries, state 4 shows index 0
        // and state 0 shows index 4.
        _damageStates[index]->SetActive(index == last - std::clamp(stateIndex, 0, last));
    }
}

void TreeBehaviour::PlayDamageAnimation(Vector3 damageOrigin, bool stateChanged)
{
    // Finishes the previous tilt, so that quick blows do not leave two animations moving the same
    // model.
    _damage.Complete();
    _damage = Shared::ShowChop(*this, *_modelContainer, *_damageParticles, _subDamageParticles->Look().StartColor,
                               damageOrigin, stateChanged);
}

void TreeBehaviour::Kill()
{
    // From here on the tree raises no more range events, not even when the player leaves. Whoever
    // tracks the range must drop the tree itself.
    _isKilled = true;
    _damageParticles->Play();
    _damage.Complete();
    RotateTo(*_modelContainer, RandomAngles(GetRandom()), TumbleSeconds);
    ScaleTo(*_modelContainer, 0, TumbleSeconds);
    // The random offset is flattened, so the model lands at the height of the tree's own position.
    const Vector3 landing = GetNode().Position() + 3.0f * WithY(GetRandom().InSphere(), 0);
    JumpTo(*_modelContainer, landing, 4, 0.7).OnDone([this] { GetNode().SetActive(false); });
}

bool TreeBehaviour::IsChopper(const Collider& other) const
{
    return !_isKilled && other.Get<PlayerCharacterBehaviour>();
}
}
