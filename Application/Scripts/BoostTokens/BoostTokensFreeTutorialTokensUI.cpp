/*
 * Fills in the free token screen, waits for the button, then lets the callback run the flight
 * before `Idle` ends.
 */
#include "Application/Scripts/BoostTokens/BoostTokensFreeTutorialTokensUI.h"

#include "Application/Scripts/TweenedIcons/ITweenedIconsController.h"
#include "Application/Scripts/TweenedIcons/ITweenedIconsParts.h"
#include "Engine/Fields/Fields.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/Text.h"

namespace Corvalenta::Application
{
COMPONENT(BoostTokensFreeTutorialTokensUIRoot, UIRoot, _continueButton, _amountText, _tweenedIconsSource)

void BoostTokensFreeTutorialTokensUIRoot::Init()
{
    // An amount of 3 gives the token sprite followed by `+3`.
    _amountText->Set(fmt::format(R"(<sprite name="BoostToken">+{})", Handle().Amount));
    // Must be in place before `Idle`, whose callback starts the flight from this key.
    _sourceRegistration = Handle().TweenedIconsController.RegisterSource(Handle().SourceKey, *_tweenedIconsSource);
}

Task<> BoostTokensFreeTutorialTokensUIRoot::Idle(CancellationToken ct)
{
    co_await NextClick(_continueButton);
    co_await Handle().Callbacks.OnClaimFreeTokens(Handle().SourceKey, ct);
}
}
