#pragma once

#include "base/Uuid.h"
#include "display/cards/ContentCard.h"

class XLogicFavorite;

// A favourite round with its settings. While it is selected it can be renamed and deleted.
class XDPickerItemFavorite final : public ContentCard {
public:
    struct Options {
        Required<Ptr<XLogicFavorite>> favorite;
        bool showEventData = false;  // also its place, and whether it is for a competition
        // Called after the archer has confirmed it.
        Required<std::function<void(XDPickerItemFavorite&)>> deleteCallback;
        Required<double> maxWidth;
    };
    explicit XDPickerItemFavorite(const Options&);

    const Uuid uuid;

private:
    CardContent content() override;
    std::string preTitle() const override;
    void _assertionsForSelected() override;

    void onEditName();
    void deleteFavorite();
    Ptr<XLogicFavorite> favorite() const;  // nullptr: deleted

    const bool showEventData_;
    const std::function<void(XDPickerItemFavorite&)> deleteCallback_;
};
