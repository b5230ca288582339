/*
 * Connects one counter to the flying icons in both directions: a source is registered under
 * `sourceKey`, and the counter gets `targetKey`. Clicks on a button are passed on as `OnPressed`.
 */
#include "Application/Scripts/UI/Utils/WalletDisplay.h"

#include "Application/Scripts/TweenedIcons/ITweenedIconsController.h"
#include "Application/Scripts/TweenedIcons/TweenedIconsUITarget.h"
#include "Application/Scripts/UI/Utils/CurrencyDisplay.h"
#include "Engine/Fields/Fields.h"
#include "Engine/UI/Button.h"

namespace Corvalenta::Application
{
FIELDS(WalletDisplay, _counter, _tweenedIconsSource)

void WalletDisplay::Setup(const ReadOnlyProperty<int>& currentAmount, ITweenedIconsController& tweenedIconsController,
                          const TweenedIconsTargetKey& targetKey, const TweenedIconsSourceKey& sourceKey)
{
    // Kept in a member, so that the registration lasts beyond this call.
    _registration = tweenedIconsController.RegisterSource(sourceKey, *_tweenedIconsSource);
    _counter->Setup(currentAmount, tweenedIconsController, targetKey);
    // The button is optional: without one the counter is set up all the same, and nothing here
    // raises `OnPressed`.
    if (Button* const button = GetNode().GetBelow<Button>(Search::All))
    {
        button->Clicked.Subscribe(this, [this] { OnPressed.Raise(); });
    }
}
}
