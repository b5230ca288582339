#pragma once

#include "Engine/Content/Template.h"
#include "Engine/Scene/Component.h"

#include <functional>
#include <map>
#include <string>
#include <vector>

namespace Corvalenta::Legacy
{
// Calls `visit` for each character but '.' and ' ' of a map, with its column and row. The last line is row 0, so that a
// map is written as it is seen.
void ForEachInRows(const std::vector<std::string>& rows, const std::function<void(char, Vector2Int)>& visit);

// Scenery: copies of templates below its node, where a map of characters has them.
class Scatter final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;

private:
    std::map<std::string, Template<Node>> _legend;
    std::vector<std::string> _rows;
    Vector2 _spacing{1};
    float _disorder = 0; // from 0, in rank and file, to 1: each is shifted, turned and of another size
};
}
