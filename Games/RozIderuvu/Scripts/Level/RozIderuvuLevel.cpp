/*
 * Stacks the cliff from bottom to top, puts the goal on it and gives out places on the summit.
 * `CreateLevel` adds one random piece per entry of the structure, perhaps with a star; paint and
 * weather come last, because they search for the finished pieces below this node. `CreateLevel`
 * reads each picked template without a test, so it relies on the rule in `Check` that each entry
 * has a piece to pick.
 */
#include "Games/RozIderuvu/Scripts/Level/RozIderuvuLevel.h"

#include "Engine/Drawing/MeshRenderer.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Json/Json.h"
#include "Engine/Random/Random.h"

#include <fmt/format.h>

namespace Corvalenta::RozIderuvu
{
namespace
{
constexpr float StarChance = 0.8f;
constexpr float SummitSpacing = 1.8f;
}

COMPONENT(RozIderuvuLevelPiece, Component, _pieceLength, _starPoints)
COMPONENT(RozIderuvuLevel, Component, _water, _goal, _summit, _winEffect, Optional(_startPiece), _easyPieces,
          _mediumPieces, _hardPieces, _levelStructure, _rockColor, Optional(_weather))

void RozIderuvuLevel::Check() const
{
    // Only difficulties that occur in the structure need pieces; the list of an unused one may be
    // empty.
    for (std::size_t i = 0; i < _levelStructure.size(); ++i)
    {
        if (PiecesOf(_levelStructure[i]).empty())
        {
            throw JsonError{fmt::format("there is no piece for entry {} of the structure", i)};
        }
    }
}

void RozIderuvuLevel::CreateLevel(const Template<RozIderuvuStar>& star)
{
    // The upper edge of the cliff so far. A start piece of length 10 at y = 0 gives 5; a piece of
    // length 8 then has its middle at 9 and raises the edge to 13.
    float top = _startPiece ? _startPiece->GetNode().Position().y + _startPiece->PieceLength() / 2 : 0;
    for (const PieceDifficulty difficulty : _levelStructure)
    {
        const Template<RozIderuvuLevelPiece> original = GetPiece(difficulty);
        const float length = original->PieceLength();
        TryPlaceStar(star, original.Instantiate(GetNode(), Pose{{0, top + length / 2, 0}}));
        top += length;
    }
    // Without a structure, the goal stays where it was placed in the level.
    if (!_levelStructure.empty())
    {
        _goal->SetPosition({0, top, 0});
    }
    PaintHolds();
    if (_weather)
    {
        AddWeather();
    }
}

std::span<const Template<RozIderuvuLevelPiece>> RozIderuvuLevel::PiecesOf(PieceDifficulty difficulty) const
{
    switch (difficulty)
    {
    case PieceDifficulty::Easy:
        return _easyPieces;
    case PieceDifficulty::Medium:
        return _mediumPieces;
    case PieceDifficulty::Hard:
        return _hardPieces;
    }
    // Reached only by a value outside the enum, which `Check` then reports like a difficulty
    // without pieces.
    return {};
}

Template<RozIderuvuLevelPiece> RozIderuvuLevel::GetPiece(PieceDifficulty difficulty) const
{
    const auto pieces = PiecesOf(difficulty);
    return pieces.empty() ? Template<RozIderuvuLevelPiece>{} : GetRandom().Pick(pieces);
}

void RozIderuvuLevel::TryPlaceStar(const Template<RozIderuvuStar>& star, const RozIderuvuLevelPiece& piece) const
{
    const std::vector<Ref<Node>>& points = piece.StarPoints();
    // A piece without star points gets no star, whatever the draw.
    if (GetRandom().Chance(StarChance) && !points.empty())
    {
        const int index = GetRandom().Int(0, static_cast<int>(points.size()) - 1);
        star.Instantiate(piece.GetNode(), Pose{points[static_cast<std::size_t>(index)]->Position()});
    }
}

void RozIderuvuLevel::PaintHolds() const
{
    for (const RozIderuvuWall* wall : GetNode().GetAllBelow<RozIderuvuWall>(Search::All))
    {
        if (auto* stone = wall->Get<MeshRenderer>(); stone && wall->Climbable)
        {
            stone->SetTint(_rockColor);
        }
    }
}

void RozIderuvuLevel::AddWeather() const
{
    for (const RozIderuvuLevelPiece* piece : GetNode().GetAllBelow<RozIderuvuLevelPiece>(Search::All))
    {
        _weather.Instantiate(piece->GetNode());
    }
    _weather.Instantiate(*_goal);
}

Vector3 RozIderuvuLevel::PlaceOnSummit(int earlierFinishers) const
{
    // The integer division comes before the sign: 0, 1, 2, 3 and 4 earlier finishers give 0, -1,
    // 1, -2 and 2 steps, so the third climber stands 1.8 to the right of the middle.
    const int steps = (earlierFinishers + 1) / 2 * (earlierFinishers % 2 == 0 ? 1 : -1);
    return _summit->Position() + Axis::Right * (static_cast<float>(steps) * SummitSpacing);
}
}
