#include "Application/Scripts/UI/Popups/StayOrLeaveUI.h"

#include "Engine/Fields/Fields.h"
#include "Engine/UI/Button.h"

namespace Corvalenta::Application
{
COMPONENT(StayOrLeaveUIRoot, UIRootWithResult, _leaveButton, _stayButton)

Task<bool> StayOrLeaveUIRoot::IdleWithResult(CancellationToken ct)
{
    co_return co_await FirstClick(_leaveButton, _stayButton) == _leaveButton;
}

bool StayOrLeaveUIRoot::HandleAndroidBackButton()
{
    _stayButton->Click();
    return true;
}
}
