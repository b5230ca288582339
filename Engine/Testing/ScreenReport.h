#pragma once

#include <string>

namespace Corvalenta
{
// Describes what the player can read and press now, one element per line, indented as in the node tree.
std::string DescribeScreens();

// Saves a picture of what the player sees now in the folder Pictures/ beside the program. Returns a text that says
// where it is, or why nothing could be drawn.
std::string SavePicture(std::string name);
}
