#pragma once

#include "Engine/Scene/Node.h"

#include <optional>
#include <string>
#include <variant>

namespace Corvalenta
{
class UIElement;

// Something at which a player can point.
class Spot
{
public:
    // An element of a screen, by a path such as "ResultUI/_buyHatButton" or by the text of its `UIElementIdentifier`
    // (see `UISystem::Find`).
    Spot(const char* path) : _place(std::string(path)) {}
    Spot(std::string path) : _place(std::move(path)) {}
    // The middle of an element, or the place of a node in the world.
    Spot(const Node& node) : _place(Ref<const Node>(node)) {}
    // A place in the world.
    Spot(Vector3 point) : _place(point) {}
    // A pixel of the screen, from the lower left.
    Spot(Vector2 pixel) : _place(pixel) {}
    static Spot MiddleOfScreen();
    // A free place on the element that takes fingers for the game (`ITouchArea`), such as a joystick's area. It may
    // appear later.
    static Spot TouchArea() { return Spot(AnyTouchArea{}); }

    // A text for messages.
    std::string Describe() const;

    // The pixel that a finger would have to touch now, or what prevents that.
    struct Sight
    {
        Vector2 Pixel{0};
        std::string Obstacle; // empty if the spot can be touched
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
