#include "Application/Scripts/CharacterVisuals/Customization/WardrobeButtons.h"

#include "Application/Scripts/CharacterVisuals/Customization/PlayerCharacterCustomizationUIHandle.h"
#include "Application/Scripts/UI/Utils/UIModel.h"
#include "Engine/Animation/Animator.h"
#include "Engine/Fields/Fields.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/Image.h"
#include "Engine/UI/ModelView.h"
#include "Engine/UI/Text.h"

namespace Corvalenta::Application
{
COMPONENT(CharacterItemButton, SelectableTile, _container, _notification, _lockIcon)

void CharacterItemButton::Setup(const WardrobeEntry& entry, Template<Node> model, WardrobeSelection& selection)
{
    _model = std::move(model);
    _isTeaser = entry.IsTeaser;
    _lockIcon->SetActive(entry.IsTeaser);
    _notification->SetActive(entry.IsNew);
    GetButton().Clicked.Subscribe(this,
                                  [this, id = entry.Id, &selection]
                                  {
                                      if (!_isTeaser)
                                      {
                                          selection.Selected.Set(id);
                                      }
                                      selection.Previewed.Set(id);
                                  });
    ShowModel();
}

// Creates no model until the tile's tab is opened, because most tabs never are.
void CharacterItemButton::ShowModel()
{
    if (IsActive() && _model && !_container->Model())
    {
        // Without its animation, the model's picture is drawn only once and not in every frame.
        if (auto* const animator =
                ShowUIModel(*_container, _model, _isTeaser, /*isRewardWindow=*/false).Get<Animator>())
        {
            animator->SetEnabled(false);
        }
    }
}

REGISTER(RemoveExtensionButton)

void RemoveExtensionButton::Setup(WardrobeSelection& selection)
{
    GetButton().Clicked.Subscribe(this,
                                  [this, &selection]
                                  {
                                      selection.Selected.Set(std::nullopt);
                                      // Subscribers must be called even if nothing was worn, because the screen
                                      // answers each tap with "No Hat Selected" or the like.
                                      selection.Previewed.SetAndNotify(std::nullopt);
                                      SetSelectedState(true);
                                  });
}

COMPONENT(SectionButton, Component, _button, _isUseableIndicator, _disabledIndicator, _text, _deselectedColor,
          _activeTextColor, _inactiveTextColor)

void SectionButton::SetOpen(bool isOpen)
{
    _text->SetColor(isOpen ? _activeTextColor : _inactiveTextColor);
    _button->Get<Image>()->SetColor(isOpen ? Color::White : _deselectedColor);
    _isUseableIndicator->SetActive(isOpen);
}
}
