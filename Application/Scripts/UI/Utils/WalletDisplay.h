#pragma once

#include "Engine/Reactive/Event.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Scene/Component.h"
#include "Utils/Scope.h"

namespace Corvalenta::Application
{
class CurrencyDisplay;
class DefaultTweenedIconsUISource;
class ITweenedIconsController;
class TweenedIconsSourceKey;
class TweenedIconsTargetKey;

// A counter that icons fly to and from.
class WalletDisplay : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    // May be called only once, by the screen that contains the counter.
    void Setup(const ReadOnlyProperty<int>& currentAmount, ITweenedIconsController& tweenedIconsController,
               const TweenedIconsTargetKey& targetKey, const TweenedIconsSourceKey& sourceKey);

    // Raised when the counter is pressed. For that, the template needs a `Button` on this node or below it.
    Event<> OnPressed;

private:
    Ref<CurrencyDisplay> _counter;
    Ref<DefaultTweenedIconsUISource> _tweenedIconsSource;

    Utils::Scope _registration;
};
}
