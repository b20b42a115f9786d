/*
 * Holds the town's spoken lines as one macro list and turns it into an enum. The list takes three
 * macros as parameters, and whoever expands it decides what an entry becomes: here an enum value,
 * in Describe a registration with name and clip. Both come from the same list, so a new line needs
 * one entry and nothing else. The clip codes are only pasted or turned into text, never used as
 * numbers; that is why codes such as 00008, which is no valid octal number, can stand there.
 */
#pragma once

#include "memory/Prelude.h"

// All spoken lines of the town, in the order of GuideSoundEnum. Each entry becomes a value of that enum: LINE(name, clip) is
// named after the spoken words, CLIP(clip) after its clip. LETTER(letter, code) becomes two values, because both officers speak
// the letter. Clips with "_Q" are spoken by or to officer Tavik, with "_M" by or to officer Nisha.
#define TOWN_GUIDE_SOUNDS(LETTER, LINE, CLIP) \
    LETTER(A, 01102) LETTER(B, 01103) LETTER(C, 01104) LETTER(D, 01105) LETTER(E, 01110) LETTER(F, 01111) \
    LETTER(G, 01112) LETTER(H, 02103) LETTER(I, 02104) LETTER(J, 02105) LETTER(K, 02106) LETTER(L, 02111) \
    LETTER(M, 02112) LETTER(N, 02113) LETTER(O, 03102) LETTER(P, 03103) LETTER(Q, 03104) LETTER(R, 03109) \
    LETTER(S, 03110) LETTER(T, 03111) LETTER(U, 04102) LETTER(V, 04103) LETTER(W, 04104) LETTER(X, 04106) \
    LETTER(Y, 04107) LETTER(Z, 04108) \
    LINE(收到马上就到塔维, 00001_Q) LINE(收到马上就到妮莎, 00001_M) LINE(奎洛嘟嘟嘟塔维, 00002_Q) \
    LINE(奎洛嘟嘟嘟妮莎, 00002_M) CLIP(00003_Q) CLIP(00003_M) LINE(呼叫呼叫超人塔维我需要你的帮助, 00004_Q) \
    LINE(呼叫呼叫仙女妮莎我需要你的帮助, 00004_M) LINE(超人塔维有字母掉进陷阱了快来看看吧, 00005_Q) \
    LINE(仙女妮莎有字母掉进陷阱了快来看看吧, 00005_M) LINE(蒙铎塔维帮我买点东西吧, 00006_Q) \
    LINE(蒙铎妮莎帮我买点东西吧, 00006_M) LINE(哎呀有捣蛋的字母闯进超市啦塔维, 00007) \
    LINE(哎呀有捣蛋的字母闯进超市啦妮莎, 00007_M) LINE(超人塔维又有字母来超市捣乱了人家该怎么办, 00008) \
    LINE(仙女妮莎又有字母来超市捣乱了人家该怎么办, 00008_M) LINE(字母在果园里遇到了危险我救不了他们塔维, 00009) \
    LINE(字母在果园里遇到了危险我救不了他们妮莎, 00009_M) LINE(小小超人割草机自己动起来了快帮帮我吧, 00010) \
    LINE(小小仙女割草机自己动起来了快帮帮我吧, 00010_M) LINE(刺猬塔维帮我买点东西吧, 00011_Q) \
    LINE(刺猬妮莎帮我买点东西吧, 00011_M) LINE(超人塔维来帮我种果树吧, 00012_Q) LINE(仙女妮莎来帮我种果树吧, 00012_M) \
    LINE(超人塔维我家果树长了好多虫子呀快来帮帮我吧, 00013_Q) LINE(仙女妮莎我家果树长了好多虫子呀快来帮帮我吧, 00013_M) \
    LINE(超人塔维我刚摘了好多水果帮我卖一下吧, 00014_Q) LINE(仙女妮莎我刚摘了好多水果帮我卖一下吧, 00014_M) \
    LINE(小小超人我家好像进了小偷快来帮帮我, 00015) LINE(超人塔维字母打起来了快来阻止他们, 00016) \
    LINE(河马塔维帮我买点东西吧, 00017_Q) LINE(河马妮莎帮我买点东西吧, 00017_M) CLIP(00018) \
    LINE(我是勇敢的塔维我们一起寻找走失的字母守护小镇和平吧, 00019_Q) \
    LINE(我是聪明的妮莎我们一起寻找走失的字母守护小镇和平吧, 00019_M) CLIP(00020_Q) CLIP(00020_M) \
    LINE(我们去找蒙铎吧, 00021) CLIP(00022) CLIP(00023) CLIP(00024) CLIP(00025) LINE(这里有很多卡片进去看看吧, 00026) \
    LINE(点击卡片就能唤醒卡片了哦, 00027) CLIP(00028) LINE(卡片都唤醒好了唤醒好了就快来帮忙, 00029) CLIP(00030) \
    CLIP(00031) CLIP(00032) LINE(能量球不够哦快去完成任务获取更多的能量球吧, 00033) CLIP(00034_Q) \
    LINE(塔维饿坏了快给他补充能量吧, 00035_Q) LINE(妮莎饿坏了快给他补充能量吧, 00035_M) \
    LINE(超人塔维又到了种果树的季节了来帮帮我吧, 00036_Q) LINE(仙女妮莎又到了种果树的季节了来帮帮我吧, 00036_M) \
    LINE(超人塔维来果园帮我灭虫卖水果吧, 00037_Q) LINE(仙女妮莎来果园帮我灭虫卖水果吧, 00037_M) CLIP(00038) CLIP(00039) \
    CLIP(00040) LINE(现在要唤醒哪张卡片呢, 00041) LINE(快来唤醒EFG吧, 00042) LINE(出发喽小小超人哪里需要去哪里, 00043) \
    CLIP(00044) CLIP(01101_Q) CLIP(01101_M) CLIP(01106_Q) CLIP(01106_M) CLIP(01107_Q) CLIP(01107_M) CLIP(01108_Q) \
    CLIP(01108_M) CLIP(01109_Q) CLIP(01109_M) CLIP(01113_Q) CLIP(01113_M) CLIP(01114_Q) CLIP(01114_M) CLIP(01115_Q) \
    CLIP(01115_M) CLIP(01116_Q) CLIP(01116_M) CLIP(02101_Q) CLIP(02101_M) CLIP(02102_Q) CLIP(02102_M) CLIP(02107_Q) \
    CLIP(02107_M) CLIP(02108_Q) CLIP(02108_M) CLIP(02109_Q) CLIP(02109_M) CLIP(02110_Q) CLIP(02110_M) CLIP(02114_Q) \
    CLIP(02114_M) CLIP(02115_Q) CLIP(02115_M) CLIP(03101_Q) CLIP(03101_M) CLIP(03105_Q) CLIP(03105_M) CLIP(03106_Q) \
    CLIP(03106_M) CLIP(03107_Q) CLIP(03107_M) CLIP(03108_Q) CLIP(03108_M) CLIP(03112_Q) CLIP(03112_M) CLIP(04101_Q) \
    CLIP(04101_M) CLIP(04105_Q) CLIP(04105_M) CLIP(04109_Q) CLIP(04109_M) CLIP(04110_Q) CLIP(04110_M) CLIP(07001_Q) \
    CLIP(07002_Q) CLIP(07003_Q) CLIP(07001_M) CLIP(07002_M) CLIP(07003_M) CLIP(07004_Q) CLIP(07005_Q) CLIP(07006_Q) \
    CLIP(07004_M) CLIP(07005_M) CLIP(07006_M) CLIP(07007_2) CLIP(07007_3) CLIP(07007_5) CLIP(07008) CLIP(07009_Q) \
    CLIP(07010_Q) CLIP(07011_Q) CLIP(07012_Q) CLIP(07009_M) CLIP(07010_M) CLIP(07011_M) CLIP(07012_M) CLIP(07013_Q) \
    CLIP(07014_Q) CLIP(08001_Q) CLIP(08002_Q) CLIP(08003_Q) CLIP(08004_Q) CLIP(08005_Q) CLIP(08006_Q) CLIP(07013_M) \
    CLIP(07014_M) CLIP(08001_M) CLIP(08002_M) CLIP(08003_M) CLIP(08004_M) CLIP(08005_M) CLIP(08006_M)

