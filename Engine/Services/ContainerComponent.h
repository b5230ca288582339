#pragma once

#include "Engine/Scene/Component.h"
#include "Engine/Services/Container.h"

namespace Corvalenta
{
// Its node owns a container: the services end with the node. One per game, made from the game's template.
class ContainerComponent : public Component
{
public:
    // Once, before anything else is asked of the container.
    Container& BuildContainer(Container* parent);
    Container& GetContainer() const { return *_container; }

    void OnDestroyed() override { _container.reset(); }

protected:
    virtual void InstallBindings(Container& container) = 0;

private:
    ContainerPtr _container;
    CancelRegistration _parentEnding;
};
}
