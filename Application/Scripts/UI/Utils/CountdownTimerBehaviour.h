#pragma once

#include "Engine/Scene/Component.h"
#include "Engine/Time/DateTime.h"

#include <string>

namespace Corvalenta::Application
{
class ITimeController;

// Lets the text beside it count down to a moment, at which it stays at zero. It goes on while a game stands still.
class CountdownTimerBehaviour final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    // Begins anew. `endTime` is in UTC.
    void Setup(DateTime endTime, ITimeController& timeController);
    void UpdateText(TimeSpan duration);

private:
    Task<> CountDown(DateTime endTime, ITimeController& timeController, CancellationToken ct);

    std::string _prependText;
    std::string _appendText;

    CancellationSource _running;
};
}
