#include "Application/Scripts/CharacterVisuals/Customization/CharacterPreview.h"

#include "Application/Scripts/AvatarExtensions/AvatarExtension.h"
#include "Application/Scripts/Outfits/OutfitBehaviour.h"
#include "Application/Scripts/UI/Utils/IUIModelBehaviour.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Engine/UI/ModelView.h"
#include "Engine/UI/ScrollView.h"
#include "Engine/UI/UITweens.h"
#include "Utils/Scene/Nodes.h"

namespace Corvalenta::Application
{
namespace
{
constexpr double TurnSeconds = 0.4;

Node& Place(const Asset<Node>& model, Node& parent)
{
    Node& copy = Template<Node>{model}.Instantiate(parent);
    model.KeepFor(copy);
    if (auto* const behaviour = copy.Get<IUIModelBehaviour>())
    {
        constexpr bool isTeaser = false; // also for things that the player only tries on
        behaviour->SetupForUIWithoutUIScale(isTeaser);
    }
    return copy;
}
}

COMPONENT(CharacterPreview, Component, _view, _podium, _characterRotationScrollRect, _equipAnimationPunchScale,
          _equipAnimationDuration, _equipAnimationPunchVibrato, _equipAnimationPunchElasticity)

void CharacterPreview::Setup()
{
    // The view is fitted to the podium and the space above it, not to the character, so that the picture keeps its size
    // when the character puts on another hat.
    _characterContainer = _view->Show(_podium).FindBelow("Character");
    // The scroll view is empty, and lies above the character to take the player's drags. Its whole length is one turn.
    _characterRotationScrollRect->Position().OnChange(this,
                                                      [this](Vector2 position) { _view->SetYaw(position.x * 360); });
}

void CharacterPreview::RemoveCharacter()
{
    Utils::DestroyChildren(*_characterContainer);
}

IAvatarBehaviour* CharacterPreview::ShowCharacter(const Asset<Node>& model)
{
    _character = Place(model, *_characterContainer).Get<IAvatarBehaviour>();
    return _character.Get();
}

void CharacterPreview::TakeOff(std::string_view type) const
{
    if (const Node* const slot = FindSlot(Character(), type))
    {
        Utils::DestroyChildren(*slot);
    }
}

void CharacterPreview::PutOn(std::string_view type, const Asset<Node>& model) const
{
    if (Node* const slot = FindSlot(Character(), type))
    {
        FitOutfit(Place(model, *slot), *_character);
    }
}

void CharacterPreview::TurnTo(float yaw)
{
    ScrollTo(*_characterRotationScrollRect, {yaw / 360, _characterRotationScrollRect->Position()->y}, TurnSeconds)
        .Eased(Ease::OutQuad)
        .On(TimeBase::Unscaled);
}

void CharacterPreview::PlayEquipAnimation()
{
    _equipAnimation.Complete();
    _equipAnimation = PunchScale(*_characterContainer, _equipAnimationPunchScale, _equipAnimationDuration,
                                 _equipAnimationPunchVibrato, _equipAnimationPunchElasticity)
                          .On(TimeBase::Unscaled);
}
}
