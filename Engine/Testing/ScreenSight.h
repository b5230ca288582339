#pragma once

#include "Engine/Math/Rect.h"

#include <cstdint>
#include <optional>
#include <vector>

namespace Corvalenta
{
class Graphic;
class Node;
class UIElement;
struct Shape;

enum class SeenKind : std::uint8_t
{
    Text,
    Control,
    Member, // a member of a row, column or grid
    Box,    // an image that begins with a plain box, such as a panel
    Picture,
};

// What surrounds a part of a screen.
struct SeenSurroundings
{
    const Node* Screen = nullptr;       // the outermost canvas
    const Node* List = nullptr;         // the innermost scroll view's content, or carousel's page, around the part
    bool CanScroll[2] = {false, false}; // sideways, up and down
    Rect Window{};                      // the area that masks and the edges of the screen leave visible
    std::optional<Rect> Panel{};        // the innermost box around the part
    bool IsInWorld = false;             // follows something in the world
    bool IsTurned = false;
};

struct SeenPart
{
    const Node* Owner;
    SeenKind Kind;
    Rect Area; // in pixels, as it is drawn
    SeenSurroundings In;
    std::vector<Rect> Shapes{}; // what an image or text draws, such as each letter

    Rect Visible() const;
};

// Lists everything that a player sees of all screens now, in the order in which it is drawn. Things that can be
// seen through, or lie below something that fills or darkens the screen, are left out.
class ScreenSight
{
public:
    ScreenSight();

    const std::vector<SeenPart>& Parts() const { return _parts; }

    // Whether the part is hidden on purpose, by something that replaces it or by a panel that was opened over it.
    bool IsHidden(const SeenPart& part) const;

private:
    void View(const Node& node, float opacity, SeenSurroundings in);
    void ViewElement(const UIElement& element, float opacity, SeenSurroundings& in);
    void ViewGraphic(const Graphic& graphic, const UIElement& element, float opacity, SeenSurroundings& in);

    Rect _screen;
    std::vector<SeenPart> _parts;
};

// The area in square pixels. 0 for the `Common` part of two rectangles that do not meet.
float SizeOf(const Rect& rect);
// The rectangle that lies in both.
Rect Common(const Rect& a, const Rect& b);
// The smallest rectangle in which both lie.
Rect Around(const Rect& a, const Rect& b);
// The share of `inner`, from 0 to 1, that lies in `outer`.
float ShareWithin(const Rect& inner, const Rect& outer);
// Whether both are the same node, or one is below the other.
bool AreRelated(const Node& a, const Node& b);
}
