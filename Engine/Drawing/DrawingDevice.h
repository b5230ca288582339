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

    // Writes a PNG file. Throws if the file cannot be written.
    void Save(const std::string& path) const;
};

enum class DrawingQuality : std::uint8_t
{
    Fast, // hard shadows and simpler edges, for machines without a graphics processor
    Fine, // soft shadows, and mostly exact edges
};

// Draws frames through OpenGL 3.3. A context (see `Window`) must be current during the whole life of this object.
class DrawingDevice
{
public:
    // `onProblem` receives the driver's complaints, with the step of drawing in which they came up.
    DrawingDevice(const Fonts& fonts, DrawingQuality quality, std::function<void(const std::string&)> onProblem);
    ~DrawingDevice();

    void Draw(const DrawList& frame, Vector2Int screenSize);

    // Returns the pixels of the frame that was drawn last.
    Picture Read() const;
    void CopyToWindow(Vector2Int windowSize) const;

private:
    class Passes;

    std::unique_ptr<Passes> _passes;
};
}
