#include "Engine/Services/ContainerComponent.h"

namespace Corvalenta
{
Container& ContainerComponent::BuildContainer(Container* parent)
{
    _container = Container::Create(parent);
    if (parent)
    {
        // Flows of these services must not go on with those of the parent, which are ending.
        _parentEnding = parent->DestructionToken().OnCancel(
            [this]
            {
                if (_container)
                {
                    _container->CancelLife();
                }
            });
    }
    InstallBindings(*_container);
    _container->Build();
    return *_container;
}
}
