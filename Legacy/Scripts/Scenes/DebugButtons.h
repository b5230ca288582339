#pragma once

#include "Engine/Scene/Component.h"

namespace Corvalenta
{
class Button;
class InputField;
}

namespace Corvalenta::Legacy
{
// A menu for developers. Its button is visible only in developer mode.
class DebugButtons final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;

private:
    void ToggleDebugMenu();
    // For buttons without a function: says that the toolkit does not support it.
    void Refuse(const Ref<Button>& button);

    Ref<Node> _debugMenu;
    Ref<Button> _toggleButton;
    Ref<Button> _gemsButton;
    Ref<Button> _nextPropButton;
    Ref<Button> _nextCharacterButton;
    Ref<Button> _petButton;
    Ref<Button> _resetSceneButton;
    Ref<Button> _backButton;
    Ref<InputField> _sceneInput;
    Ref<Button> _loadSceneButton;
    Ref<Button> _resetProgressButton;
    Ref<Button> _deleteSavesButton;
};
}
