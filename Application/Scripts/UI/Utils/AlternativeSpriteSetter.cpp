/*
 * Swaps the picture of an image for another one and back. A flag records which of the two is
 * showing, so repeated calls in the same direction change nothing.
 */
#include "Application/Scripts/UI/Utils/AlternativeSpriteSetter.h"

#include "Engine/Fields/Fields.h"
#include "Engine/UI/Image.h"

namespace Corvalenta::Application
{
COMPONENT(AlternativeSpriteSetter, Component, _targetImage, _alternativeSprite)

void AlternativeSpriteSetter::SetAlternativeSprite()
{
    if (!std::exchange(_isAlternativeSpriteSet, true))
    {
        // Read at the moment of the swap, so that the picture that returns is the one that was
        // last showing.
        _originalSprite = _targetImage->Picture();
        _targetImage->SetPicture(_alternativeSprite);
    }
}

void AlternativeSpriteSetter::SetOriginalSprite()
{
    if (std::exchange(_isAlternativeSpriteSet, false))
    {
        _targetImage->SetPicture(_originalSprite);
    }
}

void AlternativeSpriteSetter::SetAlternativeSprite(const Node& node)
{
    if (auto* const setter = node.Get<AlternativeSpriteSetter>())
    {
        setter->SetAlternativeSprite();
    }
}

void AlternativeSpriteSetter::SetOriginalSprite(const Node& node)
{
    if (auto* const setter = node.Get<AlternativeSpriteSetter>())
    {
        setter->SetOriginalSprite();
    }
}
}
