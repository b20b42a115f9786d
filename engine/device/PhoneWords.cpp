#include "device/PhoneWords.h"

#include <algorithm>

#include "device/Phone.h"

namespace engine {

constexpr Words AllWords[] = {
    {"en", "Leave the game?", "Leave", "Play on", "There is no app for this here.",
     "May the game use this?", "Allow", "Not now", "Microphone", "Camera", "Files"},
    {"zh", "要退出游戏吗？", "退出", "继续玩", "这里没有可以打开它的应用。",
     "允许游戏使用吗？", "允许", "暂不", "麦克风", "相机", "文件"},
    {"zht", "要退出遊戲嗎？", "退出", "繼續玩", "這裡沒有可以打開它的應用程式。",
     "允許遊戲使用嗎？", "允許", "暫不", "麥克風", "相機", "檔案"},
    {"fr", "Quitter le jeu ?", "Quitter", "Continuer", "Aucune application ne peut ouvrir ceci.",
     "Le jeu peut-il l’utiliser ?", "Autoriser", "Plus tard", "Microphone", "Appareil photo", "Fichiers"},
    {"es", "¿Salir del juego?", "Salir", "Seguir", "Aquí no hay ninguna aplicación para esto.",
     "¿Puede usarlo el juego?", "Permitir", "Ahora no", "Micrófono", "Cámara", "Archivos"},
    {"pt", "Sair do jogo?", "Sair", "Continuar", "Não há aplicativo para isso aqui.",
     "O jogo pode usar isto?", "Permitir", "Agora não", "Microfone", "Câmera", "Arquivos"},
    {"ar", "هل تريد الخروج من اللعبة؟", "خروج", "متابعة", "لا يوجد تطبيق لهذا هنا.",
     "هل تسمح للعبة باستخدامه؟", "سماح", "ليس الآن", "الميكروفون", "الكاميرا", "الملفات"},
    {"ko", "게임을 나갈까요?", "나가기", "계속하기", "이것을 열 앱이 없습니다.",
     "게임에서 사용해도 될까요?", "허용", "나중에", "마이크", "카메라", "파일"},
    {"id", "Keluar dari permainan?", "Keluar", "Lanjut", "Tidak ada aplikasi untuk ini di sini.",
     "Boleh dipakai permainan?", "Izinkan", "Nanti", "Mikrofon", "Kamera", "Berkas"}};

const Words& PhoneWords() {
    auto known = std::ranges::find(AllWords, phone.language, &Words::language);
    return known == std::end(AllWords) ? AllWords[0] : *known;
}

}  // namespace engine
