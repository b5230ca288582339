#pragma once

#include "Engine/Math/Color.h"
#include "Engine/Reactive/Property.h"
#include "Engine/UI/UIComponent.h"
#include "Engine/UI/UIContent.h"

#include <optional>

namespace Corvalenta
{
// Base of everything that elements show: texts, images, models.
class Graphic : public UIComponent, public IUIContent
{
public:
    void Fields(FieldVisitor& visit) override;

    Color GetColor() const { return _color.value_or(DefaultColor()); }
    void SetColor(const Color& color) { _color = color; }

    // Whether touches end here. `UIElement::SetCatchingTouches` overrides this.
    virtual bool CatchesTouches() const { return true; }

protected:
    virtual Color DefaultColor() const { return Color::White; }

private:
    std::optional<Color> _color;
};
}
