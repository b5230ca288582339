#pragma once

#include "Engine/Content/Template.h"
#include "Engine/Scene/Component.h"

#include <vector>

namespace Corvalenta::Utils
{
// Plants copies of a template at a list of places, always in the same order: a grove is a shape and a kind of tree.
class Grove final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;

private:
    Template<Node> _tree;
    std::vector<Vector2> _places;
};

// Strews decoration over a rectangle around its node, one piece somewhere in each cell of a grid. It looks the same
// each time, and draws nothing from the game's chance.
class Scatter final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;

private:
    std::vector<Template<Node>> _pieces;
    Vector2 _size{10};
    float _spacing = 2;
    std::vector<Vector4> _clearings; // that stay free: from x, from z, to x, to z
    float _mostTurn = 360;           // in degrees, about the upright axis
    int _seed = 1;
};
}
