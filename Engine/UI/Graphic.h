#pragma once

#include "Engine/Component.h"
#include "Engine/Math/Color.h"
#include "Engine/Math/Rect.h"
#include "Engine/UI/UIContent.h"
#include "Engine/UI/UIElement.h"

namespace Corvalenta
{
class Painter;

// Something seen: a text, a picture.
class Graphic : public Component, public IUIContent
{
public:
    using Companions = WithCompanions<UIElement>;

    void Fields(FieldVisitor& visit) override;

    const Color& GetColor() const { return _color; }
    void SetColor(const Color& color) { _color = color; }

    virtual void Paint(Painter& painter, const Rect& area) const = 0;
    // Unless its element says otherwise.
    virtual bool CatchesTouches() const { return true; }

protected:
    Color _color = Color::White;
};
}
