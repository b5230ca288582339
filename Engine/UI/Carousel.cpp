#include "Engine/UI/Carousel.h"

#include "Engine/Engine.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Input/Input.h"
#include "Engine/UI/Canvas.h"
#include "Engine/UI/DragSpeed.h"
#include "Engine/UI/UISystem.h"

#include <algorithm>
#include <cmath>

namespace Corvalenta
{
namespace
{
constexpr float TurnRate = 12;        // pages per second, for each page of the way that is left
constexpr float FastFlick = 0.6f;     // pages per second that turn a page however short the way was
constexpr float PullBeyondEnd = 0.4f; // share of the finger's way that the first and last page follow outwards
}

COMPONENT(Carousel, LayoutGroup, _spacing)

void Carousel::AddPage(Node& page, int index)
{
    const Ref<Node> current = Page(_page);
    page.SetParent(&GetNode(), /*keepsWorldPose=*/false);
    const std::vector<UIElement*> pages = Members();
    const bool isLast = index >= static_cast<int>(pages.size()) - 1;
    page.SetSiblingIndex(isLast ? GetNode().ChildCount()
                                : pages[static_cast<std::size_t>(std::max(0, index))]->GetNode().SiblingIndex());
    if (current && Page(_page) != current.Get())
    {
        _shown += 1;
        _page.Set(_page + 1);
    }
}

Node* Carousel::Page(int index) const
{
    const std::vector<UIElement*> pages = Members();
    return index >= 0 && index < static_cast<int>(pages.size()) ? &pages[static_cast<std::size_t>(index)]->GetNode()
                                                                : nullptr;
}

void Carousel::ShowPage(int index)
{
    _page = std::clamp(index, 0, std::max(0, PageCount() - 1));
}

void Carousel::ShowNextPage()
{
    if (const int count = PageCount(); count > 0 && !IsTouched())
    {
        _page = (_page + 1) % count;
    }
}

bool Carousel::IsTouched() const
{
    return std::ranges::any_of(Engine::Current().Get<Input>().Fingers(),
                               [this](const Finger& finger)
                               {
                                   const UIElement* below = UISystem::Current().HitTest(finger.Start);
                                   return !finger.HasEnded && below &&
                                          below->GetNode().GetAbove<Carousel>(Search::Active) == this;
                               });
}

float Carousel::PageWidth() const
{
    return std::max(1.0f, Room().Size.x + _spacing);
}

void Carousel::Arrange(bool isForced) const
{
    const Rect room = Room();
    const std::vector<UIElement*> pages = Members();
    for (std::size_t i = 0; i < pages.size(); ++i)
    {
        const float way = (static_cast<float>(i) - _shown) * PageWidth();
        pages[i]->Put({room.Min + Vector2(way, 0), room.Size}, isForced);
    }
}

bool Carousel::OnTouch(const PointerEvent& event)
{
    return std::abs(_shown - static_cast<float>(_page)) * PageWidth() * TurnRate > FastestAim;
}

void Carousel::OnDragBegin(const PointerEvent& event)
{
    const Vector2 way = glm::abs(event.Position - event.Start);
    if (way.y > way.x)
    {
        event.PassOn();
        return;
    }
    _flick = _dragged = 0;
}

void Carousel::OnDrag(const PointerEvent& event)
{
    _isDragging = true; // also if another finger has just ended its drag
    const float pages = event.Movement.x / Get<UIElement>()->GetCanvas()->ScaleFactor() / PageWidth();
    const bool isBeyond = _shown < 0 || _shown > static_cast<float>(PageCount() - 1);
    _shown -= isBeyond ? pages * PullBeyondEnd : pages;
    _dragged -= pages;
    Show();
}

void Carousel::OnDragEnd(const PointerEvent& event)
{
    if (!std::exchange(_isDragging, false))
    {
        return; // Another finger has ended the drag, and the one that is lifted now has not moved since.
    }
    _flick = SpeedAtLift(_flick, std::exchange(_dragged, 0.0f));
    // A quick flick counts as half a page more. One drag turns one page at most.
    const float turn = std::abs(_flick) > FastFlick ? std::copysign(0.5f, _flick) : 0;
    ShowPage(static_cast<int>(
        std::round(std::clamp(_shown + turn, static_cast<float>(_page) - 1, static_cast<float>(_page) + 1))));
}

void Carousel::OnDisabled()
{
    LayoutGroup::OnDisabled();
    // The finger's end will not be told.
    _isDragging = false;
}

void Carousel::OnLateUpdate()
{
    _flick = SpeedOfDrag(_flick, std::exchange(_dragged, 0.0f));
    const auto page = static_cast<float>(_page.Get());
    if (_isDragging || _shown == page)
    {
        return;
    }
    const auto seconds = static_cast<float>(Engine::Current().GetClock().Delta(TimeBase::Unscaled));
    _shown += (page - _shown) * (1 - std::exp(-TurnRate * seconds));
    if (std::abs(page - _shown) < 0.0005f)
    {
        _shown = page;
    }
    Show();
}

void Carousel::Show() const
{
    Arrange(/*isForced=*/false);
    UISystem::Current().Scrolled.Raise();
}
}
