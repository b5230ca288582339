#pragma once

#include "Application/Scripts/SaveState/SaveStateCommand.h"

namespace Corvalenta::Application
{
struct ApplicationSaveState;

struct AddSoftCurrencyCommand
{
    int Amount = 0;
    std::vector<SaveStateCommand> FollowUpCommands{};

    bool Execute(ApplicationSaveState& state) const;
};

// Pays with coins. The follow-up commands deliver what is bought, and only run if the payment succeeds.
struct RemoveSoftCurrencyCommand
{
    int Amount = 0;
    std::vector<SaveStateCommand> FollowUpCommands{};

    bool Execute(ApplicationSaveState& state) const;
};
}
