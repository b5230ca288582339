#pragma once

#include "Engine/Scene/Component.h"
#include "Engine/Time/DateTime.h"

#include <string>

namespace Corvalenta::Application
{
class ITimeController;

// Lets the `Text` on the same node count down to a moment, and stay at zero from then on. The countdown continues while
// a game has stopped its time.
class CountdownTimerBehaviour final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    // Starts the countdown, or restarts it with another end. `endTime` is in UTC.
    void Setup(DateTime endTime, ITimeController& timeController);
    void UpdateText(TimeSpan duration);

private:
    Task<> CountDown(DateTime endTime, ITimeController& timeController, CancellationToken ct);

    std::string _prependText;
    std::string _appendText;

    CancellationSource _running;
};
}
