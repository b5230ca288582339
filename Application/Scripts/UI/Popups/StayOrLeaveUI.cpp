#include "Application/Scripts/UI/Popups/StayOrLeaveUI.h"

#include "Application/Scripts/UniversalBottomMetaBar/IUniversalBottomMetaBarController.h"
#include "Engine/Fields/Fields.h"
#include "Engine/UI/Button.h"

namespace Corvalenta::Application
{
COMPONENT(StayOrLeaveUIRoot, UIRootWithResult, _leaveButton, _stayButton)

Task<bool> StayOrLeaveUIRoot::IdleWithResult(CancellationToken ct)
{
    co_return co_await FirstClick(_leaveButton, _stayButton) == _leaveButton;
}

void StayOrLeaveUIRoot::HandleQuery(const CloseTabUIs& query)
{
    if (query.OpenedTab)
    {
        _stayButton->Click();
    }
}

bool StayOrLeaveUIRoot::HandleAndroidBackButton()
{
    _stayButton->Click();
    return true;
}
}
