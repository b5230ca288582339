#pragma once

#include "Engine/Reactive/Property.h"
#include "Engine/Scene/Component.h"

#include <vector>

namespace Corvalenta::Shared
{
// Shows the level of an upgrade as a row of pips: "Shared/LevelPips" has five.
class UpdateIndicatorsOnGivenReactiveProperty final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    // Follows the level for as long as the node lives.
    void Setup(const Stream<int>& level);
    // Does nothing if `level` is negative. The upgrade is shown as complete only if `level` equals the number of pips
    // exactly.
    void UpdateLevel(int level);

private:
    std::vector<Ref<Node>> _levelIndicators;
    std::vector<Ref<Node>> _maxLevelTexts;
    std::vector<Ref<Node>> _onMaxLevelDisabledObjects;
};
}
