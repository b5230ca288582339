/*
 * Builds a character from the palette and keeps it at its tracking point. `SetCharacter` does the
 * main work: it replaces the model, looks up the animator and the slots in the new one, and fills
 * these with the current prop and the first right-hand item. `SetNextCharacter`,
 * `SetRandomCharacter` and `Restore` go through it, so an item set by `SetRightHandItem` is lost
 * with each of them. Animation methods that use `Trigger` tolerate a missing model, while those
 * that use `GetAnimator` need one.
 */
#include "Legacy/Scripts/Characters/CharacterVisuals.h"

#include "Engine/Animation/Animator.h"
#include "Engine/Content/Clone.h"
#include "Engine/Engine.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Particles/ParticleEmitter.h"
#include "Engine/Random/Random.h"
#include "Legacy/Scripts/Characters/CharacterPallette.h"

namespace Corvalenta::Legacy
{
namespace
{
// Belongs to the engine and not to a character, so one subscription hears of every character.
struct CharacterNews final : EngineSystem
{
    Event<> Updated;
};
}

COMPONENT(CharacterVisuals, Component, _pallette, _characterIndex, _characterSlot, Optional(_trackingPoint),
          Optional(_dustEffect), _particleZiruvAridi, _particleBubbles, _particleSwim, _particleBoost)

const Event<>& CharacterVisuals::CharacterUpdated()
{
    return Engine::Current().Get<CharacterNews>().Updated;
}

void CharacterVisuals::OnCreated()
{
    if (_pallette)
    {
        SetCharacter(_characterIndex);
    }
}

Animator& CharacterVisuals::GetAnimator()
{
    FindAnimator();
    return *_animator;
}

// Searches only while no animator is known, so a model put into the slot after creation is still
// found by a later call.
bool CharacterVisuals::FindAnimator()
{
    if (!_animator)
    {
        _animator = GetNode().GetBelow<Animator>(Search::All);
    }
    return static_cast<bool>(_animator);
}

// ---- Looks ----

void CharacterVisuals::SetCharacter(int index)
{
    // This also removes a model that the scene's JSON has put into the slot.
    if (FindAnimator())
    {
        Destroy(_animator->GetNode());
    }
    if (_character)
    {
        Destroy(*_character);
    }
    // `at` throws if there is no character with this index.
    const CharacterPallette::Character& look = _pallette->Characters.at(static_cast<std::size_t>(index));
    _shownIndex = index;
    _character = look.model.Instantiate(*_characterSlot);
    _animator = _character->GetBelow<Animator>(Search::All);

    // The previous slot belonged to the previous model, so the new one must be found before
    // `SetProp` fills it.
    _propSlot = _character->FindBelow("Prop Slot");
    SetProp(_propIndex);

    Node& item = _pallette->RightHandItems.at(0).Instantiate(_character->FindBelow("Slot.R"));
    if (look.rightHandItemScale != 0)
    {
        item.SetLocalScale(look.rightHandItemScale);
    }
    // Raised last, so that listeners already find the new animator, prop and item.
    CharacterUpdated().Raise();
}

void CharacterVisuals::SetNextCharacter()
{
    // Wraps around: with 4 characters, 3 is followed by 0. The palette must have at least one.
    _characterIndex = (_characterIndex + 1) % static_cast<int>(_pallette->Characters.size());
    SetCharacter(_characterIndex);
}

void CharacterVisuals::SetRandomCharacter(int min, int max)
{
    const int count = static_cast<int>(_pallette->Characters.size());
    // With 5 characters, both (2, 0) and (2, 9) choose from 2 to 4. `_characterIndex` stays as it
    // is, so `SetNextCharacter` does not continue from the random choice.
    SetCharacter(GetRandom().Int(min, max == 0 ? count : std::min(max, count)));
}

void CharacterVisuals::SetProp(int index)
{
    if (_prop)
    {
        Destroy(*_prop);
    }
    // Stored even if no prop has this index, because `SetNextProp` counts on from it and the next
    // model is given the same choice.
    _propIndex = index;
    if (index >= 0 && index < std::ssize(_pallette->PropsPlain))
    {
        _prop = _pallette->PropsPlain[static_cast<std::size_t>(index)].Instantiate(_propSlot.Get());
    }
}

void CharacterVisuals::SetNextProp()
{
    // `NoProp` is -1, so "none" is one stop of the round: with 3 entries in `Props` it goes -1, 0,
    // 1, 2 and back to -1.
    const int next = _propIndex + 1;
    SetProp(next < std::ssize(_pallette->Props) ? next : NoProp);
}

void CharacterVisuals::SetRandomProp()
{
    // The last prop is never chosen at random: the player gets it only from a menu.
    SetProp(GetRandom().Int(0, static_cast<int>(_pallette->PropsPlain.size()) - 1));
}

void CharacterVisuals::RemoveRighHandItem()
{
    Node* const hand = _characterSlot->FindBelow("Slot.R");
    // Ends only because `Destroy` lowers the child count at once; the next child then moves up to
    // place 0.
    while (hand && hand->ChildCount() > 0)
    {
        Destroy(hand->Child(0));
    }
}

void CharacterVisuals::SetRightHandItem(const Node& item)
{
    RemoveRighHandItem();
    Clone(item, _character->FindBelow("Slot.R"));
}

void CharacterVisuals::Restore()
{
    // Not `_characterIndex`, which may differ from the shown character after a random choice.
    SetCharacter(_shownIndex);
    _dustEffect->SetActive(true);
    for (const Ref<ParticleEmitter>& emitter : {_particleZiruvAridi, _particleBubbles, _particleSwim})
    {
        emitter->GetNode().SetActive(false);
    }
}

const CharacterPallette& CharacterVisuals::Pallette() const
{
    return *_pallette;
}

// ---- Place ----

void CharacterVisuals::SetTrackingPoint(Node& point)
{
    // Only one earlier point is remembered. An empty current point does not overwrite it.
    if (_trackingPoint)
    {
        _previousTrackingPoint = _trackingPoint;
    }
    _trackingPoint = point;
    GoToTrackingPoint();
}

void CharacterVisuals::SetPreviousTrackingPoint()
{
    // The previous point itself is kept, so a second call does not go further back.
    _trackingPoint = _previousTrackingPoint;
    GoToTrackingPoint();
}

void CharacterVisuals::GoToTrackingPoint()
{
    // Moves at once instead of waiting for the next late update, so the character is in place
    // before the dust appears.
    MatchTrackingPoint();
    if (_dustEffect)
    {
        _dustEffect->SetActive(false);
        _dustEffect->SetActive(true);
    }
}

void CharacterVisuals::MatchTrackingPoint()
{
    if (_trackingPoint)
    {
        GetNode().SetWorldPose(_trackingPoint->ShownPose());
        GetNode().SetLocalScale(_trackingPoint->LocalScale());
    }
}

// ---- Animations ----

void CharacterVisuals::Trigger(std::string_view name)
{
    if (FindAnimator())
    {
        _animator->SetTrigger(name);
    }
}

void CharacterVisuals::AnimMove()
{
    GetAnimator().SetFlag("moving", true);
    GetAnimator().SetFlag("Fly", false);
}

void CharacterVisuals::AnimStopMove()
{
    GetAnimator().SetFlag("moving", false);
    GetAnimator().SetFlag("Fly", false);
}

void CharacterVisuals::FreeFallStart()
{
    Trigger("Take Damage");
}

void CharacterVisuals::AnimFly()
{
    Trigger("Fly");
}

void CharacterVisuals::AnimJump()
{
    Trigger("Jump");
}

void CharacterVisuals::AnimSlide()
{
    Trigger("Slide");
}

void CharacterVisuals::AnimSwim()
{
    Trigger("Swim");
}

void CharacterVisuals::AnimSlideTakeDamage()
{
    Trigger("Slide Take Damage");
}

void CharacterVisuals::AnimDieAgainstSurface()
{
    Trigger("DieAgainstSurface");
}

void CharacterVisuals::AnimAppear()
{
    GetAnimator().Play("Player Appear");
}

void CharacterVisuals::AnimSit()
{
    GetAnimator().SetFlag("Sitting", true);
}

void CharacterVisuals::AnimReset()
{
    GetAnimator().SetFlag("Dead", false);
    GetAnimator().SetFlag("Sitting", false);
}

void CharacterVisuals::ShowBoostParticle()
{
    // Switched off first, so that the node is activated anew even if an earlier boost has left it
    // on.
    _particleBoost->GetNode().SetActive(false);
    _particleBoost->GetNode().SetActive(true);
}
}
