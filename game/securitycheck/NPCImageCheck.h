#pragma once

#include "parts/Singleton.h"
#include "view/Camera.h"
#include "view/Particles.h"

namespace police {

// The face of the passenger who owns the suitcase in the middle of the screen.
class NPCImageCheck : public Singleton<NPCImageCheck> {
public:
    std::vector<std::shared_ptr<Texture>> touXiang;    // faces of PutDownControlCheck::npc; OnFirstFrame sorts both by suitcase
    Ref<SpriteRenderer> render;
    Ref<ParticleSystem> effect;                        // when the face changes
    Ref<Object> centerPosi;                            // where the thief's face is shown
    Ref<Object> criticalEffect, zheZhao;               // the alarm, and a dark layer behind it
    Ref<Camera> daoluCamera;                           // draws the face over the dark layer

    static std::string GetName(int type);              // by NPCType; part of the face's file name
    void Change(int index);
    void GameOver();                                   // shows the thief's face large and pulsing

    void OnFirstFrame() override;
    static void Describe(Type<NPCImageCheck>& type);

private:
    int nowIndex = 2;
    Vec3 oldScale{1};
};

}  // namespace police
