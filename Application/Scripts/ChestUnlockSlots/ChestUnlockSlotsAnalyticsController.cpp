/*
 * Turns each step of a chest's way into or out of a slot into one analytics event. Events about an
 * offer share a common set of parameters, built in `SendOffer`, to which a result or the number of
 * filled slots can be added. The gems and the filled slots are not passed in but read while the
 * event is built, so it matters whether a caller reports before or after it changes them.
 */
#include "Application/Scripts/ChestUnlockSlots/ChestUnlockSlotsAnalyticsController.h"

#include "Application/Scripts/Analytics/AnalyticsParameters.h"
#include "Application/Scripts/Analytics/IAnalyticsController.h"
#include "Application/Scripts/PremiumCurrency/IPremiumCurrencyController.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Application/Scripts/SaveState/SaveStateQueries.h"

namespace Corvalenta::Application
{
using namespace AnalyticsParameters;

namespace
{
// The texts are in the order of the enum's values, so `Free`, which is 4, gives "free". A new
// value needs a text at the same position. Values outside the array, negative ones included, give
// "unknown".
const char* TextOf(ChestUnlockSlotsAnalyticsOpenType type)
{
    constexpr const char* texts[] = {"none", "tutorial", "instant", "skip", "free"};
    const auto index = static_cast<std::size_t>(type);
    return index < std::size(texts) ? texts[index] : "unknown";
}
}

void ChestUnlockSlotsAnalyticsController::SendChestGainedOpen(const std::string& source, int cost)
{
    SendOffer("chest_gained_open", source, cost);
}

void ChestUnlockSlotsAnalyticsController::SendChestGainedClose(const std::string& source, int cost, bool isOpenInstant)
{
    // The result says where the chest went: "open" if it was opened at once, "send" if not.
    SendOffer("chest_gained_close", source, cost, Dimensions::Result(isOpenInstant ? "open" : "send"));
}

void ChestUnlockSlotsAnalyticsController::SendChestSlotsFullOpen(const std::string& source, int cost)
{
    SendOffer("chest_slots_full_open", source, cost);
}

void ChestUnlockSlotsAnalyticsController::SendChestSlotsFullClose(const std::string& source, int cost,
                                                                  bool isOpenInstant)
{
    // Here the other result is "discard", unlike the "send" of a gained chest.
    SendOffer("chest_slots_full_close", source, cost, Dimensions::Result(isOpenInstant ? "open" : "discard"));
}

void ChestUnlockSlotsAnalyticsController::SendChestSlotsDiscardConfirmationOpen(const std::string& source, int cost)
{
    SendOffer("chest_slots_discard_open", source, cost);
}

void ChestUnlockSlotsAnalyticsController::SendChestSlotsDiscardConfirmationClose(const std::string& source, int cost,
                                                                                 bool isDiscard)
{
    SendOffer("chest_slots_discard_close", source, cost, Dimensions::Result(isDiscard ? "yes" : "no"));
}

void ChestUnlockSlotsAnalyticsController::SendChestSlotAssign(const std::string& source, int cost)
{
    SendOffer("chest_slot_assign", source, cost, FilledSlots());
}

void ChestUnlockSlotsAnalyticsController::SendChestSlotStartTimer(int cost)
{
    _analytics.SendEvent({"chest_slot_start", {Gems(), Metrics::CurrencyCost(cost), FilledSlots()}});
}

void ChestUnlockSlotsAnalyticsController::SendChestSlotOpen(ChestUnlockSlotsAnalyticsOpenType type,
                                                            std::optional<TimeSpan> timeLeft, int cost)
{
    // A chest whose timer was not started has no time left to report and is sent with a duration
    // of zero.
    _analytics.SendEvent({"chest_slot_open",
                          {Dimensions::Type(TextOf(type)), Metrics::Duration(timeLeft.value_or(TimeSpan{})), Gems(),
                           Metrics::CurrencyCost(cost), FilledSlots()}});
}

void ChestUnlockSlotsAnalyticsController::SendChestTimerReducedByAd(TimeSpan reduction,
                                                                    std::optional<TimeSpan> timeLeft, bool isFreeNow)
{
    // The count is the reduction in seconds, 1800 for half an hour. This event has neither gems
    // nor filled slots.
    _analytics.SendEvent(
        {"chest_timer_reduced_by_ad",
         {Metrics::Count(reduction.Ticks() / TimeSpan::TicksPerSecond),
          Metrics::Duration(timeLeft.value_or(TimeSpan{})), Dimensions::Result(isFreeNow ? "free" : "not-free")}});
}

void ChestUnlockSlotsAnalyticsController::SendOffer(const char* name, const std::string& source, int cost,
                                                    std::optional<AnalyticsParameter> last)
{
    AnalyticsEvent event{name, {Dimensions::Source(source), Gems(), Metrics::CurrencyCost(cost)}};
    if (last)
    {
        // Added at the end, after the source, the gems and the cost.
        event.Parameters.push_back(std::move(*last));
    }
    _analytics.SendEvent(event);
}

AnalyticsParameter ChestUnlockSlotsAnalyticsController::Gems() const
{
    return Metrics::PremiumCurrency(_wallet.CurrentAmount().Get());
}

// Counts from the current saved state, so a chest whose slot was freed before the call is no
// longer included.
AnalyticsParameter ChestUnlockSlotsAnalyticsController::FilledSlots() const
{
    return Metrics::Count(ChestsInSlots(_saveState.GetCurrentState()));
}
}
