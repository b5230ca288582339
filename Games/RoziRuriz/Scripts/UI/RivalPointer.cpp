#include "Games/RoziRuriz/Scripts/UI/RivalPointer.h"

#include "Engine/Drawing/Camera.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Window/Screen.h"
#include "Games/RoziRuriz/Scripts/Fighter/RoziRurizCharacter.h"
#include "Games/RoziRuriz/Scripts/Match/IRoziRurizerEngine.h"

namespace Corvalenta::RoziRuriz
{
COMPONENT(RivalPointer, Component, _marker, _tip, _name)

void RivalPointer::OnLateUpdate()
{
    const RoziRurizCharacter* rival = _arena ? _arena->LastRival() : nullptr;
    const Camera* camera = Camera::Main();
    const Vector2 pixel = rival && camera ? camera->WorldToScreen(rival->GetNode().Position() + Axis::Up) : Vector2(0);
    const bool isOutside = rival && camera && !Rect{.Size = Screen::Current().Size.Get()}.Contains(pixel);
    _marker->GetNode().SetActive(isOutside);
    if (!isOutside)
    {
        return;
    }
    const Rect area = Get<UIElement>()->ScreenRect();
    const Vector2 place = glm::clamp(pixel, area.Min, area.Max());
    const Vector2 way = pixel - place;
    _marker->SetScreenPosition(place);
    _tip->SetLocalRotation(FromEuler(0, 0, -Yaw({way.x, 0, way.y})));
    _name->Set(rival->Name());
}
}
