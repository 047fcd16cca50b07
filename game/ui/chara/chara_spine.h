// Characters and enemies: a skeleton with its scripts and the effects on its bones.
#pragma once

#include "game/ui/chara/bone_effects.h"
#include "game/ui/chara/chara_base.h"

class CCharaOriginalStatus;
class CVexaOutlineSpine;
struct tUserCharaOne;

class CCharaSpine : public CCharaBase {
public:
    // In the order in which the skeletons list them.
    enum class eAnime { Idle, Win, Damage, Dead, Attack, Attack2, SpAttack, Run, Appear };

    static CCharaSpine* create() { return makeRef<CCharaSpine>(); }
    // A boss for the enemies that are one; null for a null record.
    static CCharaSpine* create(const tEnemyParam* enemy, unsigned variant);
    CCharaSpine();
    ~CCharaSpine() override;
    bool init() override;
    const char* GetClassName() const override { return "CCharaSpine"; }

    // Once. False for an unknown character, which then stays empty.
    bool Load(const char* id, unsigned variant = 0);
    bool Load(const tCharaParam* chara, unsigned variant = 0);
    bool Load(const tEnemyParam* enemy, unsigned variant = 0);
    // The personality shows in the size.
    virtual void SetOption(const CCharaOriginalStatus& status);
    virtual void SetOption(const tUserCharaOne& chara);

    void Update(float time) override;
    void AttackUnique() override;
    void Damage() override { Damage(true); }
    virtual void Damage(bool withAction);

    virtual void PlayAnime(eAnime anime, bool loop, bool mix) { Play(number(anime), loop, mix ? 0.2f : 0); }
    virtual void StopAnime();
    void ShadowEnable(bool on) override;
    void ShadowVec(Vec3 direction) override;
    virtual void EffectEnable(bool on) { effectsEnabled_ = on; }
    bool EffectEnable() const { return effectsEnabled_; }
    void setColor(Color3 color) override;
    void setScale(float x, float y) override;
    using CCharaBase::setScale;
    CVexaOutlineSpine* GetSpine() const { return spine_.get(); }
    bool HasSecondAttack() const { return highestAttack_ == kSecondAttack; }
    // A scripted event that belongs to the special attack: it is called off when the character falls during
    // it.
    void SetSpAttackEvent(unsigned handle) { spAttackEvent_ = handle; }

    // --- What the scripts ask for ---
    void SetScriptScale(float scale) override;
    float GetNodeScale() const override { return getScale(); }
    void AttackAnimeNum(unsigned count) override;
    void SetDeadOpacity(uint8_t opacity, float seconds) override;
    void AddSpineEffect(const char* event, const char* bone, const char* file, const tBonePlace& place,
                        tEffectFlags flags) override;
    void SpineAbnormalEffect(const char* bone, const tBonePlace& place, bool follow) override;
    void AddSpineParticle(const char* key, const char* bone, const char* file, const tBonePlace& place,
                          tEffectFlags flags) override;
    void PlaySpineParticle(const char* key, bool autoRelease) override;
    void StopSpineParticle(const char* key) override { effects_.StopParticle(key); }

protected:
    // What an action does with the skeleton; bosses have a table of their own.
    struct ActionRow {
        eAction action;
        int animation;  // kNoAnimation: none
        bool loop;
        float mix;
        const char* script;
    };
    static constexpr int number(eAnime anime) { return static_cast<int>(anime); }
    static constexpr int kIdle = 0, kNoAnimation = -1, kNextAttack = -2;
    virtual std::vector<ActionRow> GetActions() const;
    virtual void InitializeShader();
    virtual void AnalyzeModel() {}
    virtual void CallbackSpineComplete(int track, int loops);
    virtual void CallbackSpineEvent(int track, spEvent* event);
    void Play(int animation, bool loop, float mix);
    void DeadUnique() override;
    // Or stays as it fell.
    virtual bool FadesInDeath() const { return true; }
    void StartFade(float from, float to, float seconds);
    // Of a fade that has just ended, true once.
    bool UpdateFade();

private:
    bool LoadModel(unsigned variant);
    void InitializeState();
    // What every action begins with: the last one leaves nothing behind.
    void AwakeMustFunc();
    void Begin(const ActionRow& row);

    RefPtr<CVexaOutlineSpine> spine_;
    CBoneEffects effects_;
    bool effectsEnabled_ = true, silhouetteByAction_ = false;
    unsigned spAttackEvent_ = 0;
    float personalityScale_ = 1, scriptScale_ = 1;
    static constexpr int kFirstAttack = int(eAnime::Attack), kSecondAttack = int(eAnime::Attack2);
    int nextAttack_ = kFirstAttack, highestAttack_ = kFirstAttack;
    uint8_t deadOpacity_ = 1;
    float deadSeconds_ = 1;
    struct {
        float from = 1, to = 1, seconds = 0, elapsed = 0;
        bool runs = false;
    } fade_;
};
