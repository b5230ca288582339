/*
 * Moves the node of the one accepted holder into the persistent scene, so that `Level` outlasts a
 * scene change.
 */
#include "Legacy/Scripts/Foundation/TempDataHolder.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Scene/Scene.h"

namespace Corvalenta::Legacy
{
COMPONENT(TempDataHolder, Component, Level)

void TempDataHolder::OnCreated()
{
    SingletonBehaviour::OnCreated();
    if (!IsDestroyed())
    {
        Scene::Persistent().Adopt(GetNode());
    }
}
}
