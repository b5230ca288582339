#pragma once

#include "Engine/Tasks/Task.h"

#include <string>

namespace Corvalenta::Application
{
class IRollableRewardConfig;

class IRewardInfoPopupController
{
public:
    // Lists the things to wear among `rewards` that the player does not own, and how likely each one is.
    virtual Task<> ShowRewardInfoPopup(std::string title, const IRollableRewardConfig& rewards,
                                       CancellationToken ct) = 0;

protected:
    ~IRewardInfoPopupController() = default;
};
}
