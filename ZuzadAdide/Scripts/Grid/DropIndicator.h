#pragma once

#include "Engine/Math/Color.h"
#include "Engine/Scene/Component.h"

namespace Corvalenta
{
class Renderer;
}

namespace Corvalenta::ZuzadAdide
{
// Marks the cell under a dragged block. The color tells whether the block there can be swapped with the dragged one.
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
