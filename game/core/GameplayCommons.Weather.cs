using static Bravura.Game.EffectsSpawner.EffectsSpawnerPreset;
using static Bravura.Game.TileMap.TilesType;

namespace Bravura.Game;

// The weather of a level, and the cover under which it is built
public partial class GameplayCommons
{
    SceneObject? loadingCover;

    /// <summary>Chooses the weather and creates the effects. Once.</summary>
    public void InitializeEffectsSpawner(TileMap.TilesType tilesType)
    {
        if (effectsSpawner != null) return;
        isRaining = false;
        float chance = Session is { } match ? new Random(match.LevelSeed).Next(0, 10_000) / 10_000f : Dice.Value; // alike for all players
        bool allKinds = GlobalCommons.newParticleEffectsEnabled || Session != null; // in a match, players with different looks must see the same weather
        var preset = ChooseWeather(tilesType, chance, allKinds, Mode == GameplayMode.TutorialLevel);
        if (Session != null && Session.GetRoomProperty(NetplayMultiplayerController.RoomPropsKey_Weather) is not true) preset = GameplayNoWeather;
        effectsSpawner = new(preset, tilesType);
    }

    internal static EffectsSpawner.EffectsSpawnerPreset ChooseWeather(TileMap.TilesType season, float chance, bool newEffects, bool tutorial) =>
        (season, newEffects) switch
        {
            (SummerTiles, true) when tutorial => GameplayWithStormyWindGreenLeaves,
            (SummerTiles, true) => chance switch
            {
                < 0.2f => GameplayWithStormyWindGreenLeaves,
                < 0.4f => GameplayWithStormyWindNoLeaves,
                < 0.6f => GameplayWindy,
                < 0.8f => GameplayWithRain,
                _ => GameplayNoWeather,
            },
            (WinterTiles, true) => chance switch
            {
                < 0.25f => GameplayWithStormyWindNoLeaves,
                < 0.5f => GameplayWindy,
                < 0.75f => GameplayWithSnow,
                _ => GameplayNoWeather,
            },
            (DesertTiles, true) => chance switch
            {
                < 0.25f => GameplayWithStormyWindYellowLeaves,
                < 0.5f => GameplayWithStormyWindNoLeaves,
                < 0.75f => GameplayWindy,
                _ => GameplayNoWeather,
            },
            (SummerTiles, false) when chance < 0.2f => GameplayWithRain,
            (WinterTiles, false) when chance < 0.2f => GameplayWithSnow,
            _ => GameplayNoWeather,
        };

    void ShowLoadingSign()
    {
        if (App.GetPauseItemsGO?.Copy() is not { } cover) return;
        loadingCover = Stage.Spawn(cover, canvas.Owner);
        var image = loadingCover.Need<Picture>("LoadingImage");
        // The cover is a copy of this run's first loading screen, where the picture may have stood elsewhere or been hidden.
        (image.Rect.Position, image.Alpha) = (LoadingSceneController.ImagePlace, 1);
        loadingCover.Write("TipText", LoadingSceneController.GetCurrentTankmanPhrase());
        loadingCover.Need<Label>("TipText").Alpha = 1;
        var mascot = loadingCover.Need<Picture>("TankmanImage");
        mascot.Enabled = !LevelResultsController.REMOVE_TANKMAN;
        mascot.Alpha = loadingCover.Need<Picture>("TipBubble").Alpha = Mode == GameplayMode.TutorialLevel ? 0 : 1;
    }

    /// <summary>The loading picture, the mascot and the tip drop away one after the other.</summary>
    public void RemoveLoadingSign()
    {
        if (loadingCover == null) return;
        Drop("LoadingImage", 0);
        Drop("TankmanImage", 0.2f);
        Drop("TipBubble", 0.4f);
        Drop("TipText", 0.4f).Then(loadingCover.Destroy);

        Tween Drop(string part, float delay)
        {
            var widget = loadingCover!.Need<Widget>(part);
            widget.Rect.MoveYTo(widget.Rect.Position.Y - 70, 0.5f).Ease(Ease.InCubic).Delay(delay);
            return widget.FadeTo(0, 0.5f).Ease(Ease.InCubic).Delay(delay);
        }
    }
}
