#include "Engine/Services/ContainerComponent.h"

namespace Corvalenta
{
Container& ContainerComponent::BuildContainer(Container* parent)
{
    _container = Container::Create(parent);
    InstallBindings(*_container);
    _container->Build();
    return *_container;
}
}
