#pragma once

#include "Engine/Content/Template.h"
#include "Engine/Scene/Component.h"

#include <optional>
#include <string>
#include <vector>

namespace Corvalenta::TownMerge
{
class TownMergeBlock;

// Creates the land tiles, and the spots on the water that take a house, from rows of characters; the farthest row comes
// first. A hexadecimal digit is a sunken tile and the player's level that unlocks it, "o" is a spot, and any other
// character leaves the cell empty.
class BoardLayout final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void Build() const;

private:
    void Lay(char mark, Vector3 position) const;

    std::vector<std::string> _rows;
    Vector3 _firstCell{0}; // the position of the first row's first character
    std::optional<Template<TownMergeBlock>> _tile;
    Template<Node> _spot;
};
}
