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
    Box,
    Picture,
};

// What surrounds a part of a screen.
struct SeenSurroundings
{
    const Node* Screen = nullptr;
    const Node* List = nullptr; // the content of the innermost scroll view around the part
    bool CanScroll[2] = {false, false};
    Rect Window{}; // the area that masks and the edges of the screen leave visible
    std::optional<Rect> Panel{};
    bool IsInWorld = false;
    bool IsTurned = false;
};

struct SeenPart
{
    const Node* Owner;
    SeenKind Kind;
    Rect Area; // in pixels, as it is drawn
    SeenSurroundings In;
    std::vector<Rect> Shapes{}; // the letters of a text

    Rect Visible() const;
};

// Lists everything that a player sees of all screens now, in the order in which it is drawn. Things that are nearly
// transparent, or lie below something that fills or darkens the screen, are left out.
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

float SizeOf(const Rect& rect);
Rect Common(const Rect& a, const Rect& b);
Rect Around(const Rect& a, const Rect& b);
float ShareWithin(const Rect& inner, const Rect& outer);
bool AreRelated(const Node& a, const Node& b);
}
