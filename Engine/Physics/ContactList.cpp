/*
 * Turns the touches found in one step into contact events by comparing them with the pairs kept
 * from the step before. `Update` sorts the new touches by pair and walks them alongside the kept
 * pairs, which were stored in that same order. In the event list, beginnings come first, then
 * triggers that stay, then endings. The pairs found now replace the kept ones at the end, so the
 * result of each call depends on the call before.
 */
#include "Engine/Physics/ContactList.h"

#include <algorithm>

namespace Corvalenta::Detail
{
namespace
{
// All touches of one pair of colliders.
using Group = std::span<const Touch>;

ColliderContact MakeContact(const Touch& touch, ContactEvent ofTriggers, ContactEvent ofSolids)
{
    return {touch.Key.IsSolid ? ofSolids : ofTriggers, touch.A, touch.B, {}};
}

Touch FirstOnPath(Group group)
{
    // The group must not be empty. Of equal fractions the first touch wins, which after the
    // sorting in `Update` is the one with the lowest `Source`.
    return *std::ranges::min_element(group, {}, &Touch::Fraction);
}

struct Beginning
{
    Touch First;
    Group All;
};

// The contacts that begin, in the order in which the mover meets them on its path.
std::vector<ColliderContact> MakeBeginnings(std::vector<Beginning> beginnings,
                                            const std::function<void(ColliderContact&, Group)>& describe)
{
    std::ranges::stable_sort(beginnings, {}, [](const Beginning& beginning) { return beginning.First.Fraction; });
    std::vector<ColliderContact> contacts;
    for (const Beginning& beginning : beginnings)
    {
        contacts.push_back(MakeContact(beginning.First, ContactEvent::Enter, ContactEvent::Begin));
        if (beginning.First.Key.IsSolid)
        {
            // The reference to the contact is only good during this call, since a later
            // `push_back` may move the contacts.
            describe(contacts.back(), beginning.All);
        }
    }
    return contacts;
}
}

void ContactList::Update(std::vector<Touch>& touches, const std::function<bool(ColliderId)>& contains,
                         const std::function<void(ColliderContact&, std::span<const Touch>)>& describe)
{
    std::ranges::sort(touches, {}, [](const Touch& touch) { return std::tie(touch.Key, touch.Source); });
    std::erase_if(_touching, [&](const Touch& touch) { return !contains(touch.A) || !contains(touch.B); });

    std::vector<Beginning> beginnings;
    std::vector<ColliderContact> endings;
    std::vector<Touch> touching;
    touching.reserve(touches.size());
    _events.clear();

    // `touches` and `_touching` are both sorted by pair. One walk through both finds what is new, goes on or has ended.
    auto last = _touching.begin();
    // If pairs 2 and 5 were kept and this step finds 2 and 3, then 2 goes on, 3 begins, and 5 ends
    // in the loop after the walk.
    const auto endBefore = [&](const Touch::Pair& key)
    {
        for (; last != _touching.end() && last->Key < key; ++last)
        {
            endings.push_back(MakeContact(*last, ContactEvent::Exit, ContactEvent::End));
        }
    };
    for (auto first = touches.begin(); first != touches.end();)
    {
        const auto next =
            std::find_if(first, touches.end(), [&](const Touch& touch) { return touch.Key != first->Key; });
        const Group group{first, next};
        endBefore(first->Key);
        if (last != _touching.end() && last->Key == first->Key)
        {
            touching.push_back(*first);
            ++last;
            if (!first->Key.IsSolid)
            {
                _events.push_back({ContactEvent::Stay, first->A, first->B, {}});
            }
        }
        else if (std::ranges::any_of(group, &Touch::IsClose))
        {
            // Only a new pair needs a close touch. Without one it is not kept either, so it still
            // counts as new in the next step.
            touching.push_back(*first);
            beginnings.push_back({FirstOnPath(group), group});
        }
        first = next;
    }
    for (; last != _touching.end(); ++last)
    {
        endings.push_back(MakeContact(*last, ContactEvent::Exit, ContactEvent::End));
    }

    const std::vector<ColliderContact> begun = MakeBeginnings(std::move(beginnings), describe);
    _events.insert(_events.begin(), begun.begin(), begun.end());
    _events.insert(_events.end(), endings.begin(), endings.end());
    _touching = std::move(touching);
}
}
