#include "Legacy/Scripts/Prototypes/Rows.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Math/Quaternion.h"
#include "Engine/Random/Random.h"

#include <functional>

namespace Corvalenta::Legacy
{
COMPONENT(Scatter, Component, _legend, _rows, _spacing, _disorder)

void ForEachInRows(const std::vector<std::string>& rows, const std::function<void(char, Vector2Int)>& visit)
{
    for (int y = 0; y < std::ssize(rows); ++y)
    {
        const std::string& row = rows[rows.size() - 1 - static_cast<std::size_t>(y)];
        for (int x = 0; x < std::ssize(row); ++x)
        {
            if (const char sign = row[static_cast<std::size_t>(x)]; sign != '.' && sign != ' ')
            {
                visit(sign, {x, y});
            }
        }
    }
}

void Scatter::OnCreated()
{
    // The same picture in every game, and no draw that the rules would miss.
    Random random(_rows.size());
    ForEachInRows(_rows,
                  [&](char sign, Vector2Int cell)
                  {
                      Node& thing = _legend.at(std::string(1, sign)).Instantiate(GetNode());
                      const Vector2 place = (Vector2(cell) + random.InCircle() * _disorder * 0.4f) * _spacing;
                      thing.SetLocalPose({{place.x, 0, place.y}, FromEuler(0, random.Float(-180, 180) * _disorder, 0)});
                      thing.SetLocalScale(thing.LocalScale() * (1 + random.Float(-0.2f, 0.3f) * _disorder));
                  });
}
}
