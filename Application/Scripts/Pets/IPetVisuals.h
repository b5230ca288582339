#pragma once

#include "Engine/Content/Template.h"

namespace Corvalenta::Application
{
class IUIModelBehaviour;

// The model of a pet in the world.
class IPetVisuals
{
public:
    // Null if the pet's model has no such component.
    virtual IUIModelBehaviour* UIItemBehaviour() const = 0;
    virtual void Destroy() = 0;

protected:
    ~IPetVisuals() = default;
};

// Implemented by a component on the root of a pet's template.
class IPetVisualsPrefab
{
public:
    virtual IPetVisuals& Instantiate(Node& parent) const = 0;
    // The model as a `ModelView` shows it.
    virtual Template<Node> Model() const = 0;

protected:
    ~IPetVisualsPrefab() = default;
};
}
