#pragma once

#include "Engine/Scene/Component.h"
#include "Engine/Tasks/Task.h"

namespace Corvalenta
{
class Button;
class Text;
}

// What a device would show itself. Both lie above everything, also above what blocks the game's own screens.
namespace Corvalenta::Application
{
class LocalNotificationBanner final : public Component
{
public:
    static constexpr double Seconds = 4;

    void Fields(FieldVisitor& visit) override;
    void Show(const std::string& title, const std::string& text);

private:
    Ref<Text> _titleText;
    Ref<Text> _bodyText;
};

class LocalPermissionPrompt final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    Task<bool> Ask(CancellationToken ct);

private:
    Ref<Button> _allowButton;
    Ref<Button> _denyButton;
};
}
