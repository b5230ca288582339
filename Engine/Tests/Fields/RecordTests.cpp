/*
 * Writes records as JSON, reads them back and compares texts exactly, including the order of
 * fields. The types below list their members once, and that list serves both directions. `Read` is
 * the way from text to record, and `ErrorOf` reduces the same way to a message or "none", which
 * the tests of wrong and damaged texts use.
 */
#include "Engine/Fields/Lazy.h"
#include "Engine/Fields/UnknownFields.h"
#include "Engine/Fields/ValueKind.h"
#include "Engine/Json/Records.h"
#include "Engine/Math/Curve.h"
#include "Engine/Math/Quaternion.h"
#include "Engine/Time/DateTime.h"

#include <fmt/format.h>
#include <gtest/gtest.h>
#include <map>
#include <random>
#include <set>
#include <string>
#include <unordered_map>

namespace Corvalenta
{
namespace
{
// The gap before `Plum` leaves numbers without a name, such as 7, which must survive reading and
// writing too.
enum class Fruit : uint8_t
{
    Apple,
    Pear,
    Plum = 60 // enumerators up to 62 have names: see `EnumType`
};

// The base of parts whose class is known only when they are read. The text names the class under
// "type", and the registered classes below can be found by that name.
class Rule : public Polymorphic
{
};

struct LevelRule final : Rule
{
    int MinLevel = 0;
    void Fields(FieldVisitor& visit) override;
};
FIELDS(LevelRule, MinLevel)
REGISTER(LevelRule)

struct AnyRule final : Rule
{
    // The list owns its rules, and since `AnyRule` is a `Rule` itself, they can be nested.
    std::vector<std::unique_ptr<Rule>> Rules;
    void Fields(FieldVisitor& visit) override;
};
FIELDS(AnyRule, Rules)
REGISTER(AnyRule)

struct Visitor
{
    std::string Name;
    Fruit Wish{};
    void Fields(FieldVisitor& visit);
};
FIELDS(Visitor, Name, Wish)

struct Everything
{
    // `Coins` and `Gems` have the same default, and it is not zero. They differ only in
    // `AlwaysWritten`, so a test can compare what happens to a zero in each.
    int Coins = 10;
    int Gems = 10;
    bool IsOpen = false;
    double Share = 0;
    std::string Name;
    std::vector<Visitor> Visitors;
    std::map<int, float> Prices;
    std::map<Fruit, std::set<std::string>> Baskets;
    std::optional<int> Best;
    Lazy<Visitor> Guest;
    Lazy<std::vector<int>> Scores;
    Vector3Int Cell{0};
    Vector3 Speed{0};
    DateTime Since;
    TimeSpan Played;
    std::array<int, 2> Pair{};
    std::unique_ptr<Rule> Offer;
    // Takes the fields of a text that no member claims, so that they are written again instead of
    // being lost.
    UnknownFields Unknown;

