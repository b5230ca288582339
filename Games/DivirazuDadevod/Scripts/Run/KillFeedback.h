#pragma once

#include "Engine/Content/Template.h"
#include "Engine/UI/Text.h"

namespace Corvalenta::DivirazuDadevod
{
// A "+1" over each kill, and the count of kills that follow each other closely. No score is kept.
class KillFeedback final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    void AddScore(const Node& target);

private:
    void AddScoreText(const Node& target);
    void AddToComboScore();
    Task<> ComboScore();

    // Both templates are inactive.
    Template<Text> _scoreTextTemplate;
    Ref<Node> _scoreTextParent;
    Template<Text> _comboScoreTextTemplate;
    Ref<Node> _comboScoreTextParent;
    float _comboScoreDuration = 2;

    Ref<Text> _currentComboScoreText; // while a combo is open
    Ref<Text> _lastComboScoreText;    // while it floats away
    int _currentComboScore = 0;
    float _comboScoreTime = 0;
};
}
