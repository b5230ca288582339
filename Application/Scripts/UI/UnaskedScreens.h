#pragma once

#include "Engine/Services/Service.h"
#include "Engine/Time/Clock.h"

namespace Corvalenta::Application
{
// Keeps gifts, offers, questions and advertisements that nobody has asked for apart, also from one game to the next.
class UnaskedScreens final : public Service
{
public:
    explicit UnaskedScreens(const Clock& clock) : _clock(clock) {}

    bool IsTimeForNext() const { return _clock.Now(TimeBase::Unscaled) >= _timeOfNext; }
    void NoteEnd() { _timeOfNext = _clock.Now(TimeBase::Unscaled) + SecondsBetween; }

private:
    static constexpr double SecondsBetween = 60;

    const Clock& _clock;
    double _timeOfNext = 0;
};
}
