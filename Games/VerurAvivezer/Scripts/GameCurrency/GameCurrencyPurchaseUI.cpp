/*
 * Shows the screen that offers two packs of coins for gems. On opening, the root takes both offers
 * from its handle and sets up one display for each. A display shows price and amount, registers
 * the places where icons start and land, and passes clicks to the callbacks in the handle. `Idle`
 * waits for the close button alone, so a purchase does not end it.
 */
#include "Games/VerurAvivezer/Scripts/GameCurrency/GameCurrencyPurchaseUI.h"

#include "Application/Scripts/TweenedIcons/ITweenedIconsController.h"
#include "Application/Scripts/TweenedIcons/TweenedIconsUITarget.h"
#include "Application/Scripts/UI/UIRoot.h"
#include "Application/Scripts/UI/UIRootBase.h"
#include "Engine/Core/Ref.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Scene/Component.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/Text.h"
#include "Games/VerurAvivezer/Scripts/GameCurrency/GameCurrencyTweenedIcon.h"
#include "Utils/Scope.h"
#include "Utils/Values/CompactNumber.h"

#include <string_view>

namespace Corvalenta::VerurAvivezer
{
using namespace Application;

class CoinPackDisplay final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    void Setup(GameCurrencyPurchaseUIValues& screen, CoinPack pack, std::string_view name,
               const TweenedIconsSourceKey& sourceKey, const TweenedIconsTargetKey& targetKey)
    {
        _costText->Set(R"(<sprite name="PC">)" + Utils::ToCompactNumber(pack.Cost));
        _amountText->Set("+" + Utils::ToCompactNumber(pack.Amount));
        _source = screen.TweenedIcons.RegisterSource(sourceKey, *_iconSource);
        _target = screen.TweenedIcons.RegisterTarget(targetKey, *_premiumCurrencyIconTarget);
        // The handler copies the pack and the source, but refers to `screen` and both keys, so
        // these must outlive the display. `Init` passes the root's handle and static keys. The
        // result of the purchase is dropped here, and its token belongs to this display.
        _purchaseButton->Clicked.Subscribe(
            this, [&, pack, source = screen.Source.Append(name)]
            { screen.Callbacks.TryPurchase(pack, source, sourceKey, targetKey, DestructionToken()).Forget(); });
    }

private:
    Ref<Button> _purchaseButton;
    Ref<Text> _costText;
    Ref<Text> _amountText;
    Ref<DefaultTweenedIconsUISource> _iconSource;
    Ref<TweenedIconsUITarget> _premiumCurrencyIconTarget;

    // Kept as members so that they live as long as the display. `Setup` fills them, so they are
    // not among the component's listed fields.
    Utils::Scope _source;
    Utils::Scope _target;
};

COMPONENT(CoinPackDisplay, Component, _purchaseButton, _costText, _amountText, _iconSource, _premiumCurrencyIconTarget)

class GameCurrencyPurchaseUIRoot final : public UIRoot<GameCurrencyPurchaseUIHandle>
{
public:
    void Fields(FieldVisitor& visit) override;

private:
    void Init() override
    {
        using Keys = GameCurrencyTweenedIcon;
        // The name becomes the last part of the source, which tells the two packs apart in
        // analytics.
        _firstPack->Setup(Handle(), Handle().FirstOffer, "small", Keys::FIRST_OFFER_SOURCE_KEY,
                          Keys::FIRST_OFFER_PC_TARGET_KEY);
        _secondPack->Setup(Handle(), Handle().SecondOffer, "large", Keys::SECOND_OFFER_SOURCE_KEY,
                           Keys::SECOND_OFFER_PC_TARGET_KEY);
    }

    Task<> Idle(CancellationToken ct) override { co_await FirstClick(_closeButton); }

    Ref<Button> _closeButton;
    Ref<CoinPackDisplay> _firstPack;
    Ref<CoinPackDisplay> _secondPack;
};

COMPONENT(GameCurrencyPurchaseUIRoot, UIRootBase, _closeButton, _firstPack, _secondPack)
}
