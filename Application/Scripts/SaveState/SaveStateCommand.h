#pragma once

#include "Engine/Fields/Fields.h"

#include <memory>
#include <vector>

// A command is a plain struct that changes a saved record, or refuses to:
//     struct BuyHat
//     {
//         std::string Id;
//         int Price = 0;
//         std::vector<SaveStateCommand> FollowUpCommands{}; // optional
//
//         bool Execute(SlideRecord& record) const; // false: it changed nothing, and nothing follows
//     };
// Docs/SaveState.md tells more.
namespace Corvalenta::Application
{
class SaveStateCommand;

namespace Detail
{
template <class Argument, class Result, class Command>
Argument& ArgumentOf(Result (Command::*)(Argument&) const);
template <class Argument, class Result>
Argument& ArgumentOf(Result (*)(Argument&));

// Something that is saved as part of another record.
template <class Record>
concept IsPart = requires { &Record::In; };

template <class Record>
using WholeOf = std::remove_reference_t<decltype(ArgumentOf(&Record::In))>;

template <class Record>
bool IsOrIsPartOf(const FieldType& type)
{
    if constexpr (IsPart<Record>)
    {
        return &type == &TypeOf<Record>() || IsOrIsPartOf<WholeOf<Record>>(type);
    }
    else
    {
        return &type == &TypeOf<Record>();
    }
}

template <class Record>
Record* FindIn(void* root)
{
    if constexpr (IsPart<Record>)
    {
        auto* const whole = FindIn<WholeOf<Record>>(root);
        // `In` returns a pointer if the part may be missing.
        if constexpr (std::is_pointer_v<decltype(Record::In(*whole))>)
        {
            return whole ? Record::In(*whole) : nullptr;
        }
        else
        {
            return whole ? &Record::In(*whole) : nullptr;
        }
    }
    else
    {
        return static_cast<Record*>(root);
    }
}

class AnyCommand
{
public:
    virtual ~AnyCommand() = default;
    virtual bool Changes(const FieldType& record) const = 0;
    virtual bool Run(void* record) const = 0;
    virtual std::vector<SaveStateCommand> FollowUps() const = 0;
};

template <class Command>
class CommandOf;
}

// Holds a command of any type. Copies share the same command.
class SaveStateCommand
{
public:
    template <class Command>
        requires requires { &Command::Execute; }
    SaveStateCommand(Command command) : _command(std::make_shared<Detail::CommandOf<Command>>(std::move(command)))
    {
    }

    // Whether the command changes records of this type or a part of them.
    bool Changes(const FieldType& record) const { return _command->Changes(record); }
    // `record` must be a whole record whose type the command changes. Returns false if the command refuses.
    bool Execute(void* record) const { return _command->Run(record); }
    std::vector<SaveStateCommand> FollowUpCommands() const { return _command->FollowUps(); }

    // The command as the struct `T`, or null if it neither is one nor derives from it. If `T` is a record, or
    // `SaveStateCommand` itself: this command, or null if it does not change such a record.
    template <class T>
    auto As() const
    {
        if constexpr (std::is_same_v<T, SaveStateCommand>)
        {
            return this;
        }
        else if constexpr (requires(T& record, FieldVisitor& visit) { record.Fields(visit); })
        {
            return Changes(TypeOf<T>()) ? this : nullptr;
        }
        else
        {
            return dynamic_cast<const T*>(_command.get());
        }
    }

private:
    std::shared_ptr<const Detail::AnyCommand> _command;
};

template <class Command>
class Detail::CommandOf final : public AnyCommand, public Command
{
    using Record = std::remove_reference_t<decltype(ArgumentOf(&Command::Execute))>;

public:
    explicit CommandOf(Command command) : Command(std::move(command)) {}

    bool Changes(const FieldType& record) const override { return IsOrIsPartOf<Record>(record); }

    bool Run(void* root) const override
    {
        Record* const record = FindIn<Record>(root);
        if (!record)
        {
            return false;
        }
        if constexpr (std::is_void_v<decltype(Command::Execute(*record))>)
        {
            Command::Execute(*record);
            return true;
        }
        else
        {
            return Command::Execute(*record);
        }
    }

    std::vector<SaveStateCommand> FollowUps() const override
    {
        if constexpr (requires(const Command& command) { command.FollowUpCommands(); })
        {
            return Command::FollowUpCommands();
        }
        else if constexpr (requires(const Command& command) { command.FollowUpCommands.size(); })
        {
            return Command::FollowUpCommands;
        }
        else
        {
            return {};
        }
    }
};
}
