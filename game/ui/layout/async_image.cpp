/*
 * Loads a picture for the image view that is the loader's parent. SetData stores a request, and
 * Load runs as soon as there is a parent, from SetData or from setParent. Each load takes a new
 * token, and an answer with an older token is ignored. Completion and cancelling both end in
 * Finish, which hands the result to the callback. The record classes below only choose the paths
 * and go through the same route.
 */
#include "game/ui/layout/async_image.h"

#include "game/app/stage/texture_cache.h"
#include "game/data/master/chara/chara_param.h"
#include "game/data/master/goods/spaceship_param.h"
#include "game/data/user/chara/chara.h"

CAsyncLoadTextureWidget::~CAsyncLoadTextureWidget() { Cancel(); }

void CAsyncLoadTextureWidget::SetData(tDataSet request) {
    // Comes before the new request is stored, so the old callback still hears its null.
    Cancel();
    request_ = std::move(request);
    waiting_ = true;
    if (getParent()) Load();
}

void CAsyncLoadTextureWidget::Cancel() {
    ++token_;
    waiting_ = false;
    Finish(nullptr);
}

void CAsyncLoadTextureWidget::setParent(Node* parent) {
    if (getParent() && getParent() != parent) Cancel();
    // The parent is set before Load, which looks for its image view through getParent. Setting the
    // same parent again cancels nothing.
    Widget::setParent(parent);
    if (parent && waiting_) Load();
}

void CAsyncLoadTextureWidget::Load() {
    waiting_ = false;
    CompleteData_LoadImagePrev();
    // The callback stays in the request until the subclass calls Finish or something cancels.
    if (request_.kind == 1) return;

    auto* cache = CAppTextureCacheManagerST::mpInstance;
    if (!cache) return Complete(TextureCache::get().load(request_.path));
    // Set before the call, as the answer may come within it. Set afterwards, it would undo what
    // Complete did and the waiting picture would cover the loaded one.
    loading_ = true;
    // A first request under a parent gets token 2: Cancel makes it 1, Load 2. A second gets 4, so
    // a late answer with 2 no longer matches.
    cache->LoadTexAsync(this, request_.path, [this, token = ++token_](const std::string&, Texture2D* loaded) {
        if (token_ == token) Complete(loaded);
    });
    // What is there already doesn't flicker through the waiting picture.
    if (loading_) SetLoadWaitImage();
}

void CAsyncLoadTextureWidget::SetLoadWaitImage() {
    if (auto* image = dynamic_cast<ImageView*>(getParent())) image->loadTexture(request_.waitPath);
}

void CAsyncLoadTextureWidget::Complete(Texture2D* texture) {
    loading_ = false;
    auto* image = dynamic_cast<ImageView*>(getParent());
    // A failed load leaves the waiting picture in place. Without an image view nothing is drawn,
    // but the callback still runs.
    if (texture && image) image->loadTexture(request_.path);
    Finish(texture);
}

void CAsyncLoadTextureWidget::Finish(Texture2D* texture) {
    // Emptied before the call, so a callback that starts a new request isn't run a second time by
    // the Cancel in there.
    if (auto done = std::exchange(request_.done, nullptr)) done(texture);
}

// --- Pictures of records ---

void CAsyncLoadRecordImageWidget::LoadStart(const std::string& path, const std::string& waitPath) {
    SetData({.path = path, .waitPath = waitPath});
}

void CAsyncLoadRecordImageWidget::NoneImage(const std::string& path, const std::string& waitPath) {
    LoadStart(path.empty() ? NoneIconFileName() : path, waitPath.empty() ? NoneIconFileName() : waitPath);
}

void CAsyncLoadCharaImageWidget::SetData(const tCharaBaseParam* record, unsigned rare, int costume,
                                         const std::string& waitPath) {
    NoneImage(record ? IconFileName(*record, rare, costume) : "", waitPath);
}

void CAsyncLoadCharaImageWidget::SetData(const tCharaParam* record, const std::string& waitPath) {
    NoneImage(record ? IconFileName(*record) : "", waitPath);
}

void CAsyncLoadCharaImageWidget::SetData(const tUserCharaOne& chara, const std::string&) {
    SetData(tCharaParam::Find(chara.charaId.c_str()), "");
}

std::string CAsyncLoadCharaIconWidget::IconFileName(const tCharaBaseParam& record, unsigned rare,
                                                    int costume) const {
    return record.GetIconPath(rare, costume);
}

std::string CAsyncLoadCharaIconWidget::IconFileName(const tCharaParam& record) const {
    return record.GetIconPath();
}

std::string CAsyncLoadCharaDexWidget::IconFileName(const tCharaBaseParam& record, unsigned rare,
                                                   int costume) const {
    return record.GetDexIconPath(rare, costume);
}

std::string CAsyncLoadCharaDexWidget::IconFileName(const tCharaParam& record) const {
    return record.GetDexIconPath();
}

void CAsyncLoadsSpaceShipImageWidget::SetData(const tSpaceshipParam* record, const std::string& waitPath) {
    NoneImage(record ? IconFileName(*record) : "", waitPath);
}

// Asked whenever a path is empty, so it serves both as the picture of a missing ship and as the
// one shown while loading.
std::string CAsyncLoadsSpaceShipIconWidget::NoneIconFileName() const {
    return tSpaceshipParam::GetLoadingIconPath();
}

std::string CAsyncLoadsSpaceShipIconWidget::IconFileName(const tSpaceshipParam& record) const {
    return record.GetIconPath();
}

std::string CAsyncLoadsSpaceShipDexWidget::NoneIconFileName() const {
    return tSpaceshipParam::GetLoadingDexPath();
}

std::string CAsyncLoadsSpaceShipDexWidget::IconFileName(const tSpaceshipParam& record) const {
    return record.GetImagePath();
}
