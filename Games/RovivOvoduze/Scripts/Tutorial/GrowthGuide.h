#pragma once

#include "Engine/Services/Service.h"
#include "Engine/Tasks/Cancellation.h"
#include "Engine/Tasks/Task.h"

#include <set>
#include <string>
#include <vector>

namespace Corvalenta::Shared
{
class WaypointGuideTarget;
}

namespace Corvalenta::RovivOvoduze
{
class MilestoneController;
class PadPayments;
class TableController;
class TutorialGuide;
class UnlocksController;

// Gives the player an aim after the tutorial: shows each new place to build on, and the way to it once it can be paid.
class GrowthGuide final : public Service
{
public:
    GrowthGuide(TutorialGuide& guide, UnlocksController& unlocks, PadPayments& payments,
                MilestoneController& milestones, const TableController& tables);

    Task<> LeadOn(CancellationToken run);

private:
    void UpdateOffers();
    // While half of the tables are free, a faster cashier is worth more than another table.
    bool IsWorthwhile(const std::string& id) const;
    Shared::WaypointGuideTarget& SquareOf(const std::string& id) const;
    // Null if there is none.
    const std::string* FindNewOffer() const;
    const std::string* FindPayableOffer() const;
    bool IsQuiet() const;
    Task<> Introduce(std::string id, CancellationToken ct);
    // Returns when the item is bought, is too expensive after another purchase or no longer worthwhile, or there is a
    // new one.
    Task<> LeadTo(std::string id, CancellationToken ct);

    TutorialGuide& _guide;
    UnlocksController& _unlocks;
    PadPayments& _payments;
    MilestoneController& _milestones;
    const TableController& _tables;
    std::vector<std::string> _offers; // the cashier's upgrade, then the cheapest first
    std::set<std::string> _introduced;
};
}
