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

// The character on the wardrobe's podium. The player turns it by dragging.
class CharacterPreview final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    void Setup();

    // Null while the podium is empty.
    IAvatarBehaviour* Character() const { return _character.Get(); }
    void RemoveCharacter();
    // Must be called while the podium is empty. Null if the model is no avatar.
    IAvatarBehaviour* ShowCharacter(const Asset<Node>& model);

    // `TakeOff` and `PutOn` do nothing if the character cannot wear this kind of thing.
    void TakeOff(std::string_view type) const;
    void PutOn(std::string_view type, const Asset<Node>& model) const;

    // `yaw` is in degrees; 0 shows the character from the front.
    void TurnTo(float yaw);
    void PlayEquipAnimation();

private:
    Ref<ModelView> _view;
    Template<Node> _podium; // the character stands on its node "Character"
    Ref<ScrollView> _characterRotationScrollRect;
    // When the character has changed, its size changes by `PunchScale`, and swings back within `Duration` seconds:
    // `PunchVibrato` times, and the further beyond the usual size, the nearer `PunchElasticity` is to 1.
    Vector3 _equipAnimationPunchScale{0.2f, -0.2f, 0.2f};
    float _equipAnimationDuration = 0.3f;
    int _equipAnimationPunchVibrato = 1;
    float _equipAnimationPunchElasticity = 0.2f;

    Ref<Node> _characterContainer;
    Ref<IAvatarBehaviour> _character;
    TweenSlot _equipAnimation;
};
}
