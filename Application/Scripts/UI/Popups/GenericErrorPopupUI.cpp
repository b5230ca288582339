/*
 * Shows the description of the exception until the continue button is clicked. The back key clicks
 * that same button, so both ways end `Idle` alike.
 */
#include "Application/Scripts/UI/Popups/GenericErrorPopupUI.h"

#include "Engine/Core/Log.h"
#include "Engine/Fields/Fields.h"
#include "Engine/UI/Text.h"

namespace Corvalenta::Application
{
COMPONENT(GenericErrorPopupUIRoot, UIRootBase, _continueButton, _exceptionMessageText)

void GenericErrorPopupUIRoot::Init()
{
    _exceptionMessageText->Set(Corvalenta::Describe(Handle().Exception));
}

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
