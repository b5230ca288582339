#pragma once

#include "Engine/Scene/Component.h"

#include <string>

namespace Corvalenta
{
class WorldText;
}

namespace Corvalenta::Legacy
{
// A label behind a character. Hidden or shown, it is back as it was in the beginning whenever the character appears.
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
    Ref<WorldText> _text; // left out: that of the own node
};
}
