/*
 * Plays an optional sound when the notice opens, then waits for the continue button. The back key
 * and the closing of a tab act by clicking that button, so `Idle` has a single thing to wait for.
 */
#include "Application/Scripts/UI/Popups/NoticeUI.h"

#include "Application/Scripts/Sounds/ISoundsController.h"
#include "Engine/Audio/AudioClip.h"
#include "Engine/Fields/Fields.h"
#include "Engine/UI/Button.h"

namespace Corvalenta::Application
{
COMPONENT(NoticeUIRoot, UIRoot, _continueButton, _appearSound, _backKeyContinues, _belongsToTab)

Task<> NoticeUIRoot::Show(CancellationToken ct)
{
    if (_appearSound)
    {
        Services().Sounds.Play(*_appearSound);
    }
    return {};
}

Task<> NoticeUIRoot::Idle(CancellationToken ct)
{
    co_await NextClick(_continueButton);
}

void NoticeUIRoot::HandleQuery(const CloseTabUIs& query)
{
    if (_belongsToTab)
    {
        // Set before the click, so that whoever resumes after it already finds the flag.
        Handle().HasTabClosed = true;
        _continueButton->Click();
    }
}

bool NoticeUIRoot::HandleAndroidBackButton()
{
    if (_backKeyContinues)
    {
        _continueButton->Click();
    }
    return true;
}
}
