/*
 * Runs the screens of the home: floating buttons, the reward display, the fade, the bottom area
 * and the character screen. `UIManager` reacts to buttons and offers the shared elements to other
 * classes, while `CharacterScreen` borrows the manager's character for its stage. What `Enable`
 * changes, `Disable` has to put back: the character's parent and tracking point, the canvas and
 * the world's curve. Both classes are reached as singletons, so each expects one instance in the
 * scene.
 */
#include "Legacy/Scripts/Home/UIManager.h"

#include "Engine/Animation/Animator.h"
#include "Engine/Fields/Fields.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/Canvas.h"
#include "Engine/UI/Image.h"
#include "Engine/UI/ModelView.h"
#include "Engine/UI/Text.h"
#include "Engine/UI/UIElement.h"
#include "Engine/UI/UITweens.h"
#include "Legacy/Scripts/Characters/CharacterPallette.h"
#include "Legacy/Scripts/Characters/CharacterVisuals.h"
#include "Legacy/Scripts/Home/GridManager.h"
#include "Legacy/Scripts/Home/ItemMenus.h"
#include "Legacy/Scripts/Home/Offers.h"
#include "Legacy/Scripts/Home/Travel.h"
#include "Legacy/Scripts/Manager/Manager.h"
#include "Legacy/Scripts/Menus/InventoryButton.h"
#include "Legacy/Scripts/Prototypes/Motions.h"
#include "Legacy/Scripts/Prototypes/Prototype.h"
#include "Legacy/Scripts/World/CurveOffset.h"
#include "Utils/Scene/Nodes.h"

#include <algorithm>

