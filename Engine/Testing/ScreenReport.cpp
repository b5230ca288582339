/*
 * Turns what is on the screen into a text and a picture that can be added to a message.
 * DescribeScreens walks the node tree of each shown canvas that fills the screen, and SavePicture
 * writes a screenshot and returns a line about it.
 */
#include "Engine/Testing/ScreenReport.h"

#include "Engine/Drawing/Drawing.h"
#include "Engine/UI/Canvas.h"
#include "Engine/UI/Control.h"
#include "Engine/UI/Text.h"
#include "Engine/UI/UISystem.h"

#include <algorithm>
#include <filesystem>
#include <fmt/format.h>

namespace Corvalenta
{
namespace
{
// One line for each node with a text or control on it or below it, the parent first.
std::string DescribeBelow(const Node& node, int depth)
{
    if (!node.IsActive())
    {
        return {};
    }
    std::string line;
    if (const auto* text = node.Get<Text>())
    {
        line += fmt::format(" \"{}\"", text->Value());
    }
    if (const auto* control = node.Get<Control>())
    {
        line += control->IsInteractable() ? " (can be pressed)" : " (not interactable)";
    }
    // The children come first, because a node without text or control gets a line only if
    // something below it has one.
    std::string below;
    for (const Node* child : node.Children())
    {
        below += DescribeBelow(*child, depth + 1);
    }
    if (line.empty() && below.empty())
    {
        return {};
    }
    // The empty string is padded to twice the depth, so a node at depth 2 is indented by four
    // spaces.
    return fmt::format("{:{}}{}{}\n", "", 2 * depth, node.Name(), line) + below;
}
}

std::string DescribeScreens()
{
    std::string report;
    for (const Canvas* canvas : UISystem::Current().Canvases())
    {
        if (canvas->IsShown() && canvas->FillsScreen())
        {
            report += DescribeBelow(canvas->GetNode(), 1);
        }
    }
    return report;
}

std::string SavePicture(std::string name)
{
    // A failure becomes part of the returned text, so that a missing picture does not cost the
    // caller the rest of its message.
    try
    {
        // A slash would name a subfolder: "Shop/Open" is saved as "Shop-Open.png".
        std::ranges::replace(name, '/', '-');
        const auto folder = std::filesystem::read_symlink("/proc/self/exe").parent_path() / "Pictures";
        std::filesystem::create_directories(folder);
        const auto file = folder / (name + ".png");
        Drawing::Current().Screenshot(file);
        return fmt::format("Picture: {}\n", file.string());
    }
    catch (const std::exception& error)
    {
        return fmt::format("No picture: {}\n", error.what());
    }
}
}
