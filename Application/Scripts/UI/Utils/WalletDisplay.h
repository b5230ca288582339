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

    // Once, by the screen that owns it.
    void Setup(const ReadOnlyProperty<int>& currentAmount, ITweenedIconsController& tweenedIconsController,
               const TweenedIconsTargetKey& targetKey, const TweenedIconsSourceKey& sourceKey);

    // Where the template gives it a `Button`, on its own node or below.
    Event<> OnPressed;

private:
    Ref<CurrencyDisplay> _counter;
    Ref<DefaultTweenedIconsUISource> _tweenedIconsSource;

    Utils::Scope _registration;
};
}
