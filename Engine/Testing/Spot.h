#pragma once

#include "Engine/Scene/Node.h"

#include <optional>
#include <string>
#include <variant>

namespace Corvalenta
{
class UIElement;

// Something that a player can point at.
class Spot
{
public:
    // An element of a screen, "ResultUI/_buyHatButton" at any depth, or one by the text of its identifier.
    Spot(const char* path) : _place(std::string(path)) {}
    Spot(std::string path) : _place(std::move(path)) {}
    // The middle of an element, or the place of a node in the world.
    Spot(const Node& node) : _place(Ref<const Node>(node)) {}
    // A place in the world.
    Spot(Vector3 point) : _place(point) {}
    // A pixel of the screen, from the lower left.
    Spot(Vector2 pixel) : _place(pixel) {}
    static Spot MiddleOfScreen();
    // A free place of the element that takes fingers for the game (`ITouchArea`), once there is one.
    static Spot TouchArea() { return Spot(AnyTouchArea{}); }

    // For messages.
    std::string Describe() const;

    // Where a finger would have to touch now, or what is in its way.
    struct Sight
    {
        Vector2 Pixel{0};
        std::string Obstacle; // empty: can be touched
    };
    Sight Look() const;

private:
    struct AnyTouchArea
    {
    };

    explicit Spot(AnyTouchArea area) : _place(area) {}

    static Sight LookAtTouchArea(const UIElement& area);
    static Sight LookAt(const UIElement& element);
    static Sight LookAtWorld(Vector3 point);

    std::variant<std::string, Ref<const Node>, Vector3, Vector2, AnyTouchArea> _place;
};
}
