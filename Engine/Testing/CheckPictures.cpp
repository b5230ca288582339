/*
 * Clones each tree of the test's folder that has a canvas or a camera, runs 30 frames, captures
 * the picture and destroys the clone. One engine serves all trees, so they are shown one after
 * another. Errors logged meanwhile and pictures of a single color go into the same text, each
 * under the key of its tree.
 */
#include "Engine/Testing/CheckPictures.h"

#include "Engine/Content/Assets.h"
#include "Engine/Content/Clone.h"
#include "Engine/Drawing/Camera.h"
#include "Engine/Drawing/DrawList.h"
#include "Engine/Drawing/Drawing.h"
#include "Engine/Drawing/DrawingDevice.h"
#include "Engine/Testing/TemporaryFolder.h"
#include "Engine/UI/Canvas.h"

#include <algorithm>
#include <cstdlib>

namespace Corvalenta
{
namespace
{
// Long enough for what fades in.
constexpr int FramesBeforePicture = 30;
constexpr std::size_t BytesPerPixel = 4;

bool IsPictureWanted(const Node& root)
{
    return root.GetBelow<Canvas>(Search::All) || root.GetBelow<Camera>(Search::All);
}

// A screen that only surrounds others may be empty itself.
bool HasContent(const DrawList& frame)
{
    return !frame.Meshes.empty() ||
           std::ranges::any_of(frame.Canvases, [](const DrawnCanvas& canvas) { return !canvas.Shapes.Shapes.empty(); });
}

// Compares all pixels with the first. Shapes are drawn with a fine grain, so nearly equal ones count as equal.
bool HasSingleColor(const Picture& picture)
{
    const auto& pixels = picture.Pixels;
    for (std::size_t i = BytesPerPixel; i < pixels.size(); ++i)
    {
        // Each byte is compared with the same channel of the first pixel: byte 6 with byte 2, as 6
        // % 4 = 2. A difference of 2 still counts as equal.
        if (std::abs(pixels[i] - pixels[i % BytesPerPixel]) > 2)
        {
            return false;
        }
    }
    return true;
}
}

std::string CheckPictures(std::source_location place)
{
    // Declared before the engine, so that the folder is destroyed after it.
    const TemporaryFolder folder;
    Engine engine({.ScreenSize = {270, 480}, .DataFolder = folder.Path()});
    std::string errors;
    std::string shown;
    const Subscription logged = engine.Logged.Subscribe(
        [&](const LogEntry& entry)
        {
            if (entry.Severity == LogSeverity::Error)
            {
                errors += fmt::format("{}: {}\n", shown, entry.Text);
            }
        });
    const auto check = [&](const std::string& key, const Node& root)
    {
        if (!IsPictureWanted(root))
        {
            return;
        }
        // Set before the clone is made, so that errors logged during cloning already carry this
        // key.
        shown = key;
        // Some trees remove themselves, such as what is only for developers.
        const Ref<Node> copy = Clone(root);
        for (int i = 0; i < FramesBeforePicture; ++i)
        {
            engine.RunFrame();
        }
        auto& drawing = engine.Get<Drawing>();
        if (HasContent(drawing.Collect()) && HasSingleColor(drawing.Capture()))
        {
            errors += fmt::format("{}: shows a single color\n", key);
        }
        if (copy)
        {
            Destroy(*copy);
        }
        // Errors of this last frame still carry the key of the destroyed tree.
        engine.RunFrame();
    };
    const std::string_view file = place.file_name();
    engine.Get<Assets>().ForEachTree(file.substr(0, file.find("/Tests/")), check);
    return errors;
}
}
