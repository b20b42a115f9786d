#pragma once

#include "parts/Singleton.h"
#include "view/Camera.h"
#include "view/Particles.h"

namespace police {

// The face of the passenger who owns the suitcase in the middle of the scanner's screen.
class NPCImageCheck : public Singleton<NPCImageCheck> {
public:
    // The passengers' faces. OnFirstFrame() sorts them by suitcase: element i is then the owner of suitcase i.
    std::vector<std::shared_ptr<Texture>> touXiang;
    Ref<SpriteRenderer> render;
    Ref<ParticleSystem> effect;                        // plays when the face changes
    Ref<Object> centerPosi;                            // marks place and size of the thief's face after a win
    Ref<Object> criticalEffect, zheZhao;               // `criticalEffect`: sparks around the face; `zheZhao`: dark layer
    Ref<Object> portrait;                              // the thief's live picture, which replaces his drawn face after a win
    std::vector<Ref<Object>> thieves;                  // the figures for this picture, in the order of NPCType
    Ref<Camera> daoluCamera;                           // draws the face over the dark layer

    static std::string GetName(int type);              // name of the suspect with this NPCType; empty if unknown
    void Change(int index);                            // shows the face of the owner of suitcase `index`
    void GameOver();                                   // call after a win: shows the thief's face large and pulsing

    void OnFirstFrame() override;
    static void Describe(Type<NPCImageCheck>& type);

private:
    int nowIndex = 2;
    Vec3 oldScale{1};
};

}  // namespace police
