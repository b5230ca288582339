#pragma once

#include "Engine/Scene/Component.h"
#include "Engine/Services/Container.h"

namespace Corvalenta
{
// A component that owns a container, so that the services end with its node. The application has one, and so has every
// game, on the root of the game's template.
class ContainerComponent : public Component
{
public:
    // Call this once, before `GetContainer`.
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
