#pragma once

#include "Engine/Reactive/Event.h"
#include "Games/ZiviVevuzer/Scripts/Buildings/ZiviVevuzerBlock.h"
#include "Games/ZiviVevuzer/Scripts/UI/SlidingPanel.h"

namespace Corvalenta
{
class Button;
class ModelView;
class Text;
}

namespace Corvalenta::ZiviVevuzer
{
class BuildMenu;
class IZiviVevuzerEngine;
class ZiviVevuzerResourceUI;

// The card of one kind in the build menu.
class ZiviVevuzerUIBuildingButton final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    // The card must be active when this is called.
    void Setup(BuildMenu& menu, const IZiviVevuzerEngine& engine, const BlockTemplate& block);
    void UpdateButtonLevel();
    void UpdateButtonPrices();
    // Hides the card until the town hall unlocks its kind.
    void UpdateLockedState();
    // Shows whether the player can afford the kind. If not, a selected card is deselected.
    void SetReadyState();
    void UnSelect() { _selectedStyle->SetActive(false); }

private:
    void OnBuildButtonPressed();
    void Withdraw();
    void ShowNotReady(bool show);

    Ref<Node> _readyStyle;
    std::vector<Ref<Node>> _notReadyStyle;
    Ref<Node> _selectedStyle;
    Template<ZiviVevuzerResourceUI> _resourceUIPrefab;
    Ref<Node> _resourceParent;
    Ref<Text> _nameText;
    Ref<ModelView> _iconParent;
    Ref<Button> _buildButton;
    Ref<Button> _upgradeButton;
    Ref<Text> _lockedMessage;

    BlockTemplate _block;
    BuildMenu* _menu = nullptr;
    const IZiviVevuzerEngine* _engine = nullptr;
    std::vector<Ref<ZiviVevuzerResourceUI>> _resourceUIs;
};

// The build menu. While it is open the town is in edit mode: the player builds the selected kind, or moves buildings if
// none is selected.
class BuildMenu final : public SlidingPanel
{
public:
    void Fields(FieldVisitor& visit) override;

    // The menu must be active when this is called.
    void Setup(IZiviVevuzerEngine& engine);
    void Show();
    // Hides the menu until `ComeBack`, because another panel needs its place. No card stays selected, but the town
    // stays in edit mode.
    void GiveWay() override;
    void ComeBack();
    void SetBlockToBuild(const BlockTemplate& block);
    void UnSelectAllBuildButtons();
    void SelectEditMode();

    void OnResourcesChanged();
    void OnPricesChanged();
    void OnLevelsChanged();

    // Raised when the upgrade button on a kind's card was pressed.
    Event<BlockTemplate> KindInspected;

private:
    void Hide();

    Template<ZiviVevuzerUIBuildingButton> _buildingButtonPrefab;
    Ref<Node> _builderButtonsParent;
    Ref<Button> _editModeButton;
    Ref<Node> _editModeButtonSelectedState;
    Ref<Button> _closeBuildMenuButton;
    Ref<Text> _buildModeInfo;
    Ref<Node> _editModeInfo;

    IZiviVevuzerEngine* _engine = nullptr;
    std::vector<Ref<ZiviVevuzerUIBuildingButton>> _buildingButtons;
    bool _hasGivenWay = false;
};
}
