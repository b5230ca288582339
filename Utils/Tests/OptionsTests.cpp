/*
 * Checks the helpers for things that may be missing: texts, and elements of sequences. The result
 * of a search depends on its source: a pointer into a container that lives on, but an optional
 * copy if the container is a temporary or the elements are computed.
 */
#include "Utils/Options/Options.h"
#include "Utils/Options/Sequences.h"

#include <gmock/gmock.h>
#include <memory>

namespace Corvalenta::Utils
{
namespace
{
using testing::ElementsAre;

struct Slot
{
    int Id = 0;
    bool IsFree = false;
};

TEST(Options, TextsAreTheSameOnlyWhenBothExist)
{
    EXPECT_TRUE(IsValueEqualTo("a", "a"));
    EXPECT_FALSE(IsValueEqualTo("a", "A"));
    EXPECT_FALSE(IsValueEqualTo("a", std::nullopt));
    // Unlike `==` on two empty optionals, two missing texts do not match.
    EXPECT_FALSE(IsValueEqualTo(std::nullopt, std::nullopt));
}

TEST(Options, BlankTextIsNoText)
{
    // The last text consists of blanks beyond ASCII, a no-break space and an ideographic one.
    for (const char* blank : {"", " \t\r\n", "\u00A0\u3000"})
    {
        EXPECT_EQ(FilterNullOrWhiteSpace(blank), std::nullopt) << '"' << blank << '"';
    }
    EXPECT_EQ(FilterNullOrWhiteSpace(std::nullopt), std::nullopt);
    EXPECT_EQ(FilterNullOrWhiteSpace(" two words "), " two words ");
    // In UTF-8 the letter is C3 85 and the blank C2 85, so a test of single bytes would confuse
    // them.
    EXPECT_EQ(FilterNullOrWhiteSpace("\u00C5"), "\u00C5")
        << "a letter whose last byte is also that of the blank U+0085";
}

TEST(Sequences, AnElementOfAContainerCanBeChangedInPlace)
{
    std::vector<Slot> slots = {{1, false}, {2, true}, {3, true}};

    // The result points into `slots`, so the change must show up there.
    FirstAsOption(slots, &Slot::IsFree)->Id = 20;
    LastAsOption(slots, &Slot::IsFree)->Id = 30;

    EXPECT_EQ(slots[1].Id, 20);
    EXPECT_EQ(slots[2].Id, 30);
    EXPECT_EQ(FirstAsOption(slots, [](const Slot& slot) { return slot.Id == 4; }), nullptr);
    EXPECT_EQ(FirstAsOption(slots), &slots.front());
}

TEST(Sequences, AnElementOfATemporaryOutlivesIt)
{
    const auto numbers = [] { return std::vector{1, 2, 3}; };
    const auto isLarge = [](int number) { return number > 1; };

    // The vector is gone at the end of the statement, so a pointer into it would dangle.
    EXPECT_EQ(FirstAsOption(numbers(), isLarge), std::optional(2));
    EXPECT_EQ(LastAsOption(numbers(), isLarge), std::optional(3));
    EXPECT_EQ(LastAsOption(std::vector<int>{}), std::nullopt);
    // `iota(5)` has no end, so the search must stop at the first element.
    EXPECT_EQ(FirstAsOption(std::views::iota(5) | std::views::transform([](int i) { return i * i; })),
              std::optional(25));
}

TEST(Sequences, ANullElementIsNone)
{
    int x = 1;
    const std::vector<int*> pointers = {nullptr, &x};
    std::vector<std::unique_ptr<int>> owned;
    owned.push_back(std::make_unique<int>(7));

    // The first element decides: the search does not go on to `&x`.
    EXPECT_EQ(FirstAsOption(pointers), nullptr);
    EXPECT_EQ(LastAsOption(pointers), &x);
    // A plain pointer is returned, and `owned` keeps the ownership.
    EXPECT_EQ(FirstAsOption(owned), owned.front().get());
}

TEST(Sequences, ExtractValuesAsksEachOptionOnce)
{
    int calls = 0;
    const auto oddOnly = [&](int number)
    {
        ++calls;
        return number % 2 ? std::optional(number) : std::nullopt;
    };

    // The view calls `oddOnly` at each dereference. Reading once to test and again to take the
    // value would make 8 calls: 5 and 3 more for the odd numbers.
    EXPECT_THAT(ExtractValues(std::views::iota(1, 6) | std::views::transform(oddOnly)), ElementsAre(1, 3, 5));
    EXPECT_EQ(calls, 5);
}
}
}
