#pragma once

#include "Engine/Drawing/Environment.h"
#include "Engine/Scene/Component.h"
#include "Engine/Scene/ComponentType.h"

namespace Corvalenta::RoziRuriz
{
// The light, weather and scenery of a level. They have no influence on the match.
class LevelSetting final : public Component
{
public:
    using Companions = WithCompanions<Environment>;

    void Fields(FieldVisitor& visit) override;

    // Changes from the light `before` to this one within a second.
    void FadeInFrom(const Surroundings& before);
};
}
