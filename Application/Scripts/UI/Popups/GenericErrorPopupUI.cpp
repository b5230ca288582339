#include "Application/Scripts/UI/Popups/GenericErrorPopupUI.h"

#include "Engine/Fields.h"

namespace Corvalenta::Application
{
COMPONENT(GenericErrorPopupUIRoot, UIRootBase, _continueButton)

Task<> GenericErrorPopupUIRoot::Idle(CancellationToken ct)
{
    co_await FirstClick(_continueButton);
}

bool GenericErrorPopupUIRoot::HandleAndroidBackButton()
{
    _continueButton->Click();
    return true;
}
}
