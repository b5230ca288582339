/*
 * Keeps a text in step with an amount, but holds back each new number until the icons that fly to
 * this target have landed. Both setups register the target and listen for changes, and differ in
 * the number that they show first. Each change starts a task of its own, which later writes the
 * amount that it was started with. The handlers and tasks refer to the controller and the target
 * key without copying them, so both must outlive them.
 */
#include "Application/Scripts/UI/Utils/CurrencyDisplay.h"

#include "Application/Scripts/TweenedIcons/ITweenedIconsController.h"
#include "Application/Scripts/TweenedIcons/TweenedIconsExtensions.h"
#include "Application/Scripts/TweenedIcons/TweenedIconsUITarget.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/UI/Text.h"
#include "Utils/Values/CompactNumber.h"

namespace Corvalenta::Application
{
COMPONENT(CurrencyDisplay, Component, _text, _amountHolderHolder, _tweenedIconsTarget)

void CurrencyDisplay::Setup(const ReadOnlyProperty<int>& currentAmount, ITweenedIconsController& tweenedIconsController,
                            const TweenedIconsTargetKey& targetKey)
{
    _registration = tweenedIconsController.RegisterTarget(targetKey, *_tweenedIconsTarget);
    // Shows the first number at once, because the updates below wait for icons that may be flying.
    _text->Set(Utils::ToCompactNumber(currentAmount));
    currentAmount.Subscribe(this, [this, &tweenedIconsController, &targetKey](int amount)
                            { UpdateAmountAfterAnimation(amount, tweenedIconsController, targetKey).Forget(); });
}

void CurrencyDisplay::SetupWithCustomAmountUntilFirstAnimation(const ReadOnlyProperty<int>& currentAmount,
                                                               ITweenedIconsController& tweenedIconsController,
                                                               const TweenedIconsTargetKey& targetKey,
                                                               int initialAmount)
{
    _registration = tweenedIconsController.RegisterTarget(targetKey, *_tweenedIconsTarget);
    // A report of the present amount at this point would replace `initialAmount` after one frame
    // if no icons were flying yet.
    currentAmount.OnChange(this, [this, &tweenedIconsController, &targetKey](int amount)
                           { UpdateAmountAfterAnimation(amount, tweenedIconsController, targetKey).Forget(); });
    // The holder gets the real amount while the text shows the custom one: with 150 and an
    // `initialAmount` of 100, it holds 150 and the text reads 100.
    _amountHolderHolder->HoldAmount(currentAmount);
    _text->Set(Utils::ToCompactNumber(initialAmount));
    UpdateAfterFirstAnimation(currentAmount, tweenedIconsController, targetKey).Forget();
}

Task<> CurrencyDisplay::UpdateAfterFirstAnimation(ReadOnlyProperty<int> currentAmount,
                                                  ITweenedIconsController& controller,
                                                  const TweenedIconsTargetKey& targetKey)
{
    // Waits for a flight to begin; the call below then waits for it to end. If none begins, only a
    // change of the amount updates the text.
    co_await Next(controller.ObserveIsPlayingAnimationFor(targetKey), std::identity{});
    co_await UpdateAmountAfterAnimation(currentAmount, controller, targetKey);
}

Task<> CurrencyDisplay::UpdateAmountAfterAnimation(int amount, ITweenedIconsController& tweenedIconsController,
                                                   const TweenedIconsTargetKey& targetKey)
{
    _amountHolderHolder->HoldAmount(amount);
    // The code that has changed the amount may start a flight of icons right after that.
    co_await NextFrame();
    if (tweenedIconsController.IsPlayingAnimationFor(targetKey))
    {
        // Waits for the first report that is false, which means that the icons have landed.
        co_await Next(tweenedIconsController.ObserveIsPlayingAnimationFor(targetKey), std::logical_not<>{});
    }
    // The flight may end in the same frame in which the screen is destroyed.
    if (_text)
    {
        _text->Set(Utils::ToCompactNumber(amount));
    }
}
}
