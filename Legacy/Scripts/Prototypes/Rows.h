#pragma once

#include "Engine/Math/Vector.h"

#include <functional>
#include <string>
#include <vector>

namespace Corvalenta::Legacy
{
// Calls `visit` for each character of a map except '.' and ' ', with its column and row. The last line is row 0, so a
// map in JSON looks like the world seen from above.
void ForEachInRows(const std::vector<std::string>& rows, const std::function<void(char, Vector2Int)>& visit);
}
