#include "Engine/Content/Template.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Math/Quaternion.h"
#include "Games/ZiviVevuzer/Scripts/Town/ZiviVevuzerGroundSpace.h"

#include <map>
#include <string>
#include <vector>

namespace Corvalenta::ZiviVevuzer
{
namespace
{
// Each space gets a number below this one, which chooses its plant. There are fewer plants, so some spaces stay bare.
constexpr int GrowthCycle = 7;
}

// Creates the ground and the blocks of a new player's town around the world's origin, from rows of characters. The
// first row is the farthest.
class TownMap final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;

private:
    static Vector3 PositionIn(const std::vector<std::string>& rows, int row, int column);
    void LayGround();
    void PlaceThings();

    Template<ZiviVevuzerGroundSpace> _groundSpace;
    Color _checkerTint = Color::White; // the tint of every second space
    std::vector<std::string> _levels;  // for each space the digit of the level at which it opens
    std::vector<std::string> _things;  // keys of `_legend`; any other character is free ground
    std::map<std::string, Template<Node>> _legend;
};

COMPONENT(TownMap, Component, _groundSpace, _checkerTint, _levels, _things, _legend)

void TownMap::OnCreated()
{
    LayGround();
    PlaceThings();
}

Vector3 TownMap::PositionIn(const std::vector<std::string>& rows, int row, int column)
{
    return Vector3(column - std::ssize(rows[row]) / 2, 0, std::ssize(rows) / 2 - row);
}

void TownMap::LayGround()
{
    for (int row = 0; row < std::ssize(_levels); ++row)
    {
        for (int column = 0; column < std::ssize(_levels[row]); ++column)
        {
            // Turn the spaces by different angles, so that their tufts and pebbles don't form lines.
            const int quarters = (row * row + column * 3 + row * column) % 4;
            const Pose pose{PositionIn(_levels, row, column), FromEuler(0, 90 * static_cast<float>(quarters), 0)};
            _groundSpace.Instantiate(GetNode(), pose)
                .Lay(_levels[row][column] - '0', (row + column) % 2 == 0 ? Color::White : _checkerTint,
                     (row * 5 + column * 3 + row * column * 2) % GrowthCycle);
        }
    }
}

void TownMap::PlaceThings()
{
    for (int row = 0; row < std::ssize(_things); ++row)
    {
        for (int column = 0; column < std::ssize(_things[row]); ++column)
        {
            if (const auto thing = _legend.find(_things[row].substr(column, 1)); thing != _legend.end())
            {
                thing->second.Instantiate(GetNode(), {PositionIn(_things, row, column)});
            }
        }
    }
}
}
