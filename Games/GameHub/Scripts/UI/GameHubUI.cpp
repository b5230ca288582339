/*
 * Fills the hub screen and reacts to its buttons. `OpenGameHubUI` packs the amounts and flags,
 * with the controller itself as the receiver of clicks, into a handle. The screen's `Init` then
 * binds labels and nodes to those properties and forwards clicks through `ICallbacks`. So data
 * flows from the services to the screen, and control flows back to the controller, which opens the
 * settings, the customization or the shop.
 */
#include "Games/GameHub/Scripts/UI/GameHubUI.h"

#include "Application/Scripts/BoostTokens/IBoostTokensController.h"
#include "Application/Scripts/CharacterVisuals/IPlayerCharacterCustomizationController.h"
#include "Application/Scripts/Hats/IHatsController.h"
#include "Application/Scripts/PremiumCurrency/IPremiumCurrencyController.h"
#include "Application/Scripts/Settings/ISettingsController.h"
#include "Application/Scripts/Shop/IShopController.h"
#include "Application/Scripts/SoftCurrency/ISoftCurrencyController.h"
#include "Application/Scripts/UI/IUIController.h"
#include "Application/Scripts/UI/UIRoot.h"
#include "Engine/Core/Ref.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Scene/Node.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/Text.h"
#include "Games/GameHub/Scripts/SaveState/GameHubSaveState.h"
#include "Games/GameHub/Scripts/UI/Screens.h"
#include "Utils/Values/BreadCrumb.h"

#include <memory>

namespace Corvalenta::GameHub
{
namespace
{
class GameHubUIRoot final : public Application::UIRoot<GameHubUIHandle>
{
public:
    void Fields(FieldVisitor& visit) override;

private:
    void Init() override;

    Ref<Text> _softCurrencyAmountLabel;
    Ref<Text> _premiumCurrencyAmountLabel;
    Ref<Button> _premiumCurrencyButton;
    Ref<Text> _boostTokensAmountLabel;
    Ref<Button> _boostTokensButton;
    Ref<Button> _settingsButton;
    Ref<Button> _characterCustomizationButton;
    Ref<Node> _characterCustomizationNotification;
    Ref<Button> _shopButton;
};

COMPONENT(GameHubUIRoot, UIRoot, _softCurrencyAmountLabel, _premiumCurrencyAmountLabel, _premiumCurrencyButton,
          _boostTokensAmountLabel, _boostTokensButton, _settingsButton, _characterCustomizationButton,
          _characterCustomizationNotification, _shopButton)

void GameHubUIRoot::Init()
{
    const GameHubUIHandle::Contents& shown = Handle().Shown;
    // The lambdas below capture this reference by reference. That binds them to the controller it
    // refers to, not to the local name, so they stay valid after `Init` returns for as long as the
    // controller lives.
    GameHubUIHandle::ICallbacks& callbacks = shown.Callbacks;
    _premiumCurrencyButton->Clicked.Subscribe(this, [&callbacks] { callbacks.OnPremiumCurrencyButtonClick(); });
    _boostTokensButton->Clicked.Subscribe(this, [&callbacks] { callbacks.OnBoostTokenButtonClick(); });
    _settingsButton->Clicked.Subscribe(this, [&callbacks] { callbacks.OnSettingsButtonClick(); });
    _characterCustomizationButton->Clicked.Subscribe(this,
                                                     [&callbacks] { callbacks.OnCharacterCustomizationButtonClick(); });
    _shopButton->Clicked.Subscribe(this, [&callbacks] { callbacks.OnShopButtonClick(); });

    shown.SoftCurrencyAmount.Subscribe(this, [this](int amount) { _softCurrencyAmountLabel->Set(amount); });
    shown.PremiumCurrencyAmount.Subscribe(this, [this](int amount) { _premiumCurrencyAmountLabel->Set(amount); });
    shown.BoostTokenAmount.Subscribe(this, [this](int amount) { _boostTokensAmountLabel->Set(amount); });
    // The nodes follow their flags, so no other code here has to show or hide them.
    // `OpenGameHubUI` passes a constant true for the customization and shop buttons; the
    // notification follows the new hats.
    _characterCustomizationButton->GetNode().ActiveWhile(shown.IsPlayerCharacterCustomizationAvailable);
    _shopButton->GetNode().ActiveWhile(shown.IsShopOpen);
    _characterCustomizationNotification->ActiveWhile(shown.HasNewCustomizations);
}
}

Task<> GameHubUIController::OpenGameHubUI(CancellationToken ct)
{
    // Designated initializers must keep the order in which `Contents` declares its fields, so a
    // new field has to go to the same position in both places. `*this` converts to `ICallbacks`
    // here because a member may use the private base.
    GameHubUIHandle::Contents contents{.SoftCurrencyAmount = _softCurrency.CurrentAmount(),
                                       .PremiumCurrencyAmount = _premiumCurrency.CurrentAmount(),
                                       .BoostTokenAmount = _boostTokens.TokensCount(),
                                       .HasNewCustomizations = _hats.HasNewHats(),
                                       .IsPlayerCharacterCustomizationAvailable = ReadOnlyProperty{true},
                                       .IsShopOpen = ReadOnlyProperty{true},
                                       .Callbacks = *this};
    // Hands on the inner task without being a coroutine itself. The handle is shared because the
    // UI controller goes on using it after this call.
    return OpenAndWaitUntilShown(_ui, std::make_shared<GameHubUIHandle>(std::move(contents)), std::move(ct));
}

void GameHubUIController::OnSettingsButtonClick()
{
    // A button callback returns nothing, so the task is started without being awaited. It gets the
    // controller's own token, not the one given to `OpenGameHubUI`, and therefore does not depend
    // on the hub screen.
    _settings.ShowSettingsUI(DestructionToken()).Forget();
}

void GameHubUIController::OnCharacterCustomizationButtonClick()
{
    // Passes on the same source that drives the notification on the button.
    _customization.ShowPlayerCustomizationUI(_hats.HasNewHats(), DestructionToken()).Forget();
}

Task<> GameHubUIController::ShowShop()
{
    // Tells the shop, by the hub's id, which game it is opened from.
    return _shop.ShowShop(GameHubGameId().ToString(), DestructionToken());
}

Task<> GameHubUIController::ShowShopAsync()
{
    // The level-up has to come after the await, when the shop has finished. If the await throws,
    // `TryLevelUp` is not reached.
    co_await ShowShop();
    _progress.TryLevelUp();
}
}
