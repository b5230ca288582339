#pragma once

#include "Engine/Content/Asset.h"
#include "Engine/Content/Template.h"
#include "Engine/Core/Ref.h"
#include "Engine/Scene/Component.h"
#include "Engine/Scene/Node.h"
#include "Games/DedozIvozir/Scripts/Level/RoadPieces.h"
#include "Games/DedozIvozir/Scripts/Level/WallVisual.h"

#include <map>
#include <string>
#include <vector>

namespace Corvalenta::DedozIvozir
{
// The templates from which a `RoadPlan` builds its section.
struct RoadKit
{
    Template<Node> Road; // 1 long
    Template<Node> Ramp;
    // The keys are the letters of a plan, and "figure" for the figures of all colors.
    std::map<std::string, Template<CollectableVisual>> Collectables;
    Template<ColorGateVisual> Gate;
    Template<ColorGateVisual> WideGate;
    Template<SizeColorGateVisual> SizeGate;
    Template<WallVisual> Wall;
    std::map<std::string, Template<CollisionTrapVisual>> Traps;
    std::vector<Template<Node>> Scenery; // used in turn, along both sides of the road

    void Fields(FieldVisitor& visit);
};

// Builds the road section on its own node from lines of text, which follow each other along the road. The colors are g,
// b, o and y, and a row is 2.5 long. If a line names two things side by side, either may be "-", which leaves that half
// of the road open.
//
//     g.$.b 3             figures and gems in the five lanes, for three rows; "s" is a pair of shoes
//     gap 2               empty rows
//     gate g, gate g b    across the road, or two side by side
//     size g5 b5          size gates
//     wall g 4            a colored wall and a level wall
//     trap disc left      or right; then maybe "middle", to start halfway through its movement, or "reverse"
//     ramp                up and down again, below the six rows that follow
class RoadPlan final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    // Creates all pieces. Throws if a line can't be understood.
    void Build();

private:
    // Creates the pieces of one line, and returns how many rows it takes.
    int BuildLine(const std::string& line, int row);
    void BuildCollectables(const std::string& lanes, int row);
    void BuildHalf(const std::string& kind, const std::string& word, float x, int row);
    void BuildRoad(int rows);
    template <class T>
    T& Place(const Template<T>& piece, float x, int row);

    Asset<RoadKit> _kit;
    std::vector<std::string> _rows;
    Ref<Node> _content;
};
}
