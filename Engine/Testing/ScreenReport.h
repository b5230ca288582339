#pragma once

#include <string>

namespace Corvalenta
{
// What the player could read and press now, one element a line, indented as in the tree.
std::string DescribeScreens();

// Saves what the player sees now below the program's folder, and says where; if nothing can be drawn, why.
std::string SavePicture(std::string name);
}
