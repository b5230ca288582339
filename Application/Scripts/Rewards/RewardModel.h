#pragma once

#include "Engine/Tasks/Task.h"

namespace Corvalenta
{
class ModelView;
}

namespace Corvalenta::Application
{
class IRewardConfig;

// Shows the avatar or the thing to wear that a reward gives, as tiles do. Shows nothing for other kinds of rewards, or
// if the model cannot be loaded. The latter has been logged.
Task<> ShowRewardModel(ModelView& view, const IRewardConfig& reward, CancellationToken ct);
}
