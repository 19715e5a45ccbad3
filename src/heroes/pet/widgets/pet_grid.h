// The right half of the nest, enhancement and fusion screens: the pets in rows of four, their
// count, the two sort buttons, and the lock that extends the nest.
#pragma once

#include <array>

#include "common/widgets/tap_list.h"
#include "core/numbers.h"
#include "heroes/pet/rules.h"

namespace brimhold::heroes {

struct ExtensionOffer {
    std::array<TextId, 2> question;  // Its first line takes the price.
    TextId tooFewRubies;
    ExtensionPricing pricing = ExtensionPricing::Proportional;
};

struct PetGridOptions {
    float height = 480;
    ExtensionOffer extension;
    // What the two sort buttons choose. The first holds from the start.
    PetOrder byGrade = PetOrder::ClassLevelUpgrade;
    PetOrder byLevel = PetOrder::LevelClassUpgrade;
    std::function<void(const Pet&)> onTap;
    // Both are to call show() again.
    Action onSort;
    Action onExtended;
};

class PetGrid : public Widget {
public:
    PetGrid(Game& game, PetGridOptions options);

    // Starts again at the top, without highlight and marks.
    void show(const std::vector<Pet>& pets);
    // Moves the one selection frame; 0 removes it.
    void highlight(Id up_index);
    // Any number of pets can be marked.
    void toggleMark(Id up_index);
    // In the order of the grid.
    std::vector<Pet> marked() const;

    PetOrder order() const { return order_; }

private:
    struct Cell {
        Pet pet;
        Point center;
        Handle<Image> mark;
    };

    void showSortButtons();
    void addPetCell(const Pet& pet);
    void addLock();
    void offerExtension();
    Cell* cellOf(Id up_index);
    Handle<Image> addFrame(std::string_view image, const Cell& cell);

    PetGridOptions options_;
    PetOrder order_;
    int capacity_ = 0;
    std::vector<Cell> cells_;
    Handle<TapList> list_;
    Handle<Text> count_;
    Handle<Image> highlight_;
    Canvas sortButtons_;
};

}  // namespace brimhold::heroes
