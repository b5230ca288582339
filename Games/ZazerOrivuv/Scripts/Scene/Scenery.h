#pragma once

#include "Engine/Content/Template.h"
#include "Engine/Scene/Component.h"

#include <vector>

namespace Corvalenta::ZazerOrivuv
{
// Things that float behind the tower. A thing that leaves the picture at the top appears again at the bottom, so a few
// of them fill a sky of any depth.
class FloatingThings final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnStart() override;
    void OnLateUpdate() override;

private:
    std::vector<Template<Node>> _things; // used in turn
    int _count = 44;
    float _riseSpeed = 0.3f;
    float _tilt = 15; // degrees to either side
    Ref<Node> _camera;
};

// The stripes of the pole: copies of a template, one below the other.
class PoleStripes final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnStart() override;

private:
    Template<Node> _stripe;
    int _count = 1;
    float _spacing = 1;
};
}
