/*
 * Connects the player's money and the hub's buttons with the services behind them. The handle
 * carries what the screen shows plus a callback interface, so the screen does not need to know the
 * controller. The controller creates the handle, implements the callbacks privately and passes
 * itself along. It must therefore outlive the handles it creates.
 */
#pragma once

#include "Application/Scripts/UI/UIHandle.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Services/Service.h"
#include "Engine/Tasks/Cancellation.h"
#include "Engine/Tasks/Task.h"
#include "Games/GameHub/Scripts/Progress/HouseProgress.h"

#include <string_view>
#include <utility>

namespace Corvalenta::Application
{
// References to these types are all this header needs. The source file includes the full
// definitions.
class IBoostTokensController;
class IHatsController;
class IPlayerCharacterCustomizationController;
class IPremiumCurrencyController;
class ISettingsController;
class IShopController;
class ISoftCurrencyController;
class IUIController;
}

namespace Corvalenta::GameHub
{
// The screen over the player's own house, with the player's money and the buttons.
class GameHubUIHandle final : public Application::UIHandle
{
public:
    // Lets the screen report clicks without depending on the controller class.
    class ICallbacks
    {
    public:
        virtual void OnPremiumCurrencyButtonClick() = 0;
        virtual void OnSettingsButtonClick() = 0;
        virtual void OnCharacterCustomizationButtonClick() = 0;
        virtual void OnShopButtonClick() = 0;
        virtual void OnBoostTokenButtonClick() = 0;

    protected:
        // Protected and not virtual: nobody can delete a receiver through this interface, which
        // fits a handle that borrows the receiver and does not own it.
        ~ICallbacks() = default;
    };

    // The numbers and flags are properties, not plain values, so the screen can subscribe and stay
    // up to date while it is open.
    struct Contents
    {
        ReadOnlyProperty<int> SoftCurrencyAmount;
        ReadOnlyProperty<int> PremiumCurrencyAmount;
        ReadOnlyProperty<int> BoostTokenAmount;
        ReadOnlyProperty<bool> HasNewCustomizations;
        ReadOnlyProperty<bool> IsPlayerCharacterCustomizationAvailable;
        ReadOnlyProperty<bool> IsShopOpen;
        // A reference, so it has to be set at creation and cannot be changed to another receiver
        // later. It also rules out assigning one `Contents` to another.
        ICallbacks& Callbacks;
    };

    // Takes the contents by value and moves them, so a caller can give up its own copy cheaply.
    explicit GameHubUIHandle(Contents contents) : Shown(std::move(contents)) {}

    std::string_view AddressableKey() const override { return "GameHub/GameHubUI"; }
    bool IsBlockingLowerUI() const override { return false; }

    // Const fixes which properties and receiver the screen uses. The amounts behind the properties
    // can still change.
    const Contents Shown;
};

// Opens the screen, and what its buttons lead to. Whatever a button has opened can stay open when the house is left,
// and ends with the game.
class GameHubUIController final : public Service, private GameHubUIHandle::ICallbacks
{
public:
    // Keeps references to all of these services, so they must outlive the controller.
    GameHubUIController(HouseProgress& progress, Application::IUIController& ui,
                        Application::ISoftCurrencyController& softCurrency,
                        Application::IPremiumCurrencyController& premiumCurrency,
                        Application::IBoostTokensController& boostTokens, Application::IHatsController& hats,
                        Application::IShopController& shop, Application::ISettingsController& settings,
                        Application::IPlayerCharacterCustomizationController& customization)
        : _progress(progress),
          _ui(ui),
          _softCurrency(softCurrency),
          _premiumCurrency(premiumCurrency),
          _boostTokens(boostTokens),
          _hats(hats),
          _shop(shop),
          _settings(settings),
          _customization(customization)
    {
    }

    // Returns when the screen is visible. It stays open until `ct` ends.
    Task<> OpenGameHubUI(CancellationToken ct);

private:
    // These overrides are private, as is the base class. Clicks can reach them through the
    // `ICallbacks` reference that the controller hands out, but not through the controller's
    // public interface.
    void OnPremiumCurrencyButtonClick() override { ShowShop().Forget(); }
    void OnSettingsButtonClick() override;
    void OnCharacterCustomizationButtonClick() override;
    void OnShopButtonClick() override { ShowShopAsync().Forget(); }
    void OnBoostTokenButtonClick() override { ShowShop().Forget(); }

    Task<> ShowShop();
    // Like `ShowShop`, but updates the house when the shop has closed.
    Task<> ShowShopAsync();

    // Needed after the shop has closed, when `ShowShopAsync` tries to level up.
    HouseProgress& _progress;
    Application::IUIController& _ui;
    Application::ISoftCurrencyController& _softCurrency;
    Application::IPremiumCurrencyController& _premiumCurrency;
    Application::IBoostTokensController& _boostTokens;
    Application::IHatsController& _hats;
    Application::IShopController& _shop;
    Application::ISettingsController& _settings;
    Application::IPlayerCharacterCustomizationController& _customization;
};
}
