#pragma once

#include "Engine/Content/Template.h"
#include "Engine/Scene/Component.h"

#include <vector>

namespace Corvalenta::Utils
{
// Places copies of a template at a list of points around its node. Content can thus reuse the shape of a grove with
// another kind of tree.
class Grove final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;

private:
    Template<Node> _tree;
    std::vector<Vector2> _places; // x and z, seen from this node
};

// Scatters decoration over a rectangle around its node, with one piece at a random place in each cell of a grid. The
// result is the same every time: it depends on `_seed` alone, and uses no numbers of the game's random generator.
class Scatter final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;

private:
    std::vector<Template<Node>> _pieces;
    Vector2 _size{10};               // of the rectangle, in x and z
    float _spacing = 2;              // width of a cell
    std::vector<Vector4> _clearings; // areas that stay empty: lowest x, lowest z, highest x, highest z
    float _mostTurn = 360;           // largest random rotation about the vertical axis, in degrees
    int _seed = 1;
};
}
