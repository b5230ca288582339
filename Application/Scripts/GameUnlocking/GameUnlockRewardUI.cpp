/*
 * Fills the announcement screen with the game's name and banner, then waits for a click on the
 * continue button. The Android back button triggers the same click, so both ways out end the wait
 * in Idle.
 */
#include "Application/Scripts/GameUnlocking/GameUnlockRewardUI.h"

#include "Application/Scripts/GameInitialization/GamePictures.h"
#include "Engine/Fields/Fields.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/Text.h"

namespace Corvalenta::Application
{
COMPONENT(GameUnlockRewardUIRoot, UIRoot, _continueButton, _gameBanner, _gameName)

void GameUnlockRewardUIRoot::Init()
{
    _gameName->Set(Handle().GameInfo.DisplayName());
    // Init does not wait for the banner. The token ties the work to the life of this object, whose
    // `_gameBanner` it uses.
    ShowGameBanner(*_gameBanner, Handle().GameInfo, DestructionToken()).Forget();
}

Task<> GameUnlockRewardUIRoot::Idle(CancellationToken ct)
{
    co_await NextClick(_continueButton);
}

bool GameUnlockRewardUIRoot::HandleAndroidBackButton()
{
    _continueButton->Click();
    return true;
}
}