namespace police::town {

// Most lines come twice: for Tavik, then for Nisha. Utility::GetEnumDescription returns the name of a value's clip.
enum class GuideSoundEnum {
    // Has the value 0, so a value-initialised GuideSoundEnum is Null. It isn't in the list, so
    // Describe registers it separately, without a clip.
    Null,
// The code isn't used here. The 26 letters take the values 1 to 52: A has 1 and 2, C has 5 and 6.
// These macros are undefined again after the enum, so that Describe can define them differently.
#define LETTER(letter, code) letter##塔维, letter##妮莎,
#define LINE(name, clip) name,
// An identifier can't begin with a digit, so 00003_Q becomes _00003_Q.
#define CLIP(clip) _##clip,
    // The values follow the order of the list: the first LINE entry gets 53. An entry inserted in
    // the middle raises all later values by one, or by two for a LETTER, while one added at the
    // end leaves the others as they are. Two entries with the same name don't compile.
    TOWN_GUIDE_SOUNDS(LETTER, LINE, CLIP)
#undef LETTER
#undef LINE
#undef CLIP
};
// For a CLIP entry the registered name has the underscore and the clip doesn't: "_00003_Q" and
// "00003_Q".
void Describe(EnumType<GuideSoundEnum>& type);

}  // namespace police::town
