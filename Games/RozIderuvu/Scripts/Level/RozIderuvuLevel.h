#pragma once

#include "Engine/Content/ICheckedAsset.h"
#include "Engine/Content/Template.h"
#include "Engine/Math/Color.h"
#include "Engine/Scene/Component.h"
#include "Games/RozIderuvu/Scripts/Level/LevelParts.h"

#include <span>
#include <vector>

namespace Corvalenta::RozIderuvu
{
enum class PieceDifficulty
{
    Easy = 0,
    Medium = 1,
    Hard = 2,
};

// A piece of the cliff. Its origin is in its middle.
class RozIderuvuLevelPiece final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    float PieceLength() const { return _pieceLength; }
    // Possible places for a star. If there are several, the last one is never used.
    const std::vector<Ref<Node>>& StarPoints() const { return _starPoints; }

private:
    float _pieceLength = 10;
    std::vector<Ref<Node>> _starPoints;
};

// A level: water, rivals and a goal. The cliff in between is made of random pieces of the listed difficulties.
class RozIderuvuLevel final : public Component, public ICheckedAsset
{
public:
    void Fields(FieldVisitor& visit) override;
    void Check() const override;

    // Must be called once.
    void CreateLevel(const Template<RozIderuvuStar>& star);
    // A random piece. Empty if there is none of that difficulty.
    Template<RozIderuvuLevelPiece> GetPiece(PieceDifficulty difficulty) const;
    void ShowWinEffect() { _winEffect->SetActive(true); }

    Node& Water() const { return *_water; }
    Node& Goal() const { return *_goal; }
    // The place on the summit for the next climber. The winner stands in the middle, the others alternately to the
    // sides.
    Vector3 PlaceOnSummit(int earlierFinishers) const;

private:
    std::span<const Template<RozIderuvuLevelPiece>> PiecesOf(PieceDifficulty difficulty) const;
    void TryPlaceStar(const Template<RozIderuvuStar>& star, const RozIderuvuLevelPiece& piece) const;
    void PaintHolds() const;
    void AddWeather() const;

    Ref<Node> _water;
    Ref<Node> _goal;
    Ref<Node> _summit;
    Ref<Node> _winEffect;
    Ref<RozIderuvuLevelPiece> _startPiece;
    std::vector<Template<RozIderuvuLevelPiece>> _easyPieces;
    std::vector<Template<RozIderuvuLevelPiece>> _mediumPieces;
    std::vector<Template<RozIderuvuLevelPiece>> _hardPieces;
    std::vector<PieceDifficulty> _levelStructure; // difficulties of the pieces, from the bottom to the top
    Color _rockColor = Color::White;              // of the rock that holds
    Template<Node> _weather;                      // an effect in front of each piece and of the goal
};
}
