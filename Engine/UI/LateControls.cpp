#include "Engine/UI/LateControls.h"

#include "Engine/Engine.h"
#include "Engine/Fields/Fields.h"
#include "Engine/UI/QuickTaps.h"

#include <algorithm>
#include <vector>

namespace Corvalenta
{
namespace
{
// All `LateControls` that may still be waiting. Every control asks for them in every frame, so this list, which is
// nearly always empty, replaces a search of the tree.
class Waiting final : public EngineSystem
{
public:
    std::vector<Ref<LateControls>> All;
};

double Now()
{
    return Engine::Current().GetClock().Now(TimeBase::Unscaled);
}
}

COMPONENT(LateControls, UIComponent, _seconds, _isInSight)

void LateControls::Begin()
{
    _start = _begin = Now();
    auto& waiting = Engine::Current().Get<Waiting>().All;
    std::erase_if(waiting, [this](const auto& one) { return !one || one == this || one->Arrival() >= 1; });
    waiting.push_back(*this);
}

float LateControls::Arrival() const
{
    const double seconds = Now() - _start + Clock::Tolerance;
    return IsActive() && seconds < _seconds ? static_cast<float>(seconds / _seconds) : 1;
}

float LateControls::ArrivalOf(const Node& control)
{
    return LeastArrival(control, /*ofPicture=*/false);
}

float LateControls::GrowthOf(const Node& control)
{
    return LeastArrival(control, /*ofPicture=*/true);
}

float LateControls::LeastArrival(const Node& control, bool ofPicture)
{
    float least = 1;
    for (const auto& late : Engine::Current().Get<Waiting>().All)
    {
        if (late && late->Holds(control) && !(ofPicture && late->IsInSight()))
        {
            least = std::min(least, late->Arrival());
        }
    }
    return least;
}

bool LateControls::Holds(const Node& control) const
{
    const Node& held = Held();
    return &held == &control || control.IsBelow(held);
}

bool LateControls::Refuses(const Node& control)
{
    if (ArrivalOf(control) >= 1)
    {
        return false;
    }
    for (const auto& late : Engine::Current().Get<Waiting>().All)
    {
        if (late && late->IsInSight() && late->Holds(control))
        {
            double end = Now() + PauseAfterTaps;
            // A menu answers in the end. A subclass that overrides `IsInSight` waits however long the player taps on.
            if (late->_isInSight)
            {
                end = std::min(end, late->_begin + LongestRow);
            }
            late->_start = std::max(late->_start, end - late->_seconds);
        }
    }
    return true;
}
}
