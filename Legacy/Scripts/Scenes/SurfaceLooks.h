#pragma once

#include "Engine/Math/Color.h"
#include "Engine/Scene/Component.h"

#include <optional>
#include <vector>

// Surfaces have plain colors instead of pictures.
namespace Corvalenta
{
class Renderer;
}

namespace Corvalenta::Legacy
{
// Lets bands of colors run over surfaces, without end.
class AnimateMultiTexture final : public Component
{
public:
    struct AnimationLayer
    {
        Ref<Renderer> target;
        std::vector<Color> colors; // at equal distances; the first one follows the last
        float uvAnimationRate = 1; // bands per second, backwards below 0
        float uvOffset = 0;        // where in the band the surface is

        void Fields(FieldVisitor& visit);
        void Apply() const;
    };

    void Fields(FieldVisitor& visit) override;
    void OnLateUpdate() override;
    void OnDisabled() override;

private:
    std::vector<AnimationLayer> _animatedLayers;
};

// Gives all surfaces below its node the same properties, whenever it is shown.
class MaterialBatcher final : public Component
{
public:
    // Those left out stay as they are.
    struct Properties
    {
        std::optional<Color> Tint;
        std::optional<bool> IsUnlit;
        std::optional<float> Outline;
        std::optional<Color> OutlineTint;

        void Fields(FieldVisitor& visit);
    };

    void Fields(FieldVisitor& visit) override;
    void OnEnabled() override;

private:
    Properties _properties;
};
}
