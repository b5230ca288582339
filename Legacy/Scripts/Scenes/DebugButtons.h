#pragma once

#include "Engine/Scene/Component.h"

namespace Corvalenta
{
class Button;
}

namespace Corvalenta::Legacy
{
// A menu for developers, who alone see its button.
class DebugButtons final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;

private:
    void ToggleDebugMenu();

    Ref<Node> _debugMenu;
    Ref<Button> _toggleButton;
    Ref<Button> _gemsButton;
    Ref<Button> _nextPropButton;
    Ref<Button> _nextCharacterButton;
    Ref<Button> _petButton;
    Ref<Button> _resetSceneButton;
};
}
