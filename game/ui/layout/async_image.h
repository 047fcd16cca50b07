// Pictures that load in the background. The loader is an invisible child of the image view that it fills; a
// waiting picture shows meanwhile. A new request overtakes the old one, and leaving the image view gives it
// up.
#pragma once

#include <functional>
#include <string>

#include "engine/ui/widgets.h"

struct tCharaBaseParam;
struct tCharaParam;
struct tSpaceshipParam;
struct tUserCharaOne;

class CAsyncLoadTextureWidget : public Widget {
public:
    struct tDataSet {
        int kind = 0;  // 1: the subclass loads by itself
        std::string path, waitPath;
        // Runs once: with the texture, or with null when there is none or the request was given up.
        std::function<void(Texture2D*)> done;
    };

    static CAsyncLoadTextureWidget* create() { return makeRef<CAsyncLoadTextureWidget>(); }
    ~CAsyncLoadTextureWidget() override;
    virtual const char* GetClassName() const { return "CAsyncLoadTextureWidget"; }

    // Before the loader has an image view, the request waits for one.
    void SetData(tDataSet request);
    void Cancel();

    void setParent(Node* parent) override;

protected:
    Widget* createCloneInstance() override { return CreateCloneInstanceUnique(); }
    virtual Widget* CreateCloneInstanceUnique() { return create(); }
    virtual void CompleteData_LoadImagePrev() {}
    virtual void SetLoadWaitImage();
    void Finish(Texture2D* texture);

private:
    void Load();
    void Complete(Texture2D* texture);

    tDataSet request_;
    unsigned token_ = 0;  // answers to earlier requests carry an earlier one
    bool waiting_ = false, loading_ = false;
};

// Pictures of records. Without a record, and while it loads, a stand-in.
class CAsyncLoadRecordImageWidget : public CAsyncLoadTextureWidget {
public:
    void LoadStart(const std::string& path, const std::string& waitPath);
    // Empty names mean the stand-in.
    void NoneImage(const std::string& path, const std::string& waitPath);

protected:
    virtual std::string NoneIconFileName() const = 0;
};

class CAsyncLoadCharaImageWidget : public CAsyncLoadRecordImageWidget {
public:
    using CAsyncLoadTextureWidget::SetData;
    void SetData(const tCharaBaseParam* record, unsigned rare, int costume, const std::string& waitPath);
    void SetData(const tCharaParam* record, const std::string& waitPath);
    void SetData(const tUserCharaOne& chara, const std::string& = "");

protected:
    virtual std::string IconFileName(const tCharaBaseParam& record, unsigned rare, int costume) const = 0;
    virtual std::string IconFileName(const tCharaParam& record) const = 0;
};

class CAsyncLoadCharaIconWidget : public CAsyncLoadCharaImageWidget {
public:
    static CAsyncLoadCharaIconWidget* create() { return makeRef<CAsyncLoadCharaIconWidget>(); }
    const char* GetClassName() const override { return "CAsyncLoadCharaIconWidget"; }

protected:
    Widget* CreateCloneInstanceUnique() override { return create(); }
    std::string NoneIconFileName() const override { return "chara/chr_htn_icon.png"; }
    std::string IconFileName(const tCharaBaseParam& record, unsigned rare, int costume) const override;
    std::string IconFileName(const tCharaParam& record) const override;
};

class CAsyncLoadCharaDexWidget : public CAsyncLoadCharaImageWidget {
public:
    static CAsyncLoadCharaDexWidget* create() { return makeRef<CAsyncLoadCharaDexWidget>(); }
    const char* GetClassName() const override { return "CAsyncLoadCharaDexWidget"; }

protected:
    Widget* CreateCloneInstanceUnique() override { return create(); }
    std::string NoneIconFileName() const override { return "chara/chr_htn_dex.png"; }
    std::string IconFileName(const tCharaBaseParam& record, unsigned rare, int costume) const override;
    std::string IconFileName(const tCharaParam& record) const override;
};

class CAsyncLoadsSpaceShipImageWidget : public CAsyncLoadRecordImageWidget {
public:
    using CAsyncLoadTextureWidget::SetData;
    void SetData(const tSpaceshipParam* record, const std::string& waitPath);

protected:
    virtual std::string IconFileName(const tSpaceshipParam& record) const = 0;
};

class CAsyncLoadsSpaceShipIconWidget : public CAsyncLoadsSpaceShipImageWidget {
public:
    static CAsyncLoadsSpaceShipIconWidget* create() { return makeRef<CAsyncLoadsSpaceShipIconWidget>(); }
    const char* GetClassName() const override { return "CAsyncLoadsSpaceShipIconWidget"; }

protected:
    Widget* CreateCloneInstanceUnique() override { return create(); }
    std::string NoneIconFileName() const override;
    std::string IconFileName(const tSpaceshipParam& record) const override;
};

class CAsyncLoadsSpaceShipDexWidget : public CAsyncLoadsSpaceShipImageWidget {
public:
    static CAsyncLoadsSpaceShipDexWidget* create() { return makeRef<CAsyncLoadsSpaceShipDexWidget>(); }
    const char* GetClassName() const override { return "CAsyncLoadsSpaceShipDexWidget"; }

protected:
    Widget* CreateCloneInstanceUnique() override { return create(); }
    std::string NoneIconFileName() const override;
    std::string IconFileName(const tSpaceshipParam& record) const override;
};
