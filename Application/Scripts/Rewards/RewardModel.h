#pragma once

#include "Engine/Tasks/Task.h"

namespace Corvalenta
{
class ModelView;
}

namespace Corvalenta::Application
{
class IRewardConfig;

// Shows the avatar or the thing to wear that a reward gives, as tiles do. Other kinds show nothing, and so does a model
// that cannot be loaded, which has been logged.
Task<> ShowRewardModel(ModelView& view, const IRewardConfig& reward, CancellationToken ct);
}
