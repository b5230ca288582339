#include "Games/RaraDuvavad/Scripts/Tree/TreeBehaviour.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Math/Quaternion.h"
#include "Engine/Particles/ParticleEmitter.h"
#include "Engine/Particles/ParticleLook.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Random/Random.h"
#include "Engine/Tweens/Easing.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Engine/Tweens/Sequence.h"
#include "Engine/Tweens/Tween.h"
#include "Games/RaraDuvavad/Scripts/PlayerCharacter/PlayerCharacterBehaviour.h"
#include "Games/RaraDuvavad/Scripts/Tree/RandomAngles.h"

#include <algorithm>

namespace Corvalenta::RaraDuvavad
{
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
    const int last = static_cast<int>(_damageStates.size()) - 1;
    for (int index = 0; index <= last; ++index)
    {
        _damageStates[index]->SetActive(index == last - std::clamp(stateIndex, 0, last));
    }
}

void TreeBehaviour::PlayDamageAnimation(Vector3 damageOrigin, bool stateChanged)
{
    const Quaternion hit = LookRotation(GetNode().Position() - damageOrigin);
    _damageParticles->GetNode().SetRotation(hit);
    _damage.Complete();
    if (stateChanged)
    {
        _damageParticles->Play();
    }
    else
    {
        EmitChips(3, Color::White, 0.6f);
        EmitChips(10, _subDamageParticles->Look().StartColor, 0.2f);
    }
    Node& model = *_modelContainer;
    const Tween reel = stateChanged ? PunchRotation(model, hit * Vector3(40, 0, 0), 0.5, 4).Eased(Ease::OutBounce)
                                    : PunchRotation(model, hit * Vector3(20, 0, 0), 0.25).Eased(Ease::OutBounce);
    _damage =
        Sequence(*this).Append(reel).Join(PunchScale(model, hit * Vector3(0, -0.25f, 0), 0.3).Eased(Ease::OutBounce));
}

void TreeBehaviour::Kill()
{
    _isKilled = true;
    _damageParticles->Play();
    _damage.Complete();
    RotateTo(*_modelContainer, RandomAngles(GetRandom()), 0.69);
    ScaleTo(*_modelContainer, 0, 0.69);
    JumpTo(*_modelContainer, GetNode().Position() + 3.0f * WithY(GetRandom().InSphere(), 0), 4, 0.7)
        .OnDone([this] { GetNode().SetActive(false); });
}

bool TreeBehaviour::IsChopper(const Collider& other) const
{
    return !_isKilled && other.Get<PlayerCharacterBehaviour>();
}

void TreeBehaviour::EmitChips(int count, Color color, float size)
{
    const ParticleLook usual = _damageParticles->Look();
    ParticleLook chips = usual;
    chips.StartColor = color;
    chips.EndColor = color.WithAlpha(0);
    chips.StartSize = size;
    _damageParticles->SetLook(chips);
    _damageParticles->Emit(count);
    _damageParticles->SetLook(usual);
}
}
