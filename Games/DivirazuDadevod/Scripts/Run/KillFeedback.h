#pragma once

#include "Engine/Content/Template.h"
#include "Engine/UI/Text.h"

namespace Corvalenta::DivirazuDadevod
{
// Shows a "+1" over each kill, and counts kills that follow each other closely. No score is kept.
class KillFeedback final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    void AddScore(const Node& target);

private:
    void AddScoreText(const Node& target);
    void AddToComboScore();
    Task<> ComboScore();

    // The templates of both texts must be inactive.
    Template<Text> _scoreTextTemplate;
    Ref<Node> _scoreTextParent;
    Template<Text> _comboScoreTextTemplate;
    Ref<Node> _comboScoreTextParent;
    float _comboScoreDuration = 2; // seconds in which the next kill must follow

    Ref<Text> _currentComboScoreText; // set while more kills can join the combo
    Ref<Text> _lastComboScoreText;    // set while the text of the last combo floats away
    int _currentComboScore = 0;
    float _comboScoreTime = 0;
};
}
