#include "Application/Scripts/UI/Popups/NoticeUI.h"

#include "Application/Scripts/Sounds/ISoundsController.h"
#include "Engine/Audio/AudioClip.h"
#include "Engine/Fields/Fields.h"
#include "Engine/UI/Button.h"

namespace Corvalenta::Application
{
COMPONENT(NoticeUIRoot, UIRoot, _continueButton, _appearSound, _backKeyContinues)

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

bool NoticeUIRoot::HandleAndroidBackButton()
{
    if (_backKeyContinues)
    {
        _continueButton->Click();
    }
    return true;
}
}
