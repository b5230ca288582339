/*
 * Checks the saved forms of ids, permilles and lists of flags. A small record takes them through
 * the whole way, from text to JSON to fields and back, while the flags are also converted
 * directly. Damage is treated in two ways: a bad id loads as an invalid one, but bad flags stop
 * loading with an error.
 */
#include "Engine/Fields/ValueKind.h"
#include "Engine/Json/Records.h"
#include "Utils/Values/BoolListToString.h"
#include "Utils/Values/Permille.h"
#include "Utils/Values/ShortGuid.h"

#include <fmt/format.h>
#include <gtest/gtest.h>

namespace Corvalenta::Utils
{
namespace
{
struct ChestRecord
{
    ShortGuid Guid;
    Permille Progress;
    Lazy<std::vector<bool>> Claimed;

    void Fields(FieldVisitor& visit)
    {
        LIST_FIELDS(ChestRecord, Guid, Progress);
        // The converter is named here, so the flags are saved as one text, and an error names
        // first the field and then the converter.
        visit("Claimed", As<BoolListToString>(Claimed));
    }
};

ChestRecord Load(const std::string& text)
{
    return FromJson<ChestRecord>(Json::Parse(text));
}

TEST(SavedValues, ComeBackAsTheyWereWritten)
{
    // The empty object must stay empty: fields without a value of their own are not written.
    for (const std::string text : {
             R"({})",
             R"({"Guid":"AAECAwQFBgcICQoLDA0ODw==","Progress":350,"Claimed":"AAAAA6A="})",
         })
    {
        EXPECT_EQ(ToJson(Load(text)).ToText(), text);
    }
    EXPECT_FALSE(Load(R"({"Guid":"damaged"})").Guid.IsValid());
}

TEST(SavedValues, FlagsAreOneShortText)
{
    // 8 and 9 flags lie on both sides of a full byte. The alternating flags would expose bits
    // stored in reverse order, which equal flags cannot.
    const struct
    {
        std::vector<bool> Flags;
        const char* Text;
    } cases[] = {
        {{}, ""},
        {std::vector<bool>(8, false), "AAAACAA="},
        {std::vector<bool>(9, true), "AAAACf+A"},
        {{true, false, true, false, true, false, true, false, true, true}, "AAAACqrA"},
    };
    for (const auto& c : cases)
    {
        Lazy<std::vector<bool>> flags;
        flags.Edit() = c.Flags;
        EXPECT_EQ(BoolListToString::Write(flags), Json{c.Text});
        EXPECT_EQ(BoolListToString::Read(c.Text), flags);
    }
    // Bytes beyond the last flag do not matter.
    EXPECT_EQ(*BoolListToString::Read("AAAAA6D/"), (std::vector{true, false, true}));
    // A default `Json` is accepted and leaves the list absent, while a value of the wrong kind is
    // refused.
    EXPECT_FALSE(BoolListToString::Read(Json{}).Exists());
}

TEST(SavedValues, DamagedFlagsAreRefused)
{
    const struct
    {
        const char* Name;
        const char* Json;
        const char* Error;
    } cases[] = {
        {"no text", R"([true])", "Claimed: BoolListToString: Unexpected token type for bool list: a list"},
        {"no Base64", R"("AAA")", "Claimed: BoolListToString: 'AAA' is no list of flags"},
        {"three bytes", R"("AAAB")", "Claimed: BoolListToString: 'AAAB' is no list of flags"},
        {"9 flags in 8 bits", R"("AAAACf8=")", "Claimed: BoolListToString: 'AAAACf8=' holds fewer flags than it says"},
        {"-1 flags", R"("/////6A=")", "Claimed: BoolListToString: '/////6A=' holds fewer flags than it says"},
    };
    for (const auto& c : cases)
    {
        SCOPED_TRACE(c.Name);
        try
        {
            // `c.Json` is inserted as it is, so the cases bring their own quotation marks. Doubled
            // braces stand for single ones in the format.
            Load(fmt::format(R"({{"Claimed":{}}})", c.Json));
            // Reached only if `Load` has accepted the text; without it such a case would pass
            // unnoticed.
            ADD_FAILURE() << c.Json;
        }
        catch (const JsonError& error)
        {
            // Compares the characters; `EXPECT_EQ` would compare the two pointers.
            EXPECT_STREQ(error.what(), c.Error);
        }
    }
}
}
}
