#pragma once

#include "Engine/Content/Template.h"
#include "Engine/Scene/Component.h"
#include "Engine/UI/Button.h"

namespace Corvalenta::Main
{
// Shows all widgets and templates for screens. Started by `./play Gallery`.
class Gallery final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnStart() override;

private:
    Task<> ShowPopups();
    Task<> ShowToasts();

    Ref<Button> _popupButton;
    Ref<Button> _toastButton;
    Template<Node> _popup;
    Template<Node> _toast;
};
}
