#pragma once

#include "Engine/Math/Vector.h"

#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <vector>

namespace Corvalenta
{
class Fonts;
struct DrawList;

// The pixels of a finished frame.
struct Picture
{
    Vector2Int Size{0};
    std::vector<std::uint8_t> Pixels; // red, green, blue, opacity; rows from the bottom up

    // As PNG. Throws if the file cannot be written.
    void Save(const std::string& path) const;
};

enum class DrawingQuality : std::uint8_t
{
    Fast, // for machines that draw without a graphics processor
    Fine, // exact edges, soft shadows
};

// Draws frames through OpenGL 3.3. Needs a current context (see `Window`) from its making to its end.
class DrawingDevice
{
public:
    // `onProblem` is told what the driver complains about, and where.
    DrawingDevice(const Fonts& fonts, DrawingQuality quality, std::function<void(const std::string&)> onProblem);
    ~DrawingDevice();

    void Draw(const DrawList& frame, Vector2Int screenSize);

    // The last frame.
    Picture Read() const;
    void CopyToWindow(Vector2Int windowSize) const;

private:
    class Passes;

    std::unique_ptr<Passes> _passes;
};
}
