#pragma once

#include "parts/Singleton.h"
#include "view/Camera.h"
#include "view/Particles.h"

namespace police {

// The picture of whoever owns the suitcase in the middle of the screen.
class NPCImageCheck : public Singleton<NPCImageCheck> {
public:
    std::vector<std::shared_ptr<Texture>> touXiang;    // the faces by NPCType; from the first frame on by suitcase
    Ref<SpriteRenderer> render;
    Ref<ParticleSystem> effect;                        // when it changes
    Ref<Object> centerPosi;                            // where it ends up
    Ref<Object> criticalEffect, zheZhao;               // the alarm, and a shade behind it
    Ref<Camera> daoluCamera;                           // sees it before the shade

    static std::string GetName(int type);              // by NPCType; its face is called so
    void Change(int index);
    void GameOver();                                   // it is the thief: large, in the middle, beating

    void OnFirstFrame() override;
    static void Describe(Type<NPCImageCheck>& type);

private:
    int nowIndex = 2;
    Vec3 oldScale{1};
};

}  // namespace police
