/*
 * Reads the engine's fingers into one frame's pointer state and answers questions about it, such
 * as where its ray meets a plane.
 */
#include "Legacy/Scripts/Input/Pointer.h"

#include "Engine/Drawing/Camera.h"
#include "Engine/Engine.h"
#include "Engine/Input/Input.h"
#include "Engine/Window/Screen.h"

namespace Corvalenta::Legacy
{
namespace
{
constexpr float BarHeight = 0.14f; // as a share of the screen's height

struct LastPointer final : EngineSystem
{
    Vector2 Position{0};
};
}

Pointer Pointer::Current()
{
    // Kept in the engine because each call builds a new `Pointer`; it supplies the position while
    // no finger is down.
    Vector2& last = Engine::Current().Get<LastPointer>().Position;
    const std::vector<Finger> fingers = Engine::Current().Get<Input>().Fingers();
    if (fingers.empty())
    {
        return {.Position = last};
    }
    const Finger& finger = fingers.front();
    // Stores the latest position, even when the returned one is the finger's start.
    last = finger.Position;
    // In a long frame the finger has already moved on from what it has touched.
    return {finger.HasBegun ? finger.Start : finger.Position, finger.Movement, finger.HasBegun, !finger.HasEnded,
            finger.HasEnded};
}

Ray Pointer::GetRay() const
{
    const Camera* camera = Camera::Main();
    return camera ? camera->ScreenToRay(Position) : Ray{};
}

Vector3 Pointer::OnPlaneOf(const Node& node) const
{
    const Ray ray = GetRay();
    return ray.At(Plane{node.Position(), node.Up()}.Hit(ray).value_or(0));
}

bool Pointer::IsAboveBar() const
{
    // On a screen 1000 pixels high, y must exceed 140.
    return Position.y > BarHeight * static_cast<float>(Screen::Current().Size.Get().y);
}
}
