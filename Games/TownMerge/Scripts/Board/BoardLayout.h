#pragma once

#include "Engine/Content/Template.h"
#include "Engine/Scene/Component.h"

#include <optional>
#include <string>
#include <vector>

namespace Corvalenta::TownMerge
{
class TownMergeBlock;

// Lays out the land and the spots on the water from rows of characters, the farthest row first. A hexadecimal digit is
// a sunken tile and the level that unlocks it, "o" is a spot, and anything else nothing.
class BoardLayout final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void Build() const;

private:
    void Lay(char mark, Vector3 position) const;

    std::vector<std::string> _rows;
    Vector3 _firstCell{0}; // where the first row begins
    std::optional<Template<TownMergeBlock>> _tile;
    Template<Node> _spot;
};
}
