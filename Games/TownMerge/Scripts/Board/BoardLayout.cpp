/*
 * Builds land tiles and building spots from rows of text, one character for each cell.
 */
#include "Games/TownMerge/Scripts/Board/BoardLayout.h"

#include "Engine/Fields/Fields.h"
#include "Games/TownMerge/Scripts/Board/Board.h"

#include <charconv>

namespace Corvalenta::TownMerge
{
COMPONENT(BoardLayout, Component, _rows, _firstCell, _tile, _spot)

void BoardLayout::Build() const
{
    for (std::size_t row = 0; row < _rows.size(); ++row)
    {
        for (std::size_t column = 0; column < _rows[row].size(); ++column)
        {
            // Columns run along +x and rows along -z: the third character of the second row lies
            // at `_firstCell` + (2, 0, -1).
            Lay(_rows[row][column], _firstCell + Vector3(static_cast<float>(column), 0, -static_cast<float>(row)));
        }
    }
}

void BoardLayout::Lay(char mark, Vector3 position) const
{
    int level = 0;
    if (mark == 'o')
    {
        _spot.Instantiate(GetNode(), Pose{position}).SetLayer(Board::EmptySpaceLayer);
    }
    else if (_tile && std::from_chars(&mark, &mark + 1, level, 16).ec == std::errc{})
    {
        // The mark is a hexadecimal digit, so 'c' unlocks at level 12. Other characters leave the
        // cell empty.
        _tile->Instantiate(GetNode(), Pose{position}).UnlockLevel = level;
    }
}
}