namespace Corvalenta::Legacy::Home
{
COMPONENT(UIManager, Component, _gachaButton, _chestButton, _gachaAnimator, _gachaIconParent, _rewardStand,
          _gachaNameText, _gachaDescriptionText, _closeGachaButton, _characterScreenButtons, _infoBubble,
          _rotateButtons, _fade, _bottomArea, _floatingButtonsParent)
COMPONENT(CharacterScreen, Component, _content, _view, _propList, _characterList, _propTemplate, _noPropTemplate,
          _characterTemplate, _propButton, _characterButton, _buttonInactiveColor)

namespace
{
// The item menu is pushed this far aside, not deactivated, while the character screen is open.
constexpr float FarToTheLeft = -1000;
}

void UIManager::OnStart()
{
    _infoBubble->GetNode().SetActive(false);
    _closeGachaButton->Clicked.Subscribe(this, &UIManager::ButtonCloseGacha);
    for (const Ref<Button>& button : _characterScreenButtons)
    {
        button->Clicked.Subscribe(this, &UIManager::ToggleCharacterScreen);
    }
}

void UIManager::SortFloatingButtonsByYPosition()
{
    // Each button in turn becomes the first child, which reverses their order. They are reversed here too, or buttons
    // at the same height would change places each time.
    const auto children = _floatingButtonsParent->Children();
    // The pointers are copied first, because `SetFirstSibling` changes the order of the children
    // during the loop.
    std::vector<Node*> buttons(children.rbegin(), children.rend());
    // Sorted by rising height. Heights of 10, 30 and 20 become 10, 20, 30, and since the last one
    // moved ends up first, the children finally stand as 30, 20, 10. The lowest button is thus the
    // last child, which is drawn on top.
    std::ranges::stable_sort(buttons, {}, [](const Node* button) { return button->Position().y; });
    std::ranges::for_each(buttons, &Node::SetFirstSibling);
}

bool UIManager::IsCovered(const UIElement& floatingButton) const
{
    // Both rectangles are in screen coordinates, so it doesn't matter that the elements have
    // different parents. Each direct child of the bottom area needs a `UIElement`, as the result
    // of `Get` is used unchecked.
    const Rect place = floatingButton.ScreenRect();
    return std::ranges::any_of(_bottomArea->GetNode().Children(), [&](const Node* control)
                               { return control->Get<UIElement>()->ScreenRect().Overlaps(place); });
}

GachaButton& UIManager::CreateGachaButton(bool isChest) const
{
    return (isChest ? _chestButton : _gachaButton).Instantiate(*_floatingButtonsParent);
}

void UIManager::ShowReward(const Template<Node>& model, const std::string& name, const char* description, float scale,
                           Vector3 position)
{
    // The model view creates its stage when it is shown for the first time.
    _gachaIconParent->Get<UIElement>()->GetCanvas()->GetNode().SetActive(true);
    Node& shown = model.Instantiate(_gachaIconParent->Show(_rewardStand));
    shown.SetLocalPose({position});
    shown.SetLocalScale(scale);
    // Fitting comes after pose and scale are set, so that it works with the model as it will be
    // seen.
    _gachaIconParent->Fit();
    _gachaNameText->Set(name);
    if (description)
    {
        _gachaDescriptionText->Set(description);
    }
}

void UIManager::ButtonCloseGacha()
{
    if (CurrentCacha)
    {
        CurrentCacha->Close();
    }
}

void UIManager::ToggleCharacterScreen()
{
    CharacterScreen& screen = *CharacterScreen::Instance();
    screen.IsShown() ? screen.Disable() : screen.Enable();
    // `IsShown` is asked again here, after the switch, so it gives the new state: opening moves
    // the menu away, closing brings it back to 0.
    ItemInventoryMenu::Instance()->Get<UIElement>()->SetAnchoredPosition({screen.IsShown() ? FarToTheLeft : 0, 0});
}

Tween UIManager::FadeInOut(double seconds)
{
    // The same slot first holds the darkening and then, from its end on, the one-second clearing.
    // The caller receives only the darkening, so waiting for it ends when the screen is fully
    // dark.
    _fading = FadeTo(*_fade, 1, seconds).OnDone([this] { _fading = FadeTo(*_fade, 0, 1); });
    return _fading.Get();
}

void UIManager::LiftBottom()
{
    // An earlier move is brought to its end first, so that two tweens don't pull the area to
    // different heights.
    CompleteTweens(*_bottomArea);
    // The area rises by its own height: one that is 300 high moves to 300, and `LowerBottom`
    // returns it to 0.
    AnchoredMoveYTo(*_bottomArea, _bottomArea->Size().y, 0.2);
}

void UIManager::LowerBottom()
{
    CompleteTweens(*_bottomArea);
    AnchoredMoveYTo(*_bottomArea, 0, 0.6);
}

// ---- The character screen ----

void CharacterScreen::OnStart()
{
    // `IsShown` reads this active state, so the screen counts as closed from here on.
    _content->SetActive(false);
    _propButton->Clicked.Subscribe(this, &CharacterScreen::LoadPropList);
    _characterButton->Clicked.Subscribe(this, &CharacterScreen::LoadCharacterList);
    // Otherwise the manager's character, which may stand on this screen's stage, would be destroyed with the scene.
    OnSceneEnding(*this, [this] { Disable(); });
}

void CharacterScreen::Enable()
{
    // The content has to be active before `_view->Model()` is used below, because a model view has
    // no stage until it is shown.
    _content->SetActive(true);
    LoadPropList();
    _characterPoint = _view->Model()->FindBelow("Character Point");
    CharacterVisuals& holder = Manager::Instance()->GetCharacterVisuals();
    holder.GetNode().SetParent(_view->Model());
    holder.SetTrackingPoint(*_characterPoint);
    GridManager::Instance()->FadeOffCanvas(0);
    CurveOffset::Instance()->SetCurveEnabled(false);
}

void CharacterScreen::Disable()
{
    Manager* manager = Manager::Instance();
    // Closing twice does nothing, which matters because the end of the scene also calls this. The
    // manager may already be gone by then.
    if (!IsShown() || !manager)
    {
        return;
    }
    // The character goes back under the manager's node, the parent from which `Enable` took it.
    manager->GetCharacterVisuals().GetNode().SetParent(&manager->GetNode());
    manager->GetCharacterVisuals().SetPreviousTrackingPoint();
    _content->SetActive(false);
    GridManager::Instance()->FadeInCanvas(0);
    // `Enable` turned the curve off in any case, but it belongs only to the outside. If the screen
    // was opened in the cottage, the curve stays off.
    CurveOffset::Instance()->SetCurveEnabled(!GridManager::Instance()->Get<Travel>()->IsInside());
}

void CharacterScreen::ChooseTab(bool showsProps)
{
    _propButton->Get<Image>()->SetColor(showsProps ? Color::White : _buttonInactiveColor);
    _characterButton->Get<Image>()->SetColor(showsProps ? _buttonInactiveColor : Color::White);
    _propList->SetActive(showsProps);
    _characterList->SetActive(!showsProps);
    // Only the list about to be filled is emptied. The hidden one keeps its buttons until its own
    // tab is chosen.
    Utils::DestroyChildren(showsProps ? *_propList : *_characterList);
}

void CharacterScreen::AddButton(const Template<InventoryButton>& kind, Node& list, const Template<Node>& model,
                                int index)
{
    InventoryButton& button = kind.Instantiate(list);
    button.GetNode().SetName(model->Name() + " Button");
    button.ModelParent().Get<ModelView>()->Show(model);
    button.SetIndex(index);
    button.Changed.Subscribe(this, &CharacterScreen::ChangeItem);
}

void CharacterScreen::LoadPropList()
{
    ChooseTab(/*showsProps=*/true);
    for (const Template<Node>& prop : Manager::Instance()->GetCharacterVisuals().Pallette().PropsPlain)
    {
        // The number of buttons already in the list serves as the index, read before the new one
        // is added: 0, 1, 2 and so on. This matches the order of the palette only because
        // `ChooseTab` has emptied the list.
        AddButton(_propTemplate, *_propList, prop, _propList->ChildCount());
    }
    // This button is added last so that it doesn't shift the indices of the props. It gets no
    // index here.
    _noPropTemplate.Instantiate(*_propList).Changed.Subscribe(this, &CharacterScreen::ChangeItem);
}

void CharacterScreen::LoadCharacterList()
{
    ChooseTab(/*showsProps=*/false);
    for (const CharacterPallette::Character& look : Manager::Instance()->GetCharacterVisuals().Pallette().Characters)
    {
        AddButton(_characterTemplate, *_characterList, look.model, _characterList->ChildCount());
    }
}

// Gives only the visible response to a choice; the look itself isn't changed here. It needs
// `_characterPoint`, which `Enable` sets.
void CharacterScreen::ChangeItem()
{
    // A quick second choice ends the running punch first, so that two punches don't overlap on the
    // same node.
    _scaleTween.Complete();
    _scaleTween = Motions::PunchLanding(*_characterPoint);
}
}
