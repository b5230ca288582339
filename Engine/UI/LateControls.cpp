#include "Engine/UI/LateControls.h"

#include "Engine/Engine.h"
#include "Engine/Fields/Fields.h"

#include <algorithm>
#include <vector>

namespace Corvalenta
{
namespace
{
// Every control asks in every frame, and nearly always there is none.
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

COMPONENT(LateControls, UIComponent, _seconds)

void LateControls::Begin()
{
    _start = Now();
    auto& waiting = Engine::Current().Get<Waiting>().All;
    std::erase_if(waiting, [this](const auto& one) { return !one || one == this || one->Arrival() >= 1; });
    waiting.push_back(*this);
}

float LateControls::Arrival() const
{
    const double seconds = Now() - _start + Clock::Tolerance;
    return IsActive() && seconds < _seconds ? static_cast<float>(seconds / _seconds) : 1;
}

float LateControls::Least(const Node& control, bool ofPicture)
{
    float least = 1;
    for (const auto& late : Engine::Current().Get<Waiting>().All)
    {
        if (!late || (ofPicture && late->IsInSight()))
        {
            continue;
        }
        const Node& held = late->Held();
        if (&held == &control || control.IsBelow(held))
        {
            least = std::min(least, late->Arrival());
        }
    }
    return least;
}
}
