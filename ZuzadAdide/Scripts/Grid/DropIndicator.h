#pragma once

#include "Engine/Math/Color.h"
#include "Engine/Scene/Component.h"

namespace Corvalenta
{
class Renderer;
}

namespace Corvalenta::ZuzadAdide
{
// Marks the cell under a dragged block, with which it would be swapped.
class DropIndicator final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnStart() override { Hide(); }

    void Show(Vector3 position, Color color);
    void Hide();

private:
    Ref<Renderer> _dropIndicatorRenderer;
};
}
