#pragma once

#include "Engine/Content/Template.h"
#include "Engine/Math/Color.h"
#include "Engine/Tweens/Tween.h"
#include "Engine/Tweens/TweenSlot.h"
#include "Legacy/Scripts/Foundation/SingletonBehaviour.h"

#include <string>
#include <vector>

namespace Corvalenta
{
class Animator;
class Button;
class Image;
class ModelView;
class Text;
class UIElement;
}

namespace Corvalenta::Legacy
{
class InventoryButton;
}

namespace Corvalenta::Legacy::Home
{
class Gacha;
class GachaButton;
class InfoBubble;
class RotateButtons;

// Controls the screens of the old home.
class UIManager final : public SingletonBehaviour<UIManager>
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnStart() override;

    InfoBubble& GetInfoBubble() const { return *_infoBubble; }
    RotateButtons& GetRotateButtons() const { return *_rotateButtons; }
    Node& FloatingButtonsParent() const { return *_floatingButtonsParent; }
    // Draws buttons that are lower on the screen above the others.
    void SortFloatingButtonsByYPosition();
    // Whether a control at the bottom of the screen covers the button.
    bool IsCovered(const UIElement& floatingButton) const;

    // The machine or chest that was used last.
    Ref<Gacha> CurrentCacha;
    GachaButton& CreateGachaButton(bool isChest) const;
    Animator& GachaAnimator() const { return *_gachaAnimator; }
    // If `description` is null, the previous description stays.
    void ShowReward(const Template<Node>& model, const std::string& name, const char* description, float scale = 1,
                    Vector3 position = Vector3(0));
    void ButtonCloseGacha();

    void ToggleCharacterScreen();
    // Returns the tween that darkens the screen. Afterwards the screen becomes clear again by itself.
    Tween FadeInOut(double seconds = 0.1);
    void LiftBottom();
    void LowerBottom();

private:
    Template<GachaButton> _gachaButton;
    Template<GachaButton> _chestButton;
    Ref<Animator> _gachaAnimator;
    Ref<ModelView> _gachaIconParent;
    Template<Node> _rewardStand;
    Ref<Text> _gachaNameText;
    Ref<Text> _gachaDescriptionText;
    Ref<Button> _closeGachaButton;
    std::vector<Ref<Button>> _characterScreenButtons;
    Ref<InfoBubble> _infoBubble;
    Ref<RotateButtons> _rotateButtons;
    Ref<Image> _fade;
    Ref<UIElement> _bottomArea;
    Ref<Node> _floatingButtonsParent;
    TweenSlot _fading;
};

// The screen where the player chooses the model and the headwear of the character. The manager's character itself
// stands on the screen's stage meanwhile.
class CharacterScreen final : public SingletonBehaviour<CharacterScreen>
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnStart() override;

    bool IsShown() const { return _content->IsSelfActive(); }
    void Enable();
    void Disable();
    void LoadPropList();
    void LoadCharacterList();
    void ChangeItem();

private:
    // Shows one of the two lists, without its old buttons.
    void ChooseTab(bool showsProps);
    void AddButton(const Template<InventoryButton>& kind, Node& list, const Template<Node>& model, int index);

    Ref<Node> _content;
    Ref<ModelView> _view; // shows a scene with a node "Character Point", where the character stands
    Ref<Node> _propList;
    Ref<Node> _characterList;
    Template<InventoryButton> _propTemplate;
    Template<InventoryButton> _noPropTemplate;
    Template<InventoryButton> _characterTemplate;
    Ref<Button> _propButton;
    Ref<Button> _characterButton;
    Color _buttonInactiveColor = Color::White;

    Ref<Node> _characterPoint;
    TweenSlot _scaleTween;
};
}
