/*
 * Adds the component to the current drawing system while it is enabled, and passes its
 * surroundings' fields to visitors as if they were its own.
 */
#include "Engine/Drawing/Environment.h"

#include "Engine/Drawing/Drawing.h"
#include "Engine/Fields/Fields.h"

namespace Corvalenta
{
FIELDS(Surroundings, SkyTop, SkyBottom, SkyAngles, LightDirection, LightTint, AmbientTop, AmbientBottom, Shadow,
       FogTint, FogStart, FogEnd)

void Environment::Fields(FieldVisitor& visit)
{
    _surroundings.Fields(visit);
}
REGISTER(Environment)

void Environment::OnEnabled()
{
    Drawing::Current().Add(*this);
}

void Environment::OnDisabled()
{
    Drawing::Current().Remove(*this);
}
}
