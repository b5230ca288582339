#include "Games/RaraDuvavad/Scripts/Tree/TreeConfig.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Math/Numbers.h"

#include <algorithm>
#include <cmath>

namespace Corvalenta::RaraDuvavad
{
FIELDS(TreeConfig, LogsPerStateChange, LogsPerKill, CoinsPerLog, HealthMultiplier)

int TreeConfig::DamageState(float health, float initialHealth)
{
    // Without the subtraction, a tree at exactly 80 % would still count as intact.
    const float state = health / initialHealth * StateCount - 0.01f;
    return std::isfinite(state) ? std::clamp(ToInt(state), 0, StateCount - 1) : 0;
}
}
