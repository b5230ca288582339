#pragma once

#include "Engine/Scene/Component.h"
#include "Engine/Tasks/Task.h"

namespace Corvalenta
{
class Button;
class Text;
}

// Stand-ins for what a phone would show by itself. Both lie above all of the game's own screens, even above what blocks
// touches there.
namespace Corvalenta::Application
{
class LocalNotificationBanner final : public Component
{
public:
    static constexpr double SecondsInSight = 4;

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
