/*
 * Counts the Standstill objects alive in the current engine, so that they may overlap and IsOn
 * stays true until the last one goes.
 */
#include "Engine/Time/Standstill.h"

#include "Engine/Engine.h"

namespace Corvalenta
{
namespace
{
struct Standstills final : EngineSystem
{
    int Count = 0;
};

int& Count()
{
    return Engine::Current().Get<Standstills>().Count;
}
}

Standstill::Standstill()
{
    ++Count();
}

Standstill::~Standstill()
{
    --Count();
}

bool Standstill::IsOn()
{
    return Count() > 0;
}

Detail::ConditionWait Standstill::WaitForEnd()
{
    return WaitUntil([] { return !IsOn(); });
}
}
