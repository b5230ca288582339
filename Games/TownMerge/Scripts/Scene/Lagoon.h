#pragma once

#include "Engine/Animation/AnimationClip.h"
#include "Engine/Math/Rect.h"
#include "Engine/Scene/Component.h"

#include <vector>

namespace Corvalenta
{
class ModelRenderer;
}

namespace Corvalenta::TownMerge
{
// The water: bands of color, one behind the other up to the sunset, and glints on them.
class Lagoon final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;

private:
    void PaintBands();
    void ScatterGlints();

    std::vector<ColorKey> _colors; // the keys' `Time` is the z of the water
    Ref<ModelRenderer> _bands;
    std::vector<Ref<ModelRenderer>> _glints; // layers that drift against each other
    int _glintsPerLayer = 70;
    Vector2 _glintArea{24}; // half the size of the area
};
}
