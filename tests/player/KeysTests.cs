using System.Numerics;
using static Bravura.Game.WeaponTypes;

namespace Bravura.Tests;

/// <summary>Keys press the buttons that are on the screen, and only when these would answer.</summary>
public sealed class KeysTests : IDisposable
{
    public enum Control { Space, Shift, Z, RightMouse, Wheel }
    public enum When { InPlay, BeforeTheButtonsCome, Paused, UnderAMessage, Writing, AfterTheLevel }

    readonly HeadlessGame game = new();
    bool airstrikeAsked;

    public void Dispose() => game.Dispose();

    static WeaponsController Weapons => Gameplay.weaponsController;

    void Begin(float thenWait = 2)
    {
        game.Boot();
        foreach (var weapon in (WeaponTypes[])[shotgun, minigun, cannon]) Profile.WeaponsLevels[(int)weapon] = 1;
        game.StartLevel("99999999", "90000009", "90400009", "90000009", "99999999");
        Gameplay.LastTimeActivatedBulletTime = -1000;
        Gameplay.gameplayUIController.Owner.Bind("AirstrikeButton", () => airstrikeAsked = true);
        game.Run(thenWait);
    }

    void Turn(float notches)
    {
        Controls.Wheel = notches;
        game.Frames(1);
    }

    [Theory]
    [InlineData(false, true, "KeysDrive KeysShoot KeysAutoaim"), InlineData(false, false, "KeysDrive KeysShoot")]
    [InlineData(true, true, "NewTutorTapToMove NewTutorTapToShoot")]
    public void The_pause_menu_tells_how_to_drive_and_shoot_with_the_chosen_controls(bool clicks, bool autoAim, string told)
    {
        game.Boot();
        (Profile.SimpleControlsChosen, Profile.AutoAimEnabled) = (clicks, autoAim);
        game.StartLevel();
        Gameplay.TogglePause();
        Assert.Equal(told.Split(' '), Stage.Find("KeyLegend")!.Children.Select(row => row.Name).TakeWhile(name => name != "KeysNextWeapon"));
    }

    [Fact]
    public void Lesson_and_pause_menu_name_the_same_keys_in_every_language()
    {
        game.StartLevel();
        var texts = LocalizationManager.Instance;
        for (int language = 0; language < texts.GetAvailableLanguages().Count; language++)
        {
            texts.SetCurrentLanguage(language);
            var legend = KeyLegend.New(new());
            string drive = legend.Need<Label>("KeysDrive/Key/Text").Text;
            Assert.Contains(drive, texts.GetPlainText("KeysMoveTutorialDescr").Replace("\u00a0", "").Replace(" ", ""));
            Assert.DoesNotContain(legend.Need<Label>("KeysAirstrike/Key/Text").Text, drive);
        }
    }

    [Theory]
    [InlineData(When.InPlay), InlineData(When.BeforeTheButtonsCome), InlineData(When.Paused), InlineData(When.UnderAMessage)]
    [InlineData(When.Writing), InlineData(When.AfterTheLevel)]
    public void The_keys_of_a_level_work_in_play_and_at_no_other_time(When when)
    {
        Begin(thenWait: when == When.BeforeTheButtonsCome ? 0 : 2);
        if (when == When.Paused) game.Press(Key.Escape);
        else if (when == When.UnderAMessage) Screens.Tell("ThankYouText");
        else if (when == When.Writing)
            Stage.Spawn(new SceneObject("Field") { new Rect("C", 0, 0, 99, 40), new Label(), new TextInput() }, Screens.Root).Need<TextInput>().Focused = true;
        else if (when == When.AfterTheLevel)
        {
            Gameplay.levelGoalTransform = null;
            game.RunUntil(() => Gameplay.levelStateController.GameplayStopped);
        }
        if (when != When.BeforeTheButtonsCome) game.Run(1);

        Assert.Equal(when == When.InPlay ? Enum.GetValues<Control>() : [], Enum.GetValues<Control>().Where(Works).ToArray());
    }

    bool Works(Control control)
    {
        if (control == Control.Wheel)
        {
            Turn(-1);
            return Weapons.selectedWeapon != machinegun;
        }
        var key = Enum.Parse<Key>($"{control}");
        Controls.SetKey(key, down: true);
        game.Frames(1);
        bool works = control switch
        {
            Control.Space => Weapons.SelectorOpen,
            Control.Shift => Gameplay.cameraController.zoomOut,
            Control.Z => airstrikeAsked,
            _ => Gameplay.LastTimeActivatedBulletTime > 0,
        };
        Controls.SetKey(key, down: false);
        game.Frames(works ? 20 : 1);
        Assert.False(Weapons.SelectorOpen || Gameplay.cameraController.zoomOut); // both end when the key is released
        return works;
    }

