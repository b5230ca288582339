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

// What the player has picked in one tab, by id.
struct WardrobeSelection
{
    // What he will wear when he leaves: only his own things.
    Property<std::optional<std::string>> Selected;
    // What the figure shows.
    Property<std::optional<std::string>> Previewed;
};

// The tile of an avatar, or of something to wear.
class CharacterItemButton final : public SelectableTile
{
public:
    void Fields(FieldVisitor& visit) override;

    // `selection` outlives the tile.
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

// The tile that takes a kind off.
class RemoveExtensionButton final : public SelectableTile
{
public:
    void Setup(WardrobeSelection& selection);
};

// Opens a tab.
class SectionButton final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    Button& GetButton() const { return *_button; }
    void SetOpen(bool isOpen);
    // Whether the figure can wear what the tab offers.
    void SetWearable(bool isWearable) { _disabledIndicator->SetActive(!isWearable); }

private:
    Ref<Button> _button;
    Ref<Node> _isUseableIndicator;
    Ref<Node> _disabledIndicator;
    Ref<Text> _text;
    Color _deselectedColor = Palette::Line;
    Color _activeTextColor = Palette::Ink;
    Color _inactiveTextColor = Palette::InkSoft;
};
}
