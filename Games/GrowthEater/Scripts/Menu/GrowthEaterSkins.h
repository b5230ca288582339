#pragma once

#include "Application/Scripts/PremiumCurrency/IShopConnectedPremiumCurrencyController.h"
#include "Application/Scripts/UI/IUIController.h"
#include "Games/GrowthEater/Scripts/Ads/GrowthEaterAdvertisementController.h"
#include "Games/GrowthEater/Scripts/Analytics/GrowthEaterAnalyticsController.h"
#include "Games/GrowthEater/Scripts/GrowthEaterSession.h"
#include "Games/GrowthEater/Scripts/Player/GrowthEaterCharacterVisual.h"

#include <string>

namespace Corvalenta::GrowthEater
{
// Lets the player choose, buy and keep skins.
class GrowthEaterSkins final : public Service
{
public:
    GrowthEaterSkins(GrowthEaterSession& session, GrowthEaterAdvertisementController& ads,
                     GrowthEaterAnalyticsController& analytics, Application::IUIController& ui,
                     Application::IShopConnectedPremiumCurrencyController& premium,
                     Application::IPlayerCharacterVisualsController& avatars, Application::IHatsController& hats);

    Wardrobe GetWardrobe() const { return _wardrobe; }
    const ReadOnlyProperty<int>& PremiumCurrency() const { return _premium.CurrentAmount(); }

    // These three functions return when their screen has closed, and an advertisement that was chosen there is over.
    Task<> ShowSkinPopup(CancellationToken ct);
    Task<> ShowSkinUpgradePopup(std::string id, CancellationToken ct);
    Task<> OfferGiftedSkin(CancellationToken ct);

    // Works for locked skins too.
    void SelectSkin(const std::string& id);
    // Unlocks the skin or raises its level. If an advertisement pays for a level, it replaces the whole price;
    // unlocking may take several.
    Task<> UpgradeSkin(std::string id, CancellationToken ct);

private:
    // Null if the id is unknown, which is logged as an error.
    const GrowthEaterSkinConfig* FindSkin(const std::string& id) const;
    Task<bool> Pay(const GrowthEaterSkinConfig& skin, int level, SkinPayment payment, CancellationToken ct);

    GrowthEaterSession& _session;
    GrowthEaterAdvertisementController& _ads;
    GrowthEaterAnalyticsController& _analytics;
    Application::IUIController& _ui;
    Application::IShopConnectedPremiumCurrencyController& _premium;
    Wardrobe _wardrobe;
};
}
