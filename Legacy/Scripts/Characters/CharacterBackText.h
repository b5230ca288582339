#pragma once

#include "Engine/Scene/Component.h"

#include <string>

namespace Corvalenta
{
class WorldText;
}

namespace Corvalenta::Legacy
{
// A label behind a character. Each time the character is enabled, the label is shown or hidden again as `_startVisible`
// says.
class CharacterBackText final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnEnabled() override { SetVisible(_startVisible); }

    void SetText(std::string text);
    void SetVisible(bool isVisible);

private:
    WorldText& Label() const;

    bool _startVisible = false;
    Ref<WorldText> _text; // if missing, the text on this node is used
};
}