    [Theory, InlineData(Key.Space, false), InlineData(Key.Shift, false), InlineData(Key.Space, true), InlineData(Key.Shift, true)]
    public void A_key_that_is_held_from_the_start_or_before_works_as_soon_as_its_button_has_come(Key key, bool before)
    {
        if (before) Controls.SetKey(key, down: true);
        Begin(thenWait: 0);
        Controls.SetKey(key, down: true);
        game.Run(2);
        Assert.Equal((key == Key.Space, key == Key.Shift), (Weapons.SelectorOpen, Gameplay.cameraController.zoomOut));
    }

    [Fact]
    public void The_wheel_goes_round_the_weapons_that_have_ammunition()
    {
        Begin();
        Weapons.weaponsAmmo[(int)minigun] = 0;
        foreach (var (notches, weapon) in ((float, WeaponTypes)[])
            [(-1, shotgun), (-1, cannon), (-1, machinegun), (1, cannon), (0.5f, cannon), (0.5f, shotgun)])
        {
            Turn(notches);
            Assert.Equal((weapon, false), (Weapons.selectedWeapon, Weapons.SelectorOpen));
        }
    }

    [Fact]
    public void A_weapon_clicked_while_Space_is_held_is_taken_without_a_shot_and_the_tank_drives_on()
    {
        Begin();
        Controls.SetKey(Key.Space, down: true);
        Controls.SetKey(Key.D, down: true);
        game.Run(0.3f);
        game.Tap(Stage.Find<Button>("CannonButton")!.Owner.Need<Rect>().ScreenPosition, Controls.MouseFinger);
        game.Run(0.3f);
        Assert.Equal((cannon, 1f, false), (Weapons.selectedWeapon, Weapons.GetAmmoPercentageForWeapon(), Weapons.SelectorOpen));
        Assert.True(Gameplay.touchesController.MovementVector.X > 0.9f);
    }

    [Fact]
    public void Escape_closes_the_selector_before_it_pauses()
    {
        Begin();
        game.Tap(Gameplay.gameplayUIController.weapponsButtonScreenPosition);
        game.Run(0.3f);
        game.Press(Key.Escape);
        Assert.Equal((false, false), (Weapons.SelectorOpen, Gameplay.gamePaused));
    }

    [Fact]
    public void The_pointer_is_a_crosshair_over_the_battlefield_only()
    {
        Begin();
        Controls.PointerInWindow = true;
        var field = new Vector2(900, 400);
        Assert.True(IsCrosshairAt(field));
        Assert.Equal(0, Vector2.Distance(field, Gameplay.gameplayUIController.Crosshair.Owner.Need<Rect>().ScreenPosition), 1f);
        Assert.False(IsCrosshairAt(Gameplay.gameplayUIController.weapponsButtonScreenPosition));
        game.Press(Key.Escape);
        Assert.False(IsCrosshairAt(field));
        game.Press(Key.Enter);
        game.Run(0.3f);
        Assert.True(IsCrosshairAt(field));
        game.Load(Scenes.SCENECODE_MAINMENU);
        Assert.False(Controls.PointerDrawn);

        bool IsCrosshairAt(Vector2 point)
        {
            Controls.Pointer = point;
            game.Frames(1);
            return Controls.PointerDrawn;
        }
    }

    [Fact]
    public void Enter_leads_from_the_main_menu_through_the_next_level_and_the_arrows_turn_its_page_away()
    {
        game.Boot();
        (Profile.TutorialCompleted, Profile.WeaponUpgradeMessagePending, Profile.PrizeTutorialShown) = (true, false, true);
        App.levelsContainer.oldAllLevels.allLevels[0] = ["99999", "90409", "99999"];
        Go(Key.Enter, Scenes.SCENECODE_UPGRADES);
        Go(Key.Enter, Scenes.SCENECODE_LEVELSELECTION);
        Go(Key.Right, Scenes.SCENECODE_LEVELSELECTION);
        Go(Key.Enter, Scenes.SCENECODE_LEVELSELECTION);
        Go(Key.Left, Scenes.SCENECODE_LEVELSELECTION);
        Go(Key.Enter, Scenes.SCENECODE_GAMEPLAY);
        game.RunUntil(() => Gameplay.levelStateController.GameplayStopped);
        game.Run(6);
        Go(Key.Enter, Scenes.SCENECODE_UPGRADES);

        void Go(Key key, string scene)
        {
            game.Press(key);
            game.Run(2);
            game.RunUntil(() => Stage.SceneName == scene);
            game.Run(1);
        }
    }
}
