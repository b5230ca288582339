#pragma once

#include "Engine/Scene/Component.h"

namespace Corvalenta::Application
{
// Makes everything on its canvas smaller on wide screens, until enough of the height is seen. Only changes canvases
// that match the screen's width (`Canvas::MatchedHeight` is 0). No template uses it at present.
class UIReferenceResolutionAdjuster final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;

private:
    int _ensureVisibleHeight = 1500; // in units of the canvas
};
}
