#pragma once

#include "Engine/Math/Color.h"
#include "Engine/Scene/Component.h"

#include <optional>
#include <vector>

// Despite some names here, surfaces have colors but no textures. No game uses these components at present.
namespace Corvalenta
{
class Renderer;
}

namespace Corvalenta::Legacy
{
// Lets a surface change its color continuously, by moving through a band of colors.
class AnimateMultiTexture final : public Component
{
public:
    struct AnimationLayer
    {
        Ref<Renderer> target;
        std::vector<Color> colors; // at equal distances; after the last color the first one follows
        float uvAnimationRate = 1; // lengths of the band per second; negative values move backwards
        float uvOffset = 0;        // current place in the band, in lengths of it

        void Fields(FieldVisitor& visit);
        void Apply() const;
    };

    void Fields(FieldVisitor& visit) override;
    void OnLateUpdate() override;
    void OnDisabled() override;

private:
    std::vector<AnimationLayer> _animatedLayers;
};

// Gives all surfaces below its node the same properties each time the node is enabled.
class MaterialBatcher final : public Component
{
public:
    // Properties without a value stay unchanged.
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
