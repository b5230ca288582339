#pragma once

#include "Engine/Scene/Component.h"
#include "Engine/Tasks/Task.h"

namespace Corvalenta
{
class Button;
class Text;
}

namespace Corvalenta::Application
{
// Lies above everything, also above what blocks the game's own screens.
class LocalStorePrompt final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    Task<bool> Ask(std::string price, CancellationToken ct);

private:
    Ref<Text> _priceText;
    Ref<Button> _takeButton;
    Ref<Button> _leaveButton;
};
}
