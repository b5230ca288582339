#pragma once

#include "Engine/Core/Ref.h"
#include "Engine/Reactive/Subscription.h"

#include <optional>
#include <vector>

namespace Corvalenta::DodorEvovuv
{
class RunnerCharacter;

// The runners of the squad, side by side. Each is linked to his neighbours, so that they form a chain from left to
// right.
class Row
{
public:
    struct Pair
    {
        RunnerCharacter* Grower;
        RunnerCharacter* Absorbed;
    };

    // Sorted by the time of joining. Returns a copy, so that runners can be removed while iterating.
    std::vector<RunnerCharacter*> Members() const;
    bool IsEmpty() const { return _members.empty(); }
    bool Contains(const RunnerCharacter& runner) const;
    // With an even number of runners, the right one of the two in the middle. Null if the squad is empty.
    RunnerCharacter* Middle() const;
    // Two neighbours of equal power. Searches from the middle to the left, then from the middle to the right.
    std::optional<Pair> FindMerge() const;

    // Links the newcomer to the runner who is nearest to him across the track, on the side where he stands. The
    // newcomer takes over the row's fire rate and additional damage. `contacts` are kept until he is removed.
    void Add(RunnerCharacter& newcomer, std::vector<Subscription> contacts);
    // Links the runner's neighbours to each other. False if he is not in the row.
    bool Remove(RunnerCharacter& runner);
    // `Forget` and `ForgetAll` only remove runners from the list. Their links and contacts stay.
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
