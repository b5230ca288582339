/*
 * Fills the screen from its handle, then waits in `Idle` until the player presses the continue
 * button.
 */
#include "Application/Scripts/Avatars/AvatarRewardUI.h"

#include "Application/Scripts/UI/Utils/UIModel.h"
#include "Engine/Fields/Fields.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/ModelView.h"
#include "Engine/UI/Text.h"

namespace Corvalenta::Application
{
COMPONENT(AvatarRewardUIRoot, UIRoot, _continueButton, _avatarName, _avatarDescription, _modelContainer)

void AvatarRewardUIRoot::Init()
{
    _avatarName->Set(Handle().Name);
    _avatarDescription->Set(Handle().Description);
    // Without a model, the screen shows only the name and the description.
    if (Handle().Model)
    {
        ShowUIModel(*_modelContainer, Handle().Model, /*isTeaser=*/false, /*isRewardWindow=*/true);
    }
}

Task<> AvatarRewardUIRoot::Idle(CancellationToken ct)
{
    co_await NextClick(_continueButton);
}

bool AvatarRewardUIRoot::HandleAndroidBackButton()
{
    // Goes through the button, so that the back key ends the wait in `Idle` too.
    _continueButton->Click();
    return true;
}
}
