#pragma once

#include "Engine/Math/Color.h"
#include "Engine/Math/Palette.h"
#include "Engine/Scene/Component.h"

namespace Corvalenta
{
class Button;
}

namespace Corvalenta::Application
{
// A button in a grid, of which one at a time is highlighted.
class SelectableTile : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    void SetSelectedState(bool isSelected);

protected:
    Button& GetButton() const { return *_button; }

private:
    Ref<Button> _button; // its image takes the colors
    Ref<Node> _selectedGraphic;
    Color _defaultColor = Palette::PaperDim;
    Color _selectedColor = Palette::Accent;
};
}
