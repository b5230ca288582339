#pragma once

#include "Engine/Core/Ref.h"
#include "Engine/Reactive/Subscription.h"

#include <optional>
#include <vector>

namespace Corvalenta::DodorEvovuv
{
class RunnerCharacter;

// Who belongs to the squad, and beside whom he runs. Members are linked into one chain from left to right.
class Row
{
public:
    struct Pair
    {
        RunnerCharacter* Grower;
        RunnerCharacter* Absorbed;
    };

    // In the order of their joining. A copy, so that they can be removed one by one.
    std::vector<RunnerCharacter*> Members() const;
    bool IsEmpty() const { return _members.empty(); }
    bool Contains(const RunnerCharacter& runner) const;
    // Of two in the middle the right one; null where there is nobody.
    RunnerCharacter* Middle() const;
    // The first neighbours of equal power: from the middle to the left, then to the right.
    std::optional<Pair> FindMerge() const;

    // Beside the member who is nearest across the track, on the side where he stands. He takes the row's fire rate and
    // additional damage. His `contacts` last until he is removed.
    void Add(RunnerCharacter& newcomer, std::vector<Subscription> contacts);
    // Closes the gap. False if he is no member.
    bool Remove(RunnerCharacter& runner);
    // Takes members off the list only: they keep their links and contacts.
    void Forget(const RunnerCharacter& runner);
    void ForgetAll() { _members.clear(); }

private:
    struct Contacts
    {
        Ref<RunnerCharacter> Runner;
        std::vector<Subscription> Subscriptions;
    };

    void LinkIn(RunnerCharacter& newcomer) const;

    std::vector<Ref<RunnerCharacter>> _members;
    std::vector<Contacts> _contacts;
};
}
