#pragma once

#include "Engine/Tasks/Task.h"

#include <string>

namespace Corvalenta::Application
{
class IRollableRewardConfig;

class IRewardInfoPopupController
{
public:
    // What the player may get, and how likely.
    virtual Task<> ShowRewardInfoPopup(std::string title, const IRollableRewardConfig& rewards,
                                       CancellationToken ct) = 0;

protected:
    ~IRewardInfoPopupController() = default;
};
}
