namespace Bravura.Game;

/// <summary>Short lines of text about what was gained or who hit whom. The newest is the lowest; it pushes the others up.</summary>
public class GameplayTextMessagesController(SceneObject holder)
{
    public enum GameplayTextIconType
    {
        machinegun, shotgun, minigun, cannon, homingRocket, mines, guidedRocket, laser, railgun, suicide,
        gold, random, ricochet, triple, shocker, armor = 50, speed = 51,
    }

    const int MaxMessages = 4;
    const float IconPlace = 27.5f, TextPlace = 55; // from the end of the main text

    readonly List<GameplayTextMessageTracker> TextMessageTrackers = []; // oldest first

    public static GameplayTextIconType WeaponTypeToGameplayTextIconType(WeaponTypes weaponType) => (GameplayTextIconType)weaponType;
    public static WeaponTypes? GameplayTextIconTypeToWeaponType(GameplayTextIconType icon) =>
        (int)icon <= (int)Enum.GetValues<WeaponTypes>().Max() ? (WeaponTypes)icon : null;

    /// <param name="secondMessageText">Stands behind the icon. Without it there is no icon either.</param>
    public void ShowMessage(string messageText, string? secondMessageText = null, GameplayTextIconType gameplayTextIconType = GameplayTextIconType.machinegun)
    {
        if (Mode == GameplayMode.SkirmishLevel && !Gameplay.LevelFullyInitialized) return;

        var line = Templates.GameplayTextMessage.Spawn(holder);
        var text = line.Need<Label>();
        text.Text = messageText;
        var icon = line.Need<Picture>("WeaponImage");
        var secondText = line.Need<Label>("SecondTextField");
        if (secondMessageText == null)
        {
            icon.Owner.Destroy();
            secondText.Owner.Destroy();
        }
        else
        {
            secondText.Text = secondMessageText;
            var sprites = App.Sprites;
            var weapon = GameplayTextIconTypeToWeaponType(gameplayTextIconType);
            icon.Sprite = weapon is { } type ? sprites.GetWeaponSprite(type) : sprites.GetSpriteForGameplayTextIcon(gameplayTextIconType);
            float end = messageText == "" ? 0 : text.PreferredWidth;
            if (weapon is null or WeaponTypes.suicide) // the second text alone: upgrades, and deaths without a killer
            {
                text.Text = "";
                end = IconPlace;
            }
            icon.Rect.Position = icon.Rect.Position with { X = end + IconPlace };
            secondText.Rect.Position = new(end + TextPlace, 0);
        }

        var tracker = new GameplayTextMessageTracker(line);
        foreach (var older in TextMessageTrackers) older.BumpUpwards();
        TextMessageTrackers.Add(tracker);
    }

    /// <summary>For the rest of the level.</summary>
    public void Hide() => holder.Active = false;

    /// <summary>Once a frame.</summary>
    public void Update()
    {
        for (int i = TextMessageTrackers.Count - 1; i >= 0; i--)
        {
            var tracker = TextMessageTrackers[i];
            tracker.Update();
            if (i < TextMessageTrackers.Count - MaxMessages) tracker.Disappear();
            if (tracker.Gone) TextMessageTrackers.RemoveAt(i);
        }
    }

    [Template("Templates/UI/Ingame/GameplayTextMessage")]
    static SceneObject Line() => new("GameplayTextMessage")
    {
        new Rect("L", 36.26f, 0, 0, 30, "L"),
        new Group(),
        new Label("", 20) { AlignX = -1 },
        new SceneObject("WeaponImage") { new Rect("L", IconPlace, 0, 36, 36), new Picture("weapon-shotgun") },
        new SceneObject("SecondTextField") { new Rect("L", TextPlace, 0, 0, 30, "L"), new Label("", 20) { AlignX = -1 } },
    };
}

/// <summary>The life of one line.</summary>
public class GameplayTextMessageTracker
{
    const float Lifetime = 2; // seconds, also while the game is paused
    const float FadeIn = 0.33f, FadeOut = 0.5f, Climb = 0.2f, LineHeight = 30;

    readonly Group GroupOpacity;
    readonly Rect LineRect;
    readonly double SpawnedTimestamp = Clock.UnscaledTime;
    bool IsDisappearing;

    public bool Gone => !LineRect.IsAlive();

    public GameplayTextMessageTracker(SceneObject line)
    {
        (GroupOpacity, LineRect) = (line.Need<Group>(), line.Need<Rect>());
        GroupOpacity.Alpha = 0;
        GroupOpacity.FadeTo(1, FadeIn);
    }

    public void Update()
    {
        if (Clock.UnscaledTime - SpawnedTimestamp > Lifetime) Disappear();
    }

    public void Disappear()
    {
        if (IsDisappearing) return;
        IsDisappearing = true;
        GroupOpacity.FadeTo(0, FadeOut).Then(LineRect.Owner.Destroy);
    }

    public void BumpUpwards()
    {
        if (Gone) return;
        Tween.KillAll(LineRect, complete: true); // a climb that still runs ends where it would have
        LineRect.MoveYTo(LineRect.Position.Y + LineHeight, Climb);
    }
}
