/*
 * Shows the eater's skin: its size, direction, animations and what it wears. `Dress` adds the hat
 * or the avatar and may finish later than the first calls to the other methods, so these cope with
 * missing optional parts. The avatar variant gets its animator through `SetupAvatar`, and the
 * inherited animation methods then use it.
 */
#include "Games/GrowthEater/Scripts/Player/GrowthEaterCharacterVisual.h"

#include "Application/Scripts/Avatars/IAvatarBehaviour.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Tweens/NodeTweens.h"

namespace Corvalenta::GrowthEater
{
// The optional fields are tested for null before use; the others are dereferenced without a test.
COMPONENT(GrowthEaterCharacterVisual, Component, _movedTransform, _rotatedTransform, _scaledTransform, _scaleMultiplier,
          Optional(_animator), Optional(_eaterAnimator), Optional(_eatPoint), Optional(_hatParent))

Task<> GrowthEaterCharacterVisual::Dress(Wardrobe wardrobe, CancellationToken ct)
{
    if (_hatParent)
    {
        co_await wardrobe.Hats.AttachCurrentHatToObject(*_hatParent, ct);
    }
}

void GrowthEaterCharacterVisual::ScaleTo(float size, float sizeFactor)
{
    // The node takes `sizeFactor` at once and the tween divides it out again. With size 2, factor
    // 0.5 and multiplier 1, the node gets 0.5 and the inner one grows to 4, together 2. The factor
    // must not be 0.
    GetNode().SetLocalScale(sizeFactor);
    _growth = Corvalenta::ScaleTo(*_scaledTransform, _scaleMultiplier / sizeFactor * size, 0.2).Eased(Ease::OutBack);
}

void GrowthEaterCharacterVisual::SetMoving(bool isMoving)
{
    if (_animator)
    {
        _animator->SetFlag("moving", isMoving);
    }
}

void GrowthEaterCharacterVisual::PlayEatAnimation()
{
    if (const Ref<Animator>& animator = _eaterAnimator ? _eaterAnimator : _animator)
    {
        animator->SetTrigger("Eat");
    }
}

void GrowthEaterCharacterVisual::DieAnimation()
{
    for (Animator* animator : {_animator.Get(), _eaterAnimator.Get()})
    {
        if (animator)
        {
            animator->SetTrigger("Die");
        }
    }
}

COMPONENT(GrowthEaterAvatarCharacterVisual, GrowthEaterCharacterVisual, _container, _table)

Task<> GrowthEaterAvatarCharacterVisual::Dress(Wardrobe wardrobe, CancellationToken ct)
{
    co_await wardrobe.Avatars.AddVisualsAndUpdateAppearance(*this, ct);
}

Node& GrowthEaterAvatarCharacterVisual::EatPoint() const
{
    // An avatar may have no head, so both cases fall back to the base class.
    Node* const head = _avatar ? _avatar->Head() : nullptr;
    return head ? *head : GrowthEaterCharacterVisual::EatPoint();
}

void GrowthEaterAvatarCharacterVisual::SetupAvatar(Application::IAvatarBehaviour* avatar)
{
    _avatar = avatar;
    const Node* const model = avatar ? avatar->GameObject() : nullptr;
    // Without a model the animator becomes null, and the animation methods then skip it.
    _animator = model ? model->GetBelow<Animator>(Search::All) : nullptr;
    if (_animator)
    {
        _animator->SetTable(*_table);
        _animator->Rebind();
    }
}
}
