#include "Application/Scripts/Time/TimeController.h"

#include "Engine/Engine.h"

namespace Corvalenta::Application
{
DateTime TimeController::UtcNow() const
{
    return Engine::Current().GetClock().UtcNow();
}

DateTime TimeController::LocalNow() const
{
    return Engine::Current().GetClock().LocalNow();
}

int TimeController::SeedByDay() const
{
    const DateTime now = LocalNow();
    return now.Year() << 16 | now.Month() << 8 | now.Day();
}
}
