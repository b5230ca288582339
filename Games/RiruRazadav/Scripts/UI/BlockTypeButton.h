#pragma once

#include "Engine/Math/Color.h"
#include "Engine/Scene/Component.h"

namespace Corvalenta
{
class Image;
}

namespace Corvalenta::RiruRazadav
{
class RiruRazadavUI;

// Chooses the color of new blocks. Belongs on the node of its `Button`.
class BlockTypeButton final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    void Setup(int index, Color color, RiruRazadavUI& ui, bool newColor);
    void Select() { _selectedIndicator->SetActive(true); }
    void Unselect() { _selectedIndicator->SetActive(false); }

private:
    void ButtonPressed();

    Ref<Node> _selectedIndicator;
    Ref<Image> _colorField;
    Ref<Node> _newPrompt;

    int _typeIndex = 0;
    Ref<RiruRazadavUI> _ui;
};
}
