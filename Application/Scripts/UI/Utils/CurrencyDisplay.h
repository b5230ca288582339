#pragma once

#include "Engine/Reactive/Property.h"
#include "Engine/Scene/Component.h"
#include "Utils/Scope.h"

namespace Corvalenta
{
class Text;
}

namespace Corvalenta::Application
{
class ITweenedIconsController;
class TweenedIconsTargetKey;
class TweenedIconsUIAmountHolder;
class TweenedIconsUITarget;

// A counter that shows an amount of currency. While icons fly to it, it keeps the old number until they have landed.
class CurrencyDisplay final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    void Setup(const ReadOnlyProperty<int>& currentAmount, ITweenedIconsController& tweenedIconsController,
               const TweenedIconsTargetKey& targetKey);
    // Shows `initialAmount` until the first icons have landed, or the amount changes.
    void SetupWithCustomAmountUntilFirstAnimation(const ReadOnlyProperty<int>& currentAmount,
                                                  ITweenedIconsController& tweenedIconsController,
                                                  const TweenedIconsTargetKey& targetKey, int initialAmount);

private:
    Task<> UpdateAmountAfterAnimation(int amount, ITweenedIconsController& tweenedIconsController,
                                      const TweenedIconsTargetKey& targetKey);
    Task<> UpdateAfterFirstAnimation(ReadOnlyProperty<int> currentAmount, ITweenedIconsController& controller,
                                     const TweenedIconsTargetKey& targetKey);

    Ref<Text> _text;
    Ref<TweenedIconsUIAmountHolder> _amountHolderHolder;
    Ref<TweenedIconsUITarget> _tweenedIconsTarget;

    Utils::Scope _registration;
};
}
