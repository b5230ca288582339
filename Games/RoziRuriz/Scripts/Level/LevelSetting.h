#pragma once

#include "Engine/Drawing/Environment.h"
#include "Engine/Scene/Component.h"
#include "Engine/Scene/ComponentType.h"

namespace Corvalenta::RoziRuriz
{
// The light, weather and scenery that a level brings along. They are looks only.
class LevelSetting final : public Component
{
public:
    using Companions = WithCompanions<Environment>;

    void Fields(FieldVisitor& visit) override;

    // Takes over from that light while the camera swings up.
    void FadeInFrom(const Surroundings& before);
};
}
