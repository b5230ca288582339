#include "Engine/Services/ContainerComponent.h"

namespace Corvalenta
{
Container& ContainerComponent::BuildContainer(Container* parent)
{
    _container = Container::Create(parent);
    if (parent)
    {
        // When the parent ends, the flows of these services must end too: they may use services of the parent.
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
