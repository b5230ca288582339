#include "Legacy/Scripts/Foundation/TempDataHolder.h"

#include "Engine/Fields.h"
#include "Engine/Scene.h"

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
