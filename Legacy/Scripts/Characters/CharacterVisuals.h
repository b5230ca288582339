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

// A character: a model with a prop and an item in its right hand, which follows a tracking point that other components
// move. With `"pallette": null` this component creates no model, and no looks can be chosen: it moves and animates a
// model that somebody else has put into the character slot.
class CharacterVisuals final : public Component
{
public:
    static constexpr int NoProp = -1;

    // Raised whenever any character of the game has been given a new model.
    static const Event<>& CharacterUpdated();

    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;
    void OnLateUpdate() override { MatchTrackingPoint(); }

    // The animator of the current model.
    Animator& GetAnimator();
    // The node below which the model is.
    Node& CharacterSlot() const { return *_characterSlot; }

    // The new model keeps the prop of the previous one.
    void SetCharacter(int index);
    void SetNextCharacter();
    // Chooses an index from `min` to `max` - 1. If `max` is 0, all characters from `min` on are possible.
    void SetRandomCharacter(int min, int max);

    // With `NoProp`, or an index that does not exist, the character has no prop.
    void SetProp(int index);
    void SetNextProp();
    void SetRandomProp();
    void RemoveRighHandItem();
    // Replaces the item in the right hand by a copy of `item`.
    void SetRightHandItem(const Node& item);
    // Undoes the changes of a scene: creates the same model again, shows the dust effect, and hides the particles
    // of sliding, diving and swimming.
    void Restore();
    const CharacterPallette& Pallette() const;

    // From now on the character has the position, rotation and scale of `point`.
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

    // The spray of a character that slides down a chute.
    ParticleEmitter& ParticleZiruvAridi() const { return *_particleZiruvAridi; }
    ParticleEmitter& ParticleBubbles() const { return *_particleBubbles; }
    ParticleEmitter& ParticleSwim() const { return *_particleSwim; }
    void ShowBoostParticle();
    Node& DustEffect() const { return *_dustEffect; }

private:
    bool FindAnimator();
    // Does nothing if there is no model.
    void Trigger(std::string_view name);
    void GoToTrackingPoint();

    Asset<CharacterPallette> _pallette;
    int _characterIndex = 0; // of the first character, then of the last one that `SetNextCharacter` has chosen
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
    int _shownIndex = 0; // index of the character that is shown
};
}
