#include "Utils/Scene/KeepOnScreen.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Math/Rect.h"
#include "Engine/Scene/Node.h"
#include "Engine/UI/UIElement.h"

#include <algorithm>

namespace Corvalenta::Utils
{
namespace
{
constexpr float ScreenMargin = 32;
// The tip keeps clear of the bubble's round corners.
constexpr float CornerWidth = 72;
}

COMPONENT(KeepOnScreen, Component, _farthest, Optional(_tip))

void KeepOnScreen::OnStart()
{
    _place = Get<UIElement>()->AnchoredPosition();
}

void KeepOnScreen::OnLateUpdate()
{
    UIElement& element = *Get<UIElement>();
    const Node& point = *GetNode().Parent();
    const Rect screen = point.Parent()->Get<UIElement>()->LocalRect();
    const Rect bubble = element.LocalRect();

    const Vector2 wanted = Vector2(point.LocalPosition()) + _place;
    const Vector2 lowest = screen.Min - bubble.Min + ScreenMargin;
    const Vector2 highest = screen.Max() - bubble.Max() - ScreenMargin;
    const Vector2 shift = glm::clamp(glm::max(glm::min(wanted, highest), lowest) - wanted, -_farthest, _farthest);
    element.SetAnchoredPosition(_place + shift);

    if (_tip)
    {
        const float reach = std::max(element.Size().x / 2 - CornerWidth, 0.0f);
        _tip->SetAnchoredPosition({std::clamp(-shift.x, -reach, reach), _tip->AnchoredPosition().y});
    }
}
}
