/*
 * Walks a text map from its last line upwards: with 3 lines, y = 0 reads `rows[2]`. Lines may
 * differ in length, since each is measured separately.
 */
#include "Legacy/Scripts/Prototypes/Rows.h"

namespace Corvalenta::Legacy
{
void ForEachInRows(const std::vector<std::string>& rows, const std::function<void(char, Vector2Int)>& visit)
{
    for (int y = 0; y < std::ssize(rows); ++y)
    {
        const std::string& row = rows[rows.size() - 1 - static_cast<std::size_t>(y)];
        for (int x = 0; x < std::ssize(row); ++x)
        {
            if (const char sign = row[static_cast<std::size_t>(x)]; sign != '.' && sign != ' ')
            {
                visit(sign, {x, y});
            }
        }
    }
}
}
