// Who walks on the home: the aliens of the deck in use, and those of the visitors, each under its owner's
// photo. Over the first of the player's own a bubble shows when others have paid to breed with it.
//
// The profile's house derives from it and builds other characters.
#pragma once

#include "engine/ui/widgets.h"
#include "game/home/home_module.h"

class CCharaMenu;
class CHomeGridder;
class CHomeRecommender;
class CHomeWalker;
struct tFriendData;
struct tUserCharaOne;

class CHomeRent : public CHomeModule {
public:
    using tParams = CHomeWalker;
    using Function = std::function<void()>;
    using Places = std::vector<Layout*>;

    // Without a recommender there is no bubble either.
    CHomeRent(CMenuDialogBaseNode* owner, std::shared_ptr<CHomeRecommender> recommender,
              std::shared_ptr<CHomeGridder> gridder)
        : CHomeModule(owner), recommender_(std::move(recommender)), gridder_(std::move(gridder)) {}

    void BuildView(Layout* root, Time now) override;
    void RebuildView(Layout* root, Time now) override;
    void UpdateView(Layout* root, Time now) override;

    // Opens the profile of a visitor; false when there is none of that id.
    bool ShowDialog(const std::string& friendId);

    // A cursor fades when the one in front of it comes nearer than `far`, and is gone at `near`.
    static uint8_t CursorOpacity(float distance, float near, float far);

protected:
    virtual void BuildSelfCharacter(const Places& places);
    virtual void BuildFriendCharacter(const Places& places);
    // What a long tap on it does.
    virtual Function CreateDetailTouchEvent(const tUserCharaOne& chara);
    // Null empties the place.
    void BuildCharacter(Layout* place, const tUserCharaOne* chara, Function onLongTap);
    static CCharaMenu* FindSpine(Layout* place);

private:
    using Friend = std::shared_ptr<tFriendData>;
    struct tCursor {
        Layout* node;
        Widget *image, *origin;
    };

    Places FindPlaces(const char* pattern) const;
    void BuildPop(Layout* photo, const Friend& visitor);
    void OpenProfile(const tFriendData& visitor);
    void UpdateFriendNodes();
    void UpdateBreedCursor();

    void BuildRentPop(Layout* root);
    Layout* FindRenter() const;
    void ForwardRentPop();

    void BuildRecommender();
    void BuildSnsRecommender();
    void BuildBreedRecommender();
    // At the first of the places whose character fits.
    void Recommend(const char* key, const Places& places,
                   const std::function<bool(const CHomeWalker&)>& fits);

    const std::shared_ptr<CHomeRecommender> recommender_;
    const std::shared_ptr<CHomeGridder> gridder_;
    Layout* stage_ = nullptr;
    Places own_, friends_, photos_, cursors_;
    std::vector<tCursor> cursorsByDepth_;

    enum class Rent { None, Offered, Collected, Leaving } rent_ = Rent::None;
    Widget *bubble_ = nullptr, *pop_ = nullptr, *pulsing_ = nullptr;  // the pop is null unless all are there
};
