/*
 * Creates each health bar from one prefab under the node of the shared canvas and returns a
 * reference to the new instance.
 */
#include "Games/VarIvur/Scripts/Entities/VarIvurEngine.h"

#include "Engine/Fields/Fields.h"
#include "Engine/UI/Canvas.h"
#include "Games/VarIvur/Scripts/Entities/HealthBar.h"

namespace Corvalenta::VarIvur
{
COMPONENT(VarIvurEngine, Component, _healthBarPrefab, HealthBarCanvas)

HealthBar& VarIvurEngine::AddHealthBar() const
{
    return _healthBarPrefab.Instantiate(HealthBarCanvas->GetNode());
}
}
