/*
 * Places markers at the edge of the screen for things out of the picture. After the frame's
 * updates, the component projects the rivals and the threatening ball to pixels, decides which
 * markers are active, and hands the pixel to `PointerMarker::Show`.
 */
#include "Games/RoziRuriz/Scripts/UI/RivalPointer.h"

#include "Engine/Drawing/Camera.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Window/Screen.h"
#include "Games/RoziRuriz/Scripts/Ball/RoziRurizerBall.h"
#include "Games/RoziRuriz/Scripts/Fighter/RoziRurizCharacter.h"

#include <algorithm>

namespace Corvalenta::RoziRuriz
{
COMPONENT(PointerMarker, Component, _tip, _name)
COMPONENT(RivalPointer, Component, _rivals, _ball)

void PointerMarker::Show(const Rect& area, Vector2 pixel, const std::string& name)
{
    // In an area from (0, 0) to (100, 50), pixel (130, 20) gives the place (100, 20) and the way
    // (30, 0), so the tip points right.
    const Vector2 place = glm::clamp(pixel, area.Min, area.Max());
    const Vector2 way = pixel - place;
    Get<UIElement>()->SetScreenPosition(place);
    _tip->SetLocalRotation(FromEuler(0, 0, -Yaw({way.x, 0, way.y})));
    _name->Set(name);
}

void RivalPointer::OnLateUpdate()
{
    const Camera* camera = Camera::Main();
    if (!_arena || !camera)
    {
        return;
    }
    const Rect area = Get<UIElement>()->ScreenRect();
    const auto pixelOf = [camera](const Component& thing)
    { return camera->ShownToScreen(thing.GetNode().ShownPosition() + Axis::Up); };
    const auto isInPicture = [&pixelOf](const Component* thing)
    { return Rect{.Size = Screen::Current().Size.Get()}.Contains(pixelOf(*thing)); };

    const auto rivals = _arena->RivalsByDistance();
    // Also true when there are no rivals at all; the index check below then hides the markers.
    const bool isAlone = std::ranges::none_of(rivals, isInPicture);
    for (std::size_t i = 0; i < _rivals.size(); ++i)
    {
        // With three markers and two rivals, the third marker is hidden.
        const bool isShown = isAlone && i < rivals.size();
        _rivals[i]->GetNode().SetActive(isShown);
        if (isShown)
        {
            _rivals[i]->Show(area, pixelOf(*rivals[i]), rivals[i]->Name());
        }
    }
    const RoziRurizerBall* ball = _arena->ThreateningBall();
    const bool isBallShown = ball && !isInPicture(ball);
    _ball->GetNode().SetActive(isBallShown);
    if (isBallShown)
    {
        _ball->Show(area, pixelOf(*ball), "!");
    }
}
}
