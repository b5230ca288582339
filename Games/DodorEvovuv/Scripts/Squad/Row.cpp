/*
 * Keeps the member list, the contact subscriptions and the links between the runners in step. The
 * first two live here, while the links are stored in the runners themselves. The list is in order
 * of joining, so left and right are found by sorting positions or by following the links.
 */
#include "Games/DodorEvovuv/Scripts/Squad/Row.h"

#include "Games/DodorEvovuv/Scripts/Squad/RunnerCharacter.h"

#include <algorithm>
#include <cmath>

namespace Corvalenta::DodorEvovuv
{
namespace
{
float XOf(const RunnerCharacter* runner)
{
    return runner->GetNode().Position().x;
}
}

std::vector<RunnerCharacter*> Row::Members() const
{
    std::vector<RunnerCharacter*> members;
    for (const Ref<RunnerCharacter>& member : _members)
    {
        if (member)
        {
            members.push_back(member.Get());
        }
    }
    return members;
}

bool Row::Contains(const RunnerCharacter& runner) const
{
    return std::ranges::any_of(_members, [&](const Ref<RunnerCharacter>& member) { return member == &runner; });
}

RunnerCharacter* Row::Middle() const
{
    std::vector<RunnerCharacter*> members = Members();
    // A stable sort keeps the order of joining for runners at the same x. Runners at 1, 0, 0.5 and
    // 1.5 become 0, 0.5, 1 and 1.5, and index 4 / 2 picks the one at 1.
    std::ranges::stable_sort(members, {}, XOf);
    return members.empty() ? nullptr : members[members.size() / 2];
}

std::optional<Row::Pair> Row::FindMerge() const
{
    RunnerCharacter* const middle = Middle();
    for (const bool isLeft : {true, false})
    {
        // The runner nearer to the middle becomes the grower. With powers 1, 1, 2, 2 the walk
        // starts at the third, and the second absorbs the first, although the third and fourth
        // match too.
        for (RunnerCharacter* runner = middle; runner; runner = runner->Connection(isLeft))
        {
            RunnerCharacter* const neighbor = runner->Connection(isLeft);
            if (neighbor && neighbor->GetPower() == runner->GetPower())
            {
                return Pair{runner, neighbor};
            }
        }
    }
    return std::nullopt;
}

void Row::Add(RunnerCharacter& newcomer, std::vector<Subscription> contacts)
{
    // Linking comes before the newcomer is listed, or else he would be found as his own nearest
    // runner, at distance 0.
    if (!IsEmpty())
    {
        LinkIn(newcomer);
    }
    _members.emplace_back(newcomer);
    _contacts.push_back({newcomer, std::move(contacts)});
}

void Row::LinkIn(RunnerCharacter& newcomer) const
{
    const float x = XOf(&newcomer);
    RunnerCharacter* const nearest =
        std::ranges::min(Members(), {}, [x](const RunnerCharacter* member) { return std::abs(XOf(member) - x); });
    const bool isLeft = x < XOf(nearest);
    // Both calls are made on runners of the row, so that the newcomer takes over their fire rate, and not they his.
    if (RunnerCharacter* const outer = nearest->Connection(isLeft))
    {
        // The newcomer goes between these two. Their link has to be cut first, because connecting
        // overwrites a side without destroying the link stored there.
        outer->DisconnectFromCharacter(*nearest);
        outer->ConnectToCharacter(newcomer, !isLeft);
    }
    nearest->ConnectToCharacter(newcomer, isLeft);
}

bool Row::Remove(RunnerCharacter& runner)
{
    // Someone outside the row keeps his links, so a second removal changes nothing.
    if (!Contains(runner))
    {
        return false;
    }
    Forget(runner);
    std::erase_if(_contacts, [&](const Contacts& contacts) { return contacts.Runner == &runner; });
    runner.DisconnectFromAndConnectNeighbors();
    return true;
}

void Row::Forget(const RunnerCharacter& runner)
{
    std::erase_if(_members, [&](const Ref<RunnerCharacter>& member) { return member == &runner; });
}
}
