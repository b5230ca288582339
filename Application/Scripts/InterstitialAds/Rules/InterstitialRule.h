#pragma once

#include "Engine/Fields/Polymorphic.h"

#include <memory>
#include <string>
#include <vector>

namespace Corvalenta::Application
{
class ITimeController;
struct ApplicationSaveState;

enum class RuleResponse
{
    NotProcessed = 0, // the rule has no data yet; this counts as allowed
    NotAllowed = 1,
    Allow = 2
};

// A condition for interrupting the game with an advertisement. It depends only on the saved state and the time, and
// changes neither.
class InterstitialRule : public Polymorphic
{
public:
    virtual RuleResponse ProcessRule(const ApplicationSaveState& state, const ITimeController& time) const = 0;
    // A description for the developers' menu.
    virtual std::string ToString() const = 0;
};

using InterstitialRules = std::vector<std::unique_ptr<InterstitialRule>>;

// `Allow`, unless one of the rules answers `NotAllowed`.
RuleResponse ProcessRules(const InterstitialRules& rules, const ApplicationSaveState& state,
                          const ITimeController& time);
}
