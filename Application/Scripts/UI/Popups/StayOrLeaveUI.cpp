/*
 * Keeps a question open until one of its two buttons is clicked. An opened tab and the back key
 * click the stay button themselves, so they end the screen through `IdleWithResult` as a real
 * click does.
 */
#include "Application/Scripts/UI/Popups/StayOrLeaveUI.h"

#include "Application/Scripts/UniversalBottomMetaBar/IUniversalBottomMetaBarController.h"
#include "Engine/Fields/Fields.h"
#include "Engine/UI/Button.h"

namespace Corvalenta::Application
{
COMPONENT(StayOrLeaveUIRoot, UIRootWithResult, _leaveButton, _stayButton)

Task<bool> AskAboveTabs(std::function<Task<StayOrLeave>()> ask, std::function<bool()> isAway)
{
    StayOrLeave answer = StayOrLeave::Interrupted;
    while (answer == StayOrLeave::Interrupted && isAway())
    {
        answer = co_await ask();
    }
    co_return answer == StayOrLeave::Leave;
}

Task<bool> StayOrLeaveUIRoot::IdleWithResult(CancellationToken ct)
{
    co_return co_await FirstClick(_leaveButton, _stayButton) == _leaveButton;
}

void StayOrLeaveUIRoot::HandleQuery(const CloseTabUIs& query)
{
    if (query.OpenedTab)
    {
        // Set before the click, so that `Decision` gives `Interrupted` and not `Stay` once the
        // screen ends.
        Handle().IsInterrupted = true;
        _stayButton->Click();
    }
}

bool StayOrLeaveUIRoot::HandleAndroidBackButton()
{
    _stayButton->Click();
    return true;
}
}
