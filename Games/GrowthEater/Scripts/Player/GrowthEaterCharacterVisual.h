#pragma once

#include "Application/Scripts/CharacterVisuals/IPlayerCharacterVisualsController.h"
#include "Application/Scripts/Hats/IHatsController.h"
#include "Engine/Animation/Animator.h"
#include "Engine/Scene/Component.h"
#include "Engine/Tweens/TweenSlot.h"

namespace Corvalenta::GrowthEater
{
// The services that put the player's avatar and hat on a skin.
struct Wardrobe
{
    Application::IPlayerCharacterVisualsController& Avatars;
    Application::IHatsController& Hats;
};

// A skin with a model of its own. It wears the player's hat.
class GrowthEaterCharacterVisual : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    virtual Task<> Dress(Wardrobe wardrobe, CancellationToken ct);
    // Where food flies to. The root of the moving part if the skin has no mouth, or while its avatar is loading.
    virtual Node& EatPoint() const { return _eatPoint ? *_eatPoint : *_movedTransform; }

    // Lets the skin grow to `size`, the eater's size. `sizeFactor` is his size at size level 0.
    void ScaleTo(float size, float sizeFactor);
    void Move(Vector3 position) { _movedTransform->SetPosition(position); }
    void Face(Vector3 direction) { _rotatedTransform->SetRotation(LookRotation(direction)); }
    void SetMoving(bool isMoving);
    void PlayEatAnimation();
    void DieAnimation();

protected:
    Ref<Animator> _animator;

private:
    Ref<Node> _movedTransform;
    Ref<Node> _rotatedTransform;
    Ref<Node> _scaledTransform;
    float _scaleMultiplier = 1;   // size of the model in relation to the eater's body
    Ref<Animator> _eaterAnimator; // lets the eater chew while he walks
    Ref<Node> _eatPoint;
    Ref<Node> _hatParent;

    TweenSlot _growth;
};

// The skin that shows the player's avatar, with everything that it wears.
class GrowthEaterAvatarCharacterVisual final : public GrowthEaterCharacterVisual, public Application::ICharacterVisuals
{
public:
    void Fields(FieldVisitor& visit) override;

    Task<> Dress(Wardrobe wardrobe, CancellationToken ct) override;
    Node& EatPoint() const override;

    void SetupAvatar(Application::IAvatarBehaviour* avatar) override;
    Application::IAvatarBehaviour* Avatar() const override { return _avatar.Get(); }
    Node& CharacterContainer() const override { return *_container; }
    void SetCharacterContainer(Node& container) override {}

private:
    Ref<Node> _container;
    Asset<AnimatorTable> _table;

    Ref<Application::IAvatarBehaviour> _avatar;
};
}
