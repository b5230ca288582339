/*
 * Forwards text and visibility to one label, which is looked up anew on each call.
 */
#include "Legacy/Scripts/Characters/CharacterBackText.h"

#include "Engine/Drawing/WorldText.h"
#include "Engine/Fields/Fields.h"

namespace Corvalenta::Legacy
{
COMPONENT(CharacterBackText, Component, _startVisible, Optional(_text))

void CharacterBackText::SetText(std::string text)
{
    Label().SetText(std::move(text));
}

void CharacterBackText::SetVisible(bool isVisible)
{
    Label().SetEnabled(isVisible);
}

// If `_text` is missing, this node must have a `WorldText`, since the result is dereferenced.
WorldText& CharacterBackText::Label() const
{
    return _text ? *_text : *Get<WorldText>();
}
}
