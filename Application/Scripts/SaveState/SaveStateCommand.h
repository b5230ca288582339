#pragma once

#include "Application/Scripts/GameInitialization/GameId.h"
#include "Application/Scripts/SaveState/SaveState.h"

#include <memory>
#include <vector>

// A command is a plain struct that changes a record or refuses:
//     struct BuyHat
//     {
//         std::string Id;
//         bool Execute(SlideRecord& record) const;             // false: nothing changed, no follow-ups
//         std::vector<SaveStateCommand> FollowUpCommands() const; // optional, asked after `Execute`
//     };
// The record is that of a game, the `ApplicationSaveState`, or a part of the latter. For a part, the command derives
// from a struct of its feature that finds it: `static StatsSaveState& RecordIn(ApplicationSaveState& state);`
namespace Corvalenta::Application
{
class ApplicationSaveState;
class SaveStateCommand;

namespace Detail
{
template <class Record, class Command>
Record RecordOf(bool (Command::*)(Record&) const);
template <class Record, class Command>
Record RecordOf(void (Command::*)(Record&) const);

// Null for the record of a game.
ApplicationSaveState* AsApplicationState(SaveState& record);

class CommandBase
{
public:
    virtual ~CommandBase() = default;

    // Null where the command is for the application's record.
    virtual const GameId* Game() const = 0;
    // False where the command refuses, or the record is none of its kind.
    virtual bool Execute(SaveState& record) const = 0;
    virtual std::vector<SaveStateCommand> FollowUpCommands() const = 0;
};

template <class Command>
class CommandOf;
}

// Any command. Copies share it.
class SaveStateCommand
{
public:
    template <class Command>
        requires requires { &Command::Execute; }
    SaveStateCommand(Command command) : _command(std::make_shared<Detail::CommandOf<Command>>(std::move(command)))
    {
    }

    const GameId* Game() const { return _command->Game(); }
    bool Execute(SaveState& record) const { return _command->Execute(record); }
    std::vector<SaveStateCommand> FollowUpCommands() const { return _command->FollowUpCommands(); }

    // The command as the struct it is, or one that this derives from; otherwise null.
    template <class Command>
    const Command* As() const
    {
        return dynamic_cast<const Command*>(_command.get());
    }

private:
    std::shared_ptr<const Detail::CommandBase> _command;
};

template <class Command>
class Detail::CommandOf final : public CommandBase, public Command
{
public:
    explicit CommandOf(Command command) : Command(std::move(command)) {}

    const GameId* Game() const override
    {
        if constexpr (std::is_base_of_v<GameSaveState, Record>)
        {
            static const GameId game = Record::Game();
            return &game;
        }
        else
        {
            return nullptr;
        }
    }

    bool Execute(SaveState& record) const override
    {
        if constexpr (requires(ApplicationSaveState& state) { Command::RecordIn(state); })
        {
            auto* const application = AsApplicationState(record);
            return application && Run(Command::RecordIn(*application));
        }
        else
        {
            auto* const own = dynamic_cast<Record*>(&record);
            return own && Run(*own);
        }
    }

    std::vector<SaveStateCommand> FollowUpCommands() const override
    {
        if constexpr (requires(const Command& command) { command.Command::FollowUpCommands(); })
        {
            return Command::FollowUpCommands();
        }
        else
        {
            return {};
        }
    }

private:
    using Record = decltype(RecordOf(&Command::Execute));

    bool Run(Record& record) const
    {
        if constexpr (std::is_void_v<decltype(Command::Execute(record))>)
        {
            Command::Execute(record);
            return true;
        }
        else
        {
            return Command::Execute(record);
        }
    }
};
}