    void Fields(FieldVisitor& visit);
};

// Fields are written in this order. `Unknown` stands last, so unclaimed fields follow the known
// ones.
FIELDS(Everything, AlwaysWritten(Coins), Gems, IsOpen, Share, Name, Visitors, Prices, Baskets, Best, Guest, Scores,
       Cell, Speed, Since, Played, Pair, Offer, Unknown)

Everything Read(std::string_view text)
{
    return FromJson<Everything>(Json::Parse(text, "save.json"), "save.json");
}

// Catches nothing but `JsonError`. Any other exception leaves the function and fails the test, so
// each use also checks the kind of error.
std::string ErrorOf(std::string_view text)
{
    try
    {
        Read(text);
        return "none";
    }
    catch (const JsonError& error)
    {
        return error.what();
    }
}

// Texts, lists and maps are written even if they are empty, zeros only if they are `AlwaysWritten`.
constexpr std::string_view EmptyFields = R"("Name":"","Visitors":[],"Prices":{},"Baskets":{})";

TEST(Record, ComesBackAsItWasWritten)
{
    // The first text holds a record of defaults. The second has parts that are present but empty
    // or zero, which differ from missing ones, and unknown fields that keep their order, the
    // digits of 1.50 and a number beyond signed 64 bits. The third leaves out zeros such as the y
    // of `Cell`, while `magnitude` is worked out on writing: the root of 1 + 4 is 2.236068. The
    // nameless fruit 7 appears as a number.
    const std::string texts[] = {
        fmt::format(R"({{"Coins":10,"Gems":10,{},"Pair":[0,0]}})", EmptyFields),
        fmt::format(R"({{"Coins":0,"Gems":10,{},"Best":0,"Guest":{{"Name":""}},"Scores":[],"Pair":[0,0],)"
                    R"("Later":{{"b":1.50,"a":[null,{{}},"ü\n"]}},"Other":12345678901234567890}})",
                    EmptyFields),
        R"({"Coins":-7,"Gems":2147483647,"IsOpen":true,"Share":0.1,"Name":"\"\\\u0001","Visitors":[{"Name":"Ada","Wish":60},)"
        R"({"Name":""}],"Prices":{"-3":0.1,"20":0.0},"Baskets":{"Apple":["b"],"7":[]},"Cell":{"x":1,"z":-2,"magnitude":2.236068},)"
        R"("Speed":{"y":0.5,"magnitude":0.5},"Since":"2024-02-29T12:30:00Z","Played":"1.02:03:04","Pair":[0,5],)"
        R"("Offer":{"type":"AnyRule","Rules":[{"type":"LevelRule","MinLevel":3},{"type":"LevelRule"}]}})",
    };
    for (const std::string& text : texts)
    {
        EXPECT_EQ(ToJson(Read(text)).ToText(), text);
    }
}

TEST(Record, ZeroComesBackAsTheDefaultUnlessItIsAlwaysWritten)
{
    Everything record;
    record.Coins = 0;
    // This zero is left out of the text, so reading keeps the default of 10. A field with a
    // default other than zero loses a zero this way unless it is `AlwaysWritten`.
    record.Gems = 0;
    const Everything again = Read(ToJson(record).ToText());
    EXPECT_EQ(again.Coins, 0);
    EXPECT_EQ(again.Gems, 10);
    EXPECT_EQ(Read("{}").Coins, 10);
}

TEST(Record, PlainFormHasEveryMember)
{
    struct Block
    {
        Vector3Int Coordinates{0};
        int Level = 0;
        bool Sunken = false;
        std::optional<int> Best;
        // The members are listed inside the class because C++ allows no definition of a member
        // function outside of a local class.
        void Fields(FieldVisitor& visit) { LIST_FIELDS(Block, Coordinates, Level, Sunken, Best); }
    };
    // In this form zeros, false and missing values are written out, and vectors come without their
    // magnitude.
    EXPECT_EQ(ToJson(std::vector<Block>(1), PlainJson).ToText(),
              R"([{"Coordinates":{"x":0,"y":0,"z":0},"Level":0,"Sunken":false,"Best":null}])");
}

TEST(Record, EnumsAreReadByNameOrNumberAndNamedOnRequest)
{
    for (const char* text : {R"({"Wish":"Plum"})", R"({"Wish":60})", R"({"Wish":"60"})"})
    {
        EXPECT_EQ(FromJson<Visitor>(Json::Parse(text)).Wish, Fruit::Plum) << text;
    }
    EXPECT_EQ(ToJson(Fruit::Pear, {.AreEnumsNamed = true}), Json{"Pear"});
    EXPECT_EQ(EnumName(Fruit::Pear), "Pear");
    // A number without a name gives an empty text, not an error.
    EXPECT_EQ(EnumName(static_cast<Fruit>(7)), "");
}

// A form for a list of flags with one character for each. `As<Dashes>` calls `Write` and `Read` in
// place of the usual form for the member.
struct Dashes
{
    static Json Write(const std::vector<bool>& flags)
    {
        std::string text;
        for (const bool flag : flags)
        {
            text += flag ? '+' : '-';
        }
        return text;
    }
    static std::vector<bool> Read(const Json& json)
    {
        std::vector<bool> flags;
        for (const char c : json.AsText())
        {
            // Any character other than '+' counts as false, so wrong text gives no error here.
            flags.push_back(c == '+');
        }
        return flags;
    }
};

TEST(Record, AFieldCanHaveAFormOfItsOwn)
{
    struct Claims
    {
        std::vector<bool> Claimed;
        // The same call reads and writes: "+-+" becomes true, false, true and then "+-+" again.
        void Fields(FieldVisitor& visit) { visit("Claimed", As<Dashes>(Claimed)); }
    };
    const auto claims = FromJson<Claims>(Json::Parse(R"({"Claimed":"+-+"})"));
    EXPECT_EQ(claims.Claimed, (std::vector{true, false, true}));
    EXPECT_EQ(ToJson(claims).ToText(), R"({"Claimed":"+-+"})");
}

TEST(Record, VectorsRotationsAndCurvesCanBeWrittenAsLists)
{
    EXPECT_EQ(FromJson<Vector3>(Json::Parse("[1, 2.5, -3]")), Vector3(1, 2.5f, -3));
    EXPECT_EQ(FromJson<Quaternion>(Json::Parse("[0, 90, 0]")), FromEuler(0, 90, 0));
    // Time 0 is halfway between the keys at -1 and 1, so the value is the mean of 2 and 4.
    EXPECT_EQ(FromJson<Curve>(Json::Parse("[[-1, 2], [1, 4]]")).Evaluate(0), 3);

    // `before` and `after` are the numbers of `CurveEnds`.
    const std::string text = R"({"keys":[[0.0,1.0,null,"hold"],[2.0,3.0]],"before":1,"after":2})";
    EXPECT_EQ(ToJson(FromJson<Curve>(Json::Parse(text))).ToText(), text);
}

TEST(Record, ALazyPartIsIndependentOfTheRecordItWasCopiedFrom)
{
    Everything record;
    // Looking at a missing part shows an empty value without creating it, so the record would
    // still be written without `Scores`. `Edit` is what creates it.
    EXPECT_TRUE(record.Scores->empty());
    EXPECT_FALSE(record.Scores.Exists());
    record.Scores.Edit() = {1};
    // The copy is taken after the part exists. If both shared one list, the 2 added below would
    // show up in the record.
    Lazy<std::vector<int>> copy = record.Scores;
    copy.Edit().push_back(2);
    EXPECT_EQ(*record.Scores, std::vector{1});
    EXPECT_EQ(*copy, (std::vector{1, 2}));
}

TEST(Record, AnErrorNamesFileAndPlace)
{
    // The place is a path from the outermost field inwards, with brackets for list entries counted
    // from 0. 3000000000 is beyond the largest `int`, 2147483647. Keys of `Prices` are numbers, so
    // the key "x" is parsed by itself and brings the parser's own message. A wrong value at the
    // top has no path.
    const struct
    {
        const char* Text;
        const char* Error;
    } cases[] = {
        {R"({"Visitors":[{},{"Name":7}]})", "save.json: Visitors[1].Name: expected a text, found a number"},
        {R"({"Visitors":{}})", "save.json: Visitors: expected a list, found an object"},
        {R"({"Coins":3000000000})", "save.json: Coins: the number 3000000000 is out of range"},
        {R"({"Coins":1.5})", "save.json: Coins: expected a whole number within its limits, found 1.5"},
        {R"({"Prices":{"x":1}})",
         "save.json: Prices.x: line 1: syntax error while parsing value - invalid literal; last read: 'x'"},
        {R"({"Pair":[1,2,3]})", "save.json: Pair[2]: expected at most 2 entries"},
        {R"({"Visitors":[{"Wish":"Fig"}]})", "save.json: Visitors[0].Wish: 'Fig' is none of Apple, Pear, Plum"},
        {R"({"Offer":{"type":"Visitor"}})", "save.json: Offer: there is no type 'Visitor'"},
        {R"({"Since":"soon"})", "save.json: Since: 'soon' has not the form of such a value"},
        {"[]", "save.json: expected an object, found a list"},
        {"{\n\"Coins\":", "save.json: line 2: syntax error while parsing value - unexpected end of input; expected "
                          "'[', '{', or a literal"},
    };
    for (const auto& c : cases)
    {
        EXPECT_EQ(ErrorOf(c.Text), c.Error);
    }
}

TEST(Record, AbsurdDepthIsRefused)
{
    // Reading nested lists by recursion would exhaust the stack at a million levels, which no
    // `catch` could handle. The limit turns this into an ordinary error.
    EXPECT_EQ(ErrorOf(std::string(1'000'000, '[')), "save.json: nested deeper than 200 levels");
}

TEST(Record, ADamagedSaveGivesAValueOrAnError)
{
    Everything record;
    // Quotes that need escapes and a letter of two bytes give the damages more kinds of places to
    // hit.
    record.Name = "Zoë \"the\" 1st";
    record.Visitors = {{"Ada", Fruit::Plum}, {"Bob", Fruit::Pear}};
    record.Prices = {{1, 0.5f}, {2, 1e9f}};
    record.Scores.Edit() = {1, 2, 3};
    record.Since = DateTime(2024, 2, 29, 12, 30);
    record.Played = TimeSpan::FromHours(30);
    record.Offer = std::make_unique<AnyRule>();
    const std::string whole = ToJson(record).ToText();

    // The fixed seed gives the same damages in each run, so a failure can be repeated.
    std::mt19937 random{1};
    int errors = 0;
    for (int i = 0; i < 1000; ++i)
    {
        std::string damaged = whole;
        // A quarter of the texts is cut to a random shorter length, possibly 0. These 250 lack at
        // least the closing brace and cannot be read. In the others a single bit of one byte is
        // flipped, which may leave a readable text.
        if (i % 4 == 0)
        {
            damaged.resize(random() % whole.size());
        }
        else
        {
            damaged[random() % whole.size()] ^= static_cast<char>(1 << random() % 8);
        }
        errors += ErrorOf(damaged) != "none";
    }
    EXPECT_GT(errors, 500) << "most damages make the text unreadable";
    EXPECT_LT(errors, 1000) << "a changed letter in a name does not";
}
}
}
