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
    NotProcessed = 0, // there is no data yet: no objection
    NotAllowed = 1,
    Allow = 2
};

// Whether an advertisement may interrupt the game, by what is saved and by the clock. Rules change nothing.
class InterstitialRule : public Polymorphic
{
public:
    virtual RuleResponse ProcessRule(const ApplicationSaveState& state, const ITimeController& time) const = 0;
    // For developers.
    virtual std::string ToString() const = 0;
};

using InterstitialRules = std::vector<std::unique_ptr<InterstitialRule>>;

// Allowed unless one of them objects.
RuleResponse ProcessRules(const InterstitialRules& rules, const ApplicationSaveState& state,
                          const ITimeController& time);
}
