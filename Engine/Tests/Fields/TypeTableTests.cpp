#include "Engine/Fields/Fields.h"
#include "Engine/Json/Json.h"

#include <gtest/gtest.h>

namespace Corvalenta
{
namespace
{
template <int>
struct Block
{
    void Fields(FieldVisitor&) {}
};

const char* const Names[] = {"[T = Corvalenta::Slide::Block]", "[T = Corvalenta::Climb::Block]",
                             "[T = Corvalenta::Climb::Old::Block]", "[T = Corvalenta::Kit::Wall]",
                             "[T = Corvalenta::Wall]"};
const RegisteredType Types[] = {{typeid(Block<0>), Names[0], nullptr, nullptr},
                                {typeid(Block<1>), Names[1], nullptr, nullptr},
                                {typeid(Block<2>), Names[2], nullptr, nullptr},
                                {typeid(Block<3>), Names[3], nullptr, nullptr},
                                {typeid(Block<4>), Names[4], nullptr, nullptr}};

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
    EXPECT_EQ(Find("Wall", {"Games/Slide", "Kit", "Engine"}), "Corvalenta::Kit::Wall");
    EXPECT_EQ(Find("Wall", {"Games/Slide", "Engine"}), "Corvalenta::Wall");
    EXPECT_EQ(Find("Old::Block", {"Games/Climb", "Kit"}), "Corvalenta::Climb::Old::Block");
    EXPECT_EQ(Find("Kit::Wall", {"Games/Slide", "Engine"}),
              "there is no type 'Kit::Wall' for this folder, only Corvalenta::Kit::Wall: "
              "a namespace is called like its folder");
    EXPECT_EQ(Find("ock", {"Games/Slide"}), "there is no type 'ock'");
    EXPECT_EQ(Find("Block", {"Games/Climb"}).substr(0, 15), "'Block' may be ");
}
}
}
