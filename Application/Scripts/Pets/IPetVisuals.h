#pragma once

#include "Engine/Content/Template.h"

namespace Corvalenta::Application
{
class IUIModelBehaviour;

// The model of a pet in the world.
class IPetVisuals
{
public:
    // Null for a pet without one.
    virtual IUIModelBehaviour* UIItemBehaviour() const = 0;
    virtual void Destroy() = 0;

protected:
    ~IPetVisuals() = default;
};

// On the root of a pet's template.
class IPetVisualsPrefab
{
public:
    virtual IPetVisuals& Instantiate(Node& parent) const = 0;
    // For a `ModelView`.
    virtual Template<Node> Model() const = 0;

protected:
    ~IPetVisualsPrefab() = default;
};
}
