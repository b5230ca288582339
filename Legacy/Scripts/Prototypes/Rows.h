#pragma once

#include "Engine/Math/Vector.h"

#include <functional>
#include <string>
#include <vector>

namespace Corvalenta::Legacy
{
// Calls `visit` for each character but '.' and ' ' of a map, with its column and row. The last line is row 0, so that a
// map is written as it is seen.
void ForEachInRows(const std::vector<std::string>& rows, const std::function<void(char, Vector2Int)>& visit);
}
