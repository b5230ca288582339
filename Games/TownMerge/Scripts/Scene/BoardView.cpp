/*
 * Fits the camera's distance to the player's level and to the shape of the screen. Each frame
 * moves the shown multiple towards the one for the level, while a new screen size only asks for a
 * fresh fit. Both ways end in ScaleDistance, which remembers in _narrowness what the screen has
 * added.
 */
#include "Games/TownMerge/Scripts/Scene/BoardView.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Math/Numbers.h"
#include "Engine/Time/Clock.h"
#include "Engine/Window/Screen.h"
#include "Games/TownMerge/Scripts/Rules/Progress.h"
#include "Games/TownMerge/Scripts/Scene/TownMergeEngine.h"

#include <algorithm>

namespace Corvalenta::TownMerge
{
namespace
{
constexpr float FramedAspect = 9.0f / 16; // width by height of the screen that the board was framed for
constexpr float StepBackSpeed = 0.15f;    // change of the distance's multiple per second
}

COMPONENT(BoardView, Component, _distanceByLevel, _pivot)

void BoardView::OnStart()
{
    _engine = GetNode().GetAbove<TownMergeEngine>(Search::All);
    Screen::Current().Size.Subscribe(this, [this] { ScaleDistance(1); });
}

void BoardView::OnUpdate()
{
    if (!_engine->IsInitialized() || _distanceByLevel.empty())
    {
        return;
    }
    const auto level = static_cast<std::size_t>(_engine->GetProgress().PlayerLevel());
    const float wanted = _distanceByLevel[std::min(level, _distanceByLevel.size() - 1)];
    if (_shownDistance != wanted)
    {
        const float next = MoveTowards(_shownDistance.value_or(wanted), wanted, StepBackSpeed * DeltaTime());
        // Passes on the ratio of the multiples, which leaves the player's zoom in place: from 1
        // towards 1.2, a frame of 0.1 s gives 1.015. The first frame takes the wanted multiple at
        // once.
        StepBack(next / _shownDistance.value_or(1));
        _shownDistance = next;
    }
}

void BoardView::StepBack(float factor)
{
    ScaleDistance(factor);
    Get<CameraDrag>()->SetPosition(_pivot + (GetNode().Position() - _pivot) * factor);
}

void BoardView::ScaleDistance(float factor)
{
    CameraDrag& drag = *Get<CameraDrag>();
    const Vector2 screen = Screen::Current().Size.Get();
    // Takes out the last lengthening first, or it would pile up. At 900 by 2000 the factor is 2000
    // * 0.5625 / 900 = 1.25: a chosen 10 becomes 12.5, and 12.5 / 1.25 is 10 again next time.
    const float chosen = drag.Distance() / _narrowness * factor;
    drag.SetDistance(chosen * (screen.x > 0 ? std::max(screen.y * FramedAspect / screen.x, 1.0f) : 1.0f));
    _narrowness = drag.Distance() / chosen; // less than asked for where the distance has reached its limit
}
}
