#pragma once

#include "Application/Scripts/Analytics/AnalyticsEvent.h"
#include "Engine/Services/Service.h"
#include "Engine/Time/TimeSpan.h"

#include <optional>
#include <string>

namespace Corvalenta::Application
{
class IAnalyticsController;
class IPremiumCurrencyController;
class ISaveStateController;

enum class ChestUnlockSlotsAnalyticsOpenType
{
    None = 0,
    Tutorial = 1,
    Instant = 2, // paid for before the chest's timer was started
    Skip = 3,    // paid for while the timer was running
    Free = 4
};

// Reports what players do with new chests and with slots. Most events also contain how many gems the player has at that
// moment, and some how many slots are filled.
class ChestUnlockSlotsAnalyticsController final : public Service
{
public:
    ChestUnlockSlotsAnalyticsController(IAnalyticsController& analytics, IPremiumCurrencyController& wallet,
                                        ISaveStateController& saveState)
        : _analytics(analytics), _wallet(wallet), _saveState(saveState)
    {
    }

    void SendChestGainedOpen(const std::string& source, int cost);
    void SendChestGainedClose(const std::string& source, int cost, bool isOpenInstant);
    void SendChestSlotsFullOpen(const std::string& source, int cost);
    void SendChestSlotsFullClose(const std::string& source, int cost, bool isOpenInstant);
    void SendChestSlotsDiscardConfirmationOpen(const std::string& source, int cost);
    void SendChestSlotsDiscardConfirmationClose(const std::string& source, int cost, bool isDiscard);
    void SendChestSlotAssign(const std::string& source, int cost);
    void SendChestSlotStartTimer(int cost);
    void SendChestSlotOpen(ChestUnlockSlotsAnalyticsOpenType type, std::optional<TimeSpan> timeLeft, int cost);
    void SendChestTimerReducedByAd(TimeSpan reduction, std::optional<TimeSpan> timeLeft, bool isFreeNow);

private:
    void SendOffer(const char* name, const std::string& source, int cost, std::optional<AnalyticsParameter> last = {});
    AnalyticsParameter Gems() const;
    AnalyticsParameter FilledSlots() const;

    IAnalyticsController& _analytics;
    IPremiumCurrencyController& _wallet;
    ISaveStateController& _saveState;
};
}
