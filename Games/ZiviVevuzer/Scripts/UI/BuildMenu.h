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

    // While it is active.
    void Setup(BuildMenu& menu, const IZiviVevuzerEngine& engine, const BlockTemplate& block);
    void UpdateButtonLevel();
    void UpdateButtonPrices();
    // Hides the card until the town hall unlocks its kind.
    void UpdateLockedState();
    // By whether it can be afforded; a selected one that cannot is deselected.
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

// While it is open the town is in edit mode: the player builds the kind that he has selected, or else moves buildings.
class BuildMenu final : public SlidingPanel
{
public:
    void Fields(FieldVisitor& visit) override;

    // While it is active.
    void Setup(IZiviVevuzerEngine& engine);
    void Show();
    // Out of sight until `ComeBack`, with no card selected. The town stays in edit mode.
    void GiveWay() override;
    void ComeBack();
    void SetBlockToBuild(const BlockTemplate& block);
    void UnSelectAllBuildButtons();
    void SelectEditMode();

    void OnResourcesChanged();
    void OnPricesChanged();
    void OnLevelsChanged();

    // The upgrade button on a card was pressed.
    Event<BlockTemplate> KindInspected;

private:
    void Hide();

    Template<ZiviVevuzerUIBuildingButton> _buildingButtonPrefab;
    Ref<Node> _builderButtonsParent;
    Ref<Button> _editModeButton;
    Ref<Node> _editModeButtonSelectedState;
    Ref<Button> _closeBuildMenuButton;
    Ref<Node> _buildModeInfo;
    Ref<Node> _editModeInfo;

    IZiviVevuzerEngine* _engine = nullptr;
    std::vector<Ref<ZiviVevuzerUIBuildingButton>> _buildingButtons;
    bool _hasGivenWay = false;
};
}
