namespace Bravura.Tests;

public class TextTests
{
    static readonly string[] languages =
    [
        "Destroy all spawners before time runs out! 250 coins",
        "¡Destruye los generadores! ¿Otra vez? Año, corazón",
        "Zerstöre alle Brutkästen! Übergröße, „Weiter“",
        "دمّر كل المولدات قبل انتهاء الوقت! 250 عملة",
        "Vernietig alle tankfabrieken! Één munt, reünie",
        "Détruisez les générateurs ! Forêt, cœur, « Noël »",
        "Distruggi tutti i generatori! Perché no? Città",
        "時間切れになる前に生産装置をすべて破壊しよう！ 250コイン",
        "시간이 다 되기 전에 생성기를 모두 파괴하세요! 동전 250개",
        "Destrua todos os geradores! Ação, coração, três",
        "Уничтожьте все генераторы! Съешь ещё булок, №5",
        "Bütün üreteçleri yok et! Işık, İstanbul, çığlık",
        "Phá hủy tất cả các ổ địch! Nhiệm vụ, ẨN NẤP, đường",
    ];

    [Fact]
    public void All_languages_can_be_written()
    {
        using var game = new HeadlessGame();
        game.Spawn(new SceneObject("Camera") { new Camera() });
        Screen.Size = new(1280, 960);
        var canvas = game.Spawn(new SceneObject("Canvas") { new Canvas() });
        for (int i = 0; i < languages.Length; i++)
        {
            float y = -20 - i * 43;
            Stage.Spawn(new SceneObject { new Rect("TL", 20, y, 340, 36, "L"), new Label(languages[i], 14, TextWeight.Medium) { AlignX = -1, Wrap = false } }, canvas);
            Stage.Spawn(new SceneObject { new Rect("TL", 370, y, 400, 40, "L"), new Label(languages[i], 24) { Wrap = false, AlignX = -1, Tint = Color.Parse("#ffd548") } }, canvas);
        }
        game.Frames(1);
        Painter.Save(Painter.Shot(), Path.Combine(AppContext.BaseDirectory, "shots", "languages.png"));
    }
}
