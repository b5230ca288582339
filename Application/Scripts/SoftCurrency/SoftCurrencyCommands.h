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

// Pays with coins, and with them for what the follow-up commands are.
struct RemoveSoftCurrencyCommand
{
    int Amount = 0;
    std::vector<SaveStateCommand> FollowUpCommands{};

    bool Execute(ApplicationSaveState& state) const;
};
}
