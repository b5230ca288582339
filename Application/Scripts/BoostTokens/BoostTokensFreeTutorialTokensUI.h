/*
 * Splits the free token screen in two: the handle carries what the opener supplies, and the root
 * is the screen itself. The root shows the amount, registers the place from which the icons fly,
 * and after a click calls back through the handle. It grants nothing; the opener has to save the
 * tokens.
 */
#pragma once

#include "Application/Scripts/UI/UIRoot.h"
#include "Utils/Scope.h"

namespace Corvalenta
{
class Button;
class Text;
}

namespace Corvalenta::Application
{
class ITweenedIconsController;
class ITweenedIconsSource;
class TweenedIconsSourceKey;

// The screen on which a player receives free tokens, to try a game's boosts.
class BoostTokensFreeTutorialTokensUIHandle final : public UIHandle
{
public:
    class ICallbacks
    {
    public:
        // The tokens fly from the screen, which therefore stays open until this returns.
        virtual Task<> OnClaimFreeTokens(const TweenedIconsSourceKey& sourceKey, CancellationToken ct) = 0;

    protected:
        ~ICallbacks() = default;
    };

    BoostTokensFreeTutorialTokensUIHandle(int amount, ITweenedIconsController& tweenedIconsController,
                                          const TweenedIconsSourceKey& sourceKey, ICallbacks& callbacks)
        : Amount(amount), TweenedIconsController(tweenedIconsController), SourceKey(sourceKey), Callbacks(callbacks)
    {
    }

    std::string_view AddressableKey() const override { return "Application/BoostTokensFreeTutorialTokensUI"; }
    bool IsBlockingLowerUI() const override { return true; }

    const int Amount;
    // The controller, the key and the callbacks are held by reference, so they must outlive the
    // handle.
    ITweenedIconsController& TweenedIconsController;
    const TweenedIconsSourceKey& SourceKey;
    ICallbacks& Callbacks;
};

class BoostTokensFreeTutorialTokensUIRoot final : public UIRoot<BoostTokensFreeTutorialTokensUIHandle>
{
public:
    void Fields(FieldVisitor& visit) override;

private:
    void Init() override;
    Task<> Idle(CancellationToken ct) override;
    bool HandleAndroidBackButton() override { return false; }

    Ref<Button> _continueButton;
    Ref<Text> _amountText;
    Ref<ITweenedIconsSource> _tweenedIconsSource;

    // Declared last and so destroyed first, which ends the registration while
    // `_tweenedIconsSource` still exists.
    Utils::Scope _sourceRegistration;
};
}
