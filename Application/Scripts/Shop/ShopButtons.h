/*
 * Wraps buttons as components for other screens, which subscribe to the inner button directly.
 */
#pragma once

#include "Engine/Scene/Component.h"

namespace Corvalenta
{
class Button;
}

namespace Corvalenta::Application
{
class TabButton final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    Button& GetButton() const { return *_button; }
    // Changes the marker of this tab alone, so whoever selects a tab must also clear the one
    // selected before.
    void SetSelectButton(bool isSelected) { _selectedMarker->SetActive(isSelected); }

private:
    Ref<Button> _button;
    Ref<Node> _selectedMarker;
};

// The button that explains what a pack holds. No template has one.
class PackageInfoButton final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    Button& GetButton() const { return *_button; }

private:
    Ref<Button> _button;
};
}
