#pragma once

#include "Application/Scripts/Time/ITimeController.h"
#include "Engine/Services/Service.h"

namespace Corvalenta::Application
{
class TimeController final : public Service, public ITimeController
{
public:
    DateTime UtcNow() const override;
    DateTime LocalNow() const override;
    int SeedByDay() const override;
};
}
