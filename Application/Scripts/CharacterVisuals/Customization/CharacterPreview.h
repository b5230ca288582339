#pragma once

#include "Engine/Content/Template.h"
#include "Engine/Scene/Component.h"
#include "Engine/Tweens/TweenSlot.h"

#include <string_view>

namespace Corvalenta
{
class ModelView;
class ScrollView;
}

namespace Corvalenta::Application
{
class IAvatarBehaviour;

// The figure on the wardrobe's podium, which a drag turns.
class CharacterPreview final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    void Setup();

    // Null while there is none.
    IAvatarBehaviour* Character() const { return _character.Get(); }
    void RemoveCharacter();
    // The podium is empty before. Null if the model is no avatar.
    IAvatarBehaviour* ShowCharacter(const Asset<Node>& model);

    // Both do nothing for a kind that the figure cannot wear.
    void TakeOff(std::string_view type) const;
    void PutOn(std::string_view type, const Asset<Node>& model) const;

    // Degrees from the front.
    void TurnTo(float yaw);
    void PlayEquipAnimation();

private:
    Ref<ModelView> _view;
    Template<Node> _podium; // the figure stands on its node "Character"
    Ref<ScrollView> _characterRotationScrollRect;
    Vector3 _equipAnimationPunchScale{0.2f, -0.2f, 0.2f};
    float _equipAnimationDuration = 0.3f;
    int _equipAnimationPunchVibrato = 1;
    float _equipAnimationPunchElasticity = 0.2f;

    Ref<Node> _characterContainer;
    Ref<IAvatarBehaviour> _character;
    TweenSlot _equipAnimation;
};
}
