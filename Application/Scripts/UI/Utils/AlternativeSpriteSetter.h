#pragma once

#include "Engine/Scene/Component.h"

#include <string>

namespace Corvalenta
{
class Image;
}

namespace Corvalenta::Application
{
// Changes an image between its own picture and another one. No template uses it at present.
class AlternativeSpriteSetter final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    void SetAlternativeSprite();
    void SetOriginalSprite();

    // The static functions do the same for the component on `node`, if there is one.
    static void SetAlternativeSprite(const Node& node);
    static void SetOriginalSprite(const Node& node);

private:
    Ref<Image> _targetImage;
    std::string _alternativeSprite;

    std::string _originalSprite;
    bool _isAlternativeSpriteSet = false;
};
}
