// Holds one skeleton and plays its animations by number. Characters take theirs from the cache
// (spine_cache.h) and give it back. Without its files the holder stays empty, shows nothing and bears
// everything.
#pragma once

#include "game/ui/chara/spine.h"

class CVexaSpine : public Node {
public:
    // How the figure is drawn.
    enum eShader : unsigned {
        kNormal,
        kTinted,
        kTintedFixed,
        kSilhouette,
        kGlowing,
        kPlain,
        kNoShader = ~0u
    };

    static CVexaSpine* create() { return makeRef<CVexaSpine>(); }
    virtual const char* GetClassName() const { return "CVexaSpine"; }
    // Once; later calls do nothing.
    void createWithFile(const std::string& path, const std::string& atlasPath);

    // Numbers out of range play the nearest one. With a mix the last animation fades into it.
    void Play(int animation, bool loop, float mixSeconds);
    int GetLastPlayed() const { return last_; }
    void Stop(bool unschedule);
    void Restart();

    Rect CalcRect();
    const Rect& GetRect() const { return rect_; }
    Bone* FindBone(std::string_view name) const;
    // Puts a node where the bone is.
    static void ConvertToBone(const Bone* bone, Node* node);

    void SetEndListener(Callback<void(int)> listener);
    void SetCompleteListener(Callback<void(int, int)> listener);
    void SetEventListener(Callback<void(int, spEvent*)> listener);
    void SetAfterUpdateListener(std::function<void(Spine*)> listener);

    void SetShader(unsigned shader, bool force);
    virtual void ResetShader() { SetShader(shader_, true); }
    static void ReleaseShader();  // of all holders

    void SetModelColor(Color3 color);
    void SetModelOpacity(uint8_t opacity);
    void setColor(Color3 color) override;
    void setOpacity(uint8_t opacity) override;

    // As new, for the next character.
    virtual void Reset();
    Spine* GetSpine() const { return spine_.get(); }

protected:
    void Hold(Spine* spine);

private:
    RefPtr<Spine> spine_;
    std::vector<std::string> names_;
    int last_ = 0;
    unsigned shader_ = kNoShader;
    Rect rect_;
};

class CVexaOutlineSpine : public CVexaSpine {
public:
    static CVexaOutlineSpine* create() { return makeRef<CVexaOutlineSpine>(); }
    const char* GetClassName() const override { return "CVexaOutlineSpine"; }
    void createWithFile(const std::string& path, const std::string& atlasPath,
                        const std::string& outlinePath);

    void OutLineEnable(bool enabled);
    void ShadowEnable(bool enabled);
    void ShadowVec(Vec3 direction);
    void ResetShader() override;
    void Reset() override;

private:
    RefPtr<COutlineSpine> outlined_;
};
