#pragma once

#include "Engine/Content/Template.h"
#include "Engine/Scene/Component.h"

namespace Corvalenta
{
class Canvas;
}

namespace Corvalenta::VarIvur
{
class HealthBar;

// Creates the health bars for all entities of a scene.
class VarIvurEngine final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    HealthBar& AddHealthBar() const;

    Ref<Canvas> HealthBarCanvas;

private:
    Template<HealthBar> _healthBarPrefab;
};
}
