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

// A stretch of the cliff, with its origin at its middle.
class RozIderuvuLevelPiece final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    float PieceLength() const { return _pieceLength; }
    // Of several the last one is a spare, and never gets the star.
    const std::vector<Ref<Node>>& StarPoints() const { return _starPoints; }

private:
    float _pieceLength = 10;
    std::vector<Ref<Node>> _starPoints;
};

// A course: water, rivals and a goal, between which it stacks pieces that are drawn by their difficulty.
class RozIderuvuLevel final : public Component, public ICheckedAsset
{
public:
    void Fields(FieldVisitor& visit) override;
    void Check() const override;

    // Once.
    void CreateLevel(const Template<RozIderuvuStar>& star);
    // Empty if there is none of that difficulty.
    Template<RozIderuvuLevelPiece> GetPiece(PieceDifficulty difficulty) const;
    void ShowWinEffect() { _winEffect->SetActive(true); }

    Node& Water() const { return *_water; }
    Node& Goal() const { return *_goal; }
    // Where a climber stands before whom so many have finished: the winner in the middle.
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
    std::vector<PieceDifficulty> _levelStructure; // from the bottom up
    Color _rockColor = Color::White;
    Template<Node> _weather; // hangs in the air before each piece
};
}
