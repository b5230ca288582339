#pragma once

#include "Application/Scripts/UI/Utils/SelectableTile.h"
#include "Engine/Content/Template.h"
#include "Engine/Reactive/Property.h"

#include <optional>
#include <string>

namespace Corvalenta
{
class ModelView;
class Text;
}

namespace Corvalenta::Application
{
struct WardrobeEntry;

// What the player has chosen in one tab, by id.
struct WardrobeSelection
{
    // What the player will wear after leaving the wardrobe, unless the chosen avatar cannot wear it. Always something
    // that the player owns.
    Property<std::optional<std::string>> Selected;
    // What the character on the podium wears. May be something that the player only tries on.
    Property<std::optional<std::string>> Previewed;
};

// The tile of one avatar or of one thing to wear.
class CharacterItemButton final : public SelectableTile
{
public:
    void Fields(FieldVisitor& visit) override;

    // `selection` must outlive the tile.
    void Setup(const WardrobeEntry& entry, Template<Node> model, WardrobeSelection& selection);

    void OnEnabled() override { ShowModel(); }

private:
    void ShowModel();

    Ref<ModelView> _container;
    Ref<Node> _notification;
    Ref<Node> _lockIcon;

    Template<Node> _model;
    bool _isTeaser = false;
};

// The tile that takes off what the character wears of this tab's kind.
class RemoveExtensionButton final : public SelectableTile
{
public:
    void Setup(WardrobeSelection& selection);
};

// The button that opens one tab of the wardrobe.
class SectionButton final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    Button& GetButton() const { return *_button; }
    void SetOpen(bool isOpen);
    // Tells the player whether the character can wear what the tab offers.
    void SetWearable(bool isWearable) { _disabledIndicator->SetActive(!isWearable); }

private:
    Ref<Button> _button;
    Ref<Node> _isUseableIndicator; // despite its name, the frame that marks the open tab
    Ref<Node> _disabledIndicator;
    Ref<Text> _text;
    Color _deselectedColor = Palette::Line;
    Color _activeTextColor = Palette::Ink;
    Color _inactiveTextColor = Palette::InkSoft;
};
}
