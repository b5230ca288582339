#pragma once

#include "Engine/Content/Template.h"
#include "Engine/Scene/Component.h"

#include <vector>

namespace Corvalenta::ZazerOrivuv
{
// The things that float behind the tower. What leaves the picture at the top comes back from below, so a few fill a
// sky of any depth.
class FloatingThings final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnStart() override;
    void OnLateUpdate() override;

private:
    std::vector<Template<Node>> _things; // in turn
    int _count = 44;
    float _riseSpeed = 0.3f;
    float _tilt = 15; // degrees to either side
    Ref<Node> _camera;
};

// Copies of a template, one below the other: the stripes of the pole.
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
