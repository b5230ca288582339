/*
 * Looks up classes by the short names that assets use and checks which of several namesakes is
 * found. The entries of `Types` stand for five classes, and `Find` asks for one on behalf of a
 * list of folders. It returns either the full name or the message of the error, so both outcomes
 * compare as texts.
 */
#include "Engine/Fields/Fields.h"
#include "Engine/Json/Json.h"

#include <gtest/gtest.h>

namespace Corvalenta
{
namespace
{
// Each number makes a class of its own, which gives every entry of the table a different `typeid`.
template <int>
struct AnyClass
{
};

// The compiler's descriptions of five classes, of which only the names matter here.
const char* const Names[] = {"[T = Corvalenta::Slide::Block]", "[T = Corvalenta::Climb::Block]",
                             "[T = Corvalenta::Climb::Old::Block]", "[T = Corvalenta::Kit::Wall]",
                             "[T = Corvalenta::Wall]"};
constexpr const ComponentType* NoComponent = nullptr;
constexpr RegisteredType::ValueFactory NoFactory = nullptr;
// Nothing refers to this table by name. Building its entries is what makes them known to
// `RegisteredType::Find`.
const RegisteredType Types[] = {{typeid(AnyClass<0>), Names[0], NoComponent, NoFactory},
                                {typeid(AnyClass<1>), Names[1], NoComponent, NoFactory},
                                {typeid(AnyClass<2>), Names[2], NoComponent, NoFactory},
                                {typeid(AnyClass<3>), Names[3], NoComponent, NoFactory},
                                {typeid(AnyClass<4>), Names[4], NoComponent, NoFactory}};

std::string Find(std::string_view name, std::vector<std::string> floors)
{
    try
    {
        return std::string{RegisteredType::Find(name, floors).QualifiedName()};
    }
    catch (const JsonError& error)
    {
        return error.what();
    }
}

TEST(TypeTable, AnAssetMeansTheClassOfItsOwnGame)
{
    EXPECT_EQ(Find("Block", {"Games/Slide", "Kit"}), "Corvalenta::Slide::Block");
    // The folders are searched in their order. `Slide` has no `Wall`, and `Kit` comes before
    // `Engine`, whose classes stand directly in `Corvalenta`. Without `Kit`, the next line gets
    // the engine's.
    EXPECT_EQ(Find("Wall", {"Games/Slide", "Kit", "Engine"}), "Corvalenta::Kit::Wall");
    EXPECT_EQ(Find("Wall", {"Games/Slide", "Engine"}), "Corvalenta::Wall");
    EXPECT_EQ(Find("Old::Block", {"Games/Climb", "Kit"}), "Corvalenta::Climb::Old::Block");
    EXPECT_EQ(Find("Kit::Wall", {"Games/Slide", "Engine"}),
              "there is no type 'Kit::Wall' for this folder, only Corvalenta::Kit::Wall: "
              "a namespace is called like its folder");
    // A name must match whole parts between colons, not just the end of "Block".
    EXPECT_EQ(Find("ock", {"Games/Slide"}), "there is no type 'ock'");
    // Two classes fit within the one folder, so none is chosen. Just the first 15 characters are
    // compared, which leaves the rest of the message open.
    EXPECT_EQ(Find("Block", {"Games/Climb"}).substr(0, 15), "'Block' may be ") << "there is Old::Block too";
}
}
}
