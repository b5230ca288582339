#pragma once

#include "Engine/Content/Asset.h"
#include "Engine/Reactive/Event.h"
#include "Engine/Scene/Component.h"

namespace Corvalenta
{
class Animator;
class ParticleEmitter;
}

namespace Corvalenta::Legacy
{
struct CharacterPallette;

// Holds a character: a model with a prop and an item in its right hand, glued to a point that others move.
// With `"pallette": null` it makes no model and cannot be dressed: it animates whatever others put into its slot.
class CharacterVisuals final : public Component
{
public:
    static constexpr int NoProp = -1;

    // After any character of the game was given another model.
    static const Event<>& CharacterUpdated();

    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;
    void OnLateUpdate() override { MatchTrackingPoint(); }

    // The present model's.
    Animator& GetAnimator();
    // Holds the model.
    Node& CharacterSlot() const { return *_characterSlot; }

    // The new model gets the prop that the last one had.
    void SetCharacter(int index);
    void SetNextCharacter();
    // From `min` up to, not including, `max`; 0 stands for as many as there are.
    void SetRandomCharacter(int min, int max);

    // An index for which there is none leaves the character without a prop, as `NoProp` does.
    void SetProp(int index);
    void SetNextProp();
    void SetRandomProp();
    void RemoveRighHandItem();
    // In place of the one that it holds.
    void SetRightHandItem(const Node& item);
    // Undoes what a scene has done to it: a fresh model of the same looks, dust, and no other particles.
    void Restore();
    const CharacterPallette& Pallette() const;

    // From now on it has the point's position, rotation and scale.
    void SetTrackingPoint(Node& point);
    void SetPreviousTrackingPoint();
    void MatchTrackingPoint();

    void AnimMove();
    void AnimStopMove();
    void FreeFallStart();
    void AnimFly();
    void AnimJump();
    void AnimSlide();
    void AnimSwim();
    void AnimSlideTakeDamage();
    void AnimDieAgainstSurface();
    void AnimAppear();
    void AnimSit();
    void AnimReset();

    ParticleEmitter& ParticleZiruvAridi() const { return *_particleZiruvAridi; }
    ParticleEmitter& ParticleBubbles() const { return *_particleBubbles; }
    ParticleEmitter& ParticleSwim() const { return *_particleSwim; }
    void ShowBoostParticle();
    Node& DustEffect() const { return *_dustEffect; }

private:
    bool FindAnimator();
    // Does nothing while the slot is empty.
    void Trigger(std::string_view name);
    void GoToTrackingPoint();

    Asset<CharacterPallette> _pallette;
    int _characterIndex = 0;
    Ref<Node> _characterSlot;
    Ref<Node> _trackingPoint;
    Ref<Node> _dustEffect;
    Ref<ParticleEmitter> _particleZiruvAridi;
    Ref<ParticleEmitter> _particleBubbles;
    Ref<ParticleEmitter> _particleSwim;
    Ref<ParticleEmitter> _particleBoost;

    Ref<Node> _previousTrackingPoint;
    Ref<Animator> _animator;
    Ref<Node> _character;
    Ref<Node> _propSlot;
    Ref<Node> _prop;
    int _propIndex = NoProp;
    int _shownIndex = 0; // of the character
};
}
