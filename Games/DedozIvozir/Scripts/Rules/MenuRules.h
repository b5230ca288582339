#pragma once

#include "Engine/Services/Service.h"
#include "Engine/Tasks/Task.h"
#include "Games/DedozIvozir/Scripts/Ads/IDedozIvozirAdsController.h"
#include "Games/DedozIvozir/Scripts/DedozIvozirStatic.h"
#include "Games/DedozIvozir/Scripts/UI/MenuUIs.h"

#include <memory>
#include <optional>
#include <string_view>

namespace Corvalenta::Application
{
class ISaveStateController;
}

namespace Corvalenta::DedozIvozir
{
struct DedozIvozirState;
class IDedozIvozirAnalyticsController;
class RunRules;
class Stage;

// The rules of the menu's offers: the two upgrades, and a start in rage for an advertisement.
class MenuRules final : public Service,
                        public DedozIvozirMenuUIHandle::ICallbacks,
                        public DedozIvozirRageAdvertisementPopupUIHandle::ICallbacks
{
public:
    MenuRules(Stage& stage, RunRules& run, IDedozIvozirAnalyticsController& analytics, IDedozIvozirAdsController& ads,
              Application::ISaveStateController& saveState);

    Task<bool> LevelUpKick() override;
    Task<bool> LevelUpWallDistance() override;
    void RageAdvertisementPopupOpen() override;
    Task<bool> PreGameRageAdWatch() override;

private:
    using ShowAd = Task<bool> (IDedozIvozirAdsController::*)(CancellationToken);

    // Buys something with coins, or with an advertisement if the coins don't suffice. Returns nothing if it was not
    // bought.
    template <class TCommand>
    Task<std::optional<DedozIvozirStatic::PurchaseSource>> Buy(std::string_view noPriceError, int price, ShowAd showAd);

    Stage& _stage;
    DedozIvozirState& _state;
    RunRules& _run;
    IDedozIvozirAnalyticsController& _analytics;
    IDedozIvozirAdsController& _ads;
    Application::ISaveStateController& _saveState;
    std::shared_ptr<DedozIvozirRageAdvertisementPopupUIHandle> _rageOffer;
};
}
