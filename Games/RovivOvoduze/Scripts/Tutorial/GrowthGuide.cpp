/*
 * Suggests what to build next, in an endless loop that waits for a quiet moment. An offer not seen
 * before is introduced once with text, waypoint and camera; when there is none, the player is led
 * to the first offer he can pay for. The list of offers is rebuilt on each update of the unlocks,
 * and IsWorthwhile decides at the moment of asking whether tables or the cashier's upgrade come
 * into question.
 */
#include "Games/RovivOvoduze/Scripts/Tutorial/GrowthGuide.h"

#include "Engine/Reactive/Property.h"
#include "Engine/Scene/Node.h"
#include "Engine/Tasks/Flows.h"
#include "Engine/Tasks/Waits.h"
#include "Games/RovivOvoduze/Scripts/DudodEvodavConsts.h"
#include "Games/RovivOvoduze/Scripts/Restaurant/MilestoneController.h"
#include "Games/RovivOvoduze/Scripts/Tables/TableController.h"
#include "Games/RovivOvoduze/Scripts/Tutorial/TutorialEngine.h"
#include "Games/RovivOvoduze/Scripts/Tutorial/TutorialGuide.h"
#include "Games/RovivOvoduze/Scripts/Unlocks/PadPayments.h"
#include "Games/RovivOvoduze/Scripts/Unlocks/UnlocksController.h"
#include "Shared/Scripts/WaypointGuide/WaypointGuideTarget.h"
#include "Utils/Options/Sequences.h"

#include <fmt/format.h>

#include <string_view>

namespace Corvalenta::RovivOvoduze
{
namespace
{
constexpr ZoomTimes Look{0.05, 1.8, 0.5};
constexpr double SecondsToRead = 4;

const char* InvitationTo(std::string_view id)
{
    return id.starts_with("Table")                     ? "Create a table!"
           : id.starts_with("Burger Machine")          ? "Create your grill!"
           : id == DudodEvodavConsts::CashierCounterId ? "Upgrade your cashier!"
                                                       : "Keep growing your restaurant!!";
}
}

GrowthGuide::GrowthGuide(TutorialGuide& guide, UnlocksController& unlocks, PadPayments& payments,
                         MilestoneController& milestones, const TableController& tables)
    : _guide(guide), _unlocks(unlocks), _payments(payments), _milestones(milestones), _tables(tables)
{
}

Task<> GrowthGuide::LeadOn(CancellationToken run)
{
    // SquareOf dereferences Places(), so nothing may start without it.
    if (!_guide.Places())
    {
        co_return;
    }
    UpdateOffers();
    _unlocks.Updated.Subscribe(run, [this] { UpdateOffers(); });
    while (true)
    {
        // Both searches are repeated after the wait, as they also decide which kind of offer it
        // is. A new offer goes before a payable one.
        co_await WaitUntil([this] { return IsQuiet() && (FindNewOffer() || FindPayableOffer()); });
        if (const std::string* const id = FindNewOffer())
        {
            // The id is passed by value: the pointer leads into `_offers`, which UpdateOffers may
            // replace while the coroutine is suspended.
            co_await Introduce(*id, run);
        }
        else if (const std::string* const payable = FindPayableOffer())
        {
            co_await LeadTo(*payable, run);
        }
    }
}

void GrowthGuide::UpdateOffers()
{
    _offers = _unlocks.Offers();
    if (_unlocks.OffersUpgrade(DudodEvodavConsts::CashierCounterId))
    {
        // Here the counter's id stands for its upgrade. It goes to the front because both searches
        // take the first match.
        _offers.insert(_offers.begin(), DudodEvodavConsts::CashierCounterId);
    }
}

bool GrowthGuide::IsWorthwhile(const std::string& id) const
{
    // With 4 unlocked tables and 2 available, 2 * 2 >= 4 holds, so the upgrade is suggested and
    // tables are held back. With 5 unlocked and 2 available, 4 >= 5 fails and it is the other way
    // round. Other items are worthwhile in both cases.
    const bool needsCashier = _unlocks.OffersUpgrade(DudodEvodavConsts::CashierCounterId) &&
                              2 * std::ssize(_tables.AvailableTables()) >= _tables.UnlockedTableCount();
    if (id == DudodEvodavConsts::CashierCounterId)
    {
        return needsCashier;
    }
    return !needsCashier || !id.starts_with("Table");
}

Shared::WaypointGuideTarget& GrowthGuide::SquareOf(const std::string& id) const
{
    const TutorialEngine& places = *_guide.Places();
    return id == DudodEvodavConsts::CashierCounterId ? *places.CounterUpgrade : *places.GetTutorialFor(id);
}

const std::string* GrowthGuide::FindNewOffer() const
{
    return Utils::FirstAsOption(_offers, [this](const std::string& id)
                                { return !_introduced.contains(id) && IsWorthwhile(id); });
}

const std::string* GrowthGuide::FindPayableOffer() const
{
    return Utils::FirstAsOption(_offers,
                                [this](const std::string& id) { return _unlocks.CanPay(id) && IsWorthwhile(id); });
}

bool GrowthGuide::IsQuiet() const
{
    return _guide.HasPlayerStopped() && !_payments.IsHandlingUpgradeOrUnlock() && !_milestones.IsBusy();
}

Task<> GrowthGuide::Introduce(std::string id, CancellationToken ct)
{
    // Marked before the first suspension, so the offer counts as seen from here on. A later
    // upgrade of the cashier has the same id and is therefore not introduced again, only led to.
    _introduced.insert(id);
    Shared::WaypointGuideTarget& square = SquareOf(id);
    _guide.Say(_unlocks.CanPay(id)
                   ? InvitationTo(id)
                   : fmt::format(R"(Sell burgers to get {}  <sprite name="Bill">)", _unlocks.LeftToPay(id)));
    const auto waypoint = _guide.PointAt(square);
    // The camera moves alongside the delay, which alone decides how long the text stays.
    _guide.LookAt(square.GetNode(), Look, ct).Forget();
    co_await Delay(SecondsToRead);
    _guide.HideText();
}

Task<> GrowthGuide::LeadTo(std::string id, CancellationToken ct)
{
    const auto isOver = [&]
    { return _payments.IsHandlingUpgradeOrUnlock() || !_unlocks.CanPay(id) || !IsWorthwhile(id) || FindNewOffer(); };
    _guide.Say(InvitationTo(id));
    const auto waypoint = _guide.PointAt(SquareOf(id));
    // The text goes after four seconds, or sooner if the goal is over. The waypoint is held until
    // the goal is over, however long that takes.
    co_await Race(WaitUntil(isOver), Delay(SecondsToRead));
    _guide.HideText();
    co_await WaitUntil(isOver);
}
}
