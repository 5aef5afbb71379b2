using static Bravura.Game.BonusController.BonusType;

namespace Bravura.Game;

// Hit points, ammunition and timed bonuses; the texts that tell of combos and coins
public partial class GameplayUIController
{
    const int multipleBarsCount = 10;
    const float SegmentShare = 0.7f; // of its cell
    const float PopUpTime = 0.1f, PopUpInterval = 0.05f; // seconds

    /// <summary>The bar of hit points falls faster at first and slower near the end.</summary>
    public static float hpIndicatorPowFactor = 1.5f;

    // --- ten segments, lit or dark ---

    Picture[] playerHPBars = [], playerAmmoBars = []; // lowest first

    void StartBars()
    {
        playerHPBars = FillBars(Owner.Need<Picture>("PlayerHPBar"));
        playerAmmoBars = FillBars(Owner.Need<Picture>("PlayerAmmoBar"));
        timedBonuses =
        [
            new(Owner, "DoubleDamage", () => Gameplay.levelStateController.doubleDamageActive,
                () => Gameplay.levelStateController.GetActiveBonusPercentage(doubleDamageBonus)),
            new(Owner, "Freeze", () => Gameplay.levelStateController.freezeActive, () => Gameplay.levelStateController.GetActiveBonusPercentage(freezeBonus)),
            new(Owner, "Invisibility", () => Gameplay.levelStateController.IsInvisibilityActive,
                () => Gameplay.levelStateController.GetActiveBonusPercentage(invisibilityBonus)),
            new(Owner, "BulletTime", () => Gameplay.BulletTimeActive, () => Gameplay.BulletTimePercentage)
            {
                PlayWearoffSound = () => Sound.playGameplaySound(Sounds.BulletTimeWearoff),
            },
        ];
    }

    static Picture[] FillBars(Picture referenceBar)
    {
        float cell = referenceBar.Rect.SizeDelta.X / multipleBarsCount, width = cell * SegmentShare;
        float step = cell + (cell - width) / (multipleBarsCount + 1);
        var bars = new Picture[multipleBarsCount];
        for (int i = 0; i < bars.Length; i++)
        {
            var bar = referenceBar.Owner.Copy();
            bar.Name = $"{referenceBar.Owner.Name}SmallBar{i}";
            referenceBar.Owner.Parent!.Add(bar);
            var rect = bar.Need<Rect>();
            rect.SizeDelta = rect.SizeDelta with { X = width };
            rect.Position += new Vector2(step * i, 0);
            bars[i] = bar.Need<Picture>();
        }
        referenceBar.Enabled = false;
        return bars;
    }

    public static float GetTargetFillAmount(float hitPoints) => MathF.Pow(hitPoints, hpIndicatorPowFactor);

    /// <summary>0 to 1.</summary>
    public void UpdatePlayerHP(float fraction) => Show(playerHPBars, GetTargetFillAmount(fraction), ammo: false);

    /// <summary>0 to 1.</summary>
    public void UpdatePlayerAmmo(float fraction) => Show(playerAmmoBars, fraction, ammo: true);

    static void Show(Picture[] bars, float value, bool ammo)
    {
        float threshold = 0, delay = 0;
        foreach (var bar in bars)
        {
            bool lit = value > 0 && value >= threshold;
            threshold += 1f / multipleBarsCount; // adds up to a hair above 0.9, so that 0.9 lights nine
            if (lit == bar.Enabled) continue;
            bar.Enabled = lit;
            if (lit)
            {
                Tween.KillAll(bar.Owner);
                var size = bar.Owner.LocalScale;
                bar.Owner.LocalScale = size with { Y = 0 };
                bar.Owner.ScaleTo(size with { Y = 1 }, PopUpTime).Delay(delay).Unscaled();
                delay += PopUpInterval;
            }
            else if (DebugFlags.assetCreationMode) continue;
            else if (ammo) Gameplay.effectsSpawner?.SpawnOverUIAmmoBarFlyoffEffect(bar.Owner.Position);
            else Gameplay.effectsSpawner?.SpawnOverUIHPBarFlyoffEffect(bar.Owner.Position);
        }
    }

    // --- timed bonuses ---

    sealed class TimedBonus(SceneObject display, string name, Func<bool> isRunning, Func<float> left)
    {
        public readonly SceneObject Plate = display.Need($"{name}BonusBG"), TimeBar = display.Need($"{name}BonusTimeBar");
        public Action PlayWearoffSound = Sound.PlayBonusWearoffSound;
        public bool IsRunning => isRunning();
        public float Left => left();
    }

    TimedBonus[] timedBonuses = [];

    void UpdateTimedBonuses()
    {
        foreach (var bonus in timedBonuses)
        {
            bool running = bonus.IsRunning;
            if (running) bonus.TimeBar.LocalScale = bonus.TimeBar.LocalScale with { X = bonus.Left };
            else if (bonus.Plate.Active && !Gameplay.levelStateController.GameplayStopped)
            {
                Effects.CreateFlareEffect(bonus.Plate.Position);
                bonus.PlayWearoffSound();
            }
            bonus.Plate.Active = running;
        }
    }

    // --- combos and coins ---

    const int FullShake = 80, ShakeFading = 10; // a frame
    const float TextFading = 3; // a second
    const float profitShowTimeout = 2; // seconds
    const float BGPlatesMaxAlpha = 0.25f;
    static readonly Vector2 PlateMargin = new(12, 0);

    sealed class ShakingText(SceneObject display, string name, float shift, float turn)
    {
        readonly Label text = display.Need<Label>(name);
        readonly Picture plate = display.Need<Picture>($"{name}BG");
        readonly Vector2 home = display.Need<Rect>(name).Position;
        int shakeFactor;

        public void Shake() => shakeFactor = FullShake;

        public float Alpha
        {
            get => text.Alpha;
            set
            {
                text.Alpha = value;
                plate.Alpha = MathF.Min(value, BGPlatesMaxAlpha);
                text.Enabled = plate.Enabled = value != 0;
            }
        }

        public void Write(int number, string words)
        {
            text.Text = LocalizationManager.Instance.ApplyArabicFix ? $"{words}{number}" : $"{number}{words}";
            plate.Rect.SizeDelta = new Vector2(text.PreferredWidth, text.PreferredHeight) + PlateMargin;
            Place(text.Rect.Position);
        }

        public void Update(bool shown)
        {
            if (shakeFactor > 0)
            {
                shakeFactor -= ShakeFading;
                Place(home + new Vector2(EitherWay(shift), EitherWay(shift)));
                text.Owner.LocalRotation = plate.Owner.LocalRotation = EitherWay(turn);
            }
            if (shown) Alpha = 1;
            else if (Alpha > 0) Alpha = MathF.Max(0, Alpha - TextFading * Clock.Delta);
            if (DebugFlags.assetCreationMode) Alpha = 0;
        }

        /// <summary>Both grow to the left from their right edge, so the plate's edge stands half its margin farther right.</summary>
        void Place(Vector2 at) => (text.Rect.Position, plate.Rect.Position) = (at, at + PlateMargin / 2);

        float EitherWay(float size) => Dice.Range(0f, 1f) > 0.5f ? -size * shakeFactor : size * shakeFactor;
    }

    ShakingText comboText = null!, profitText = null!;
    int shownCombo;
    float profitTextDisplayTimestamp = -100;

    void StartTexts()
    {
        comboText = new(Owner, "ComboText", 0.05f, 0.15f) { Alpha = 0 };
        profitText = new(Owner, "ProfitText", 0.03f, 0.03f) { Alpha = 0 };
    }

    public void ShakeComboText() => comboText.Shake();

    public void ShakeProfitText() => profitText.Shake();

    /// <summary>All coins of the level so far.</summary>
    public void ShowProfitText(int value)
    {
        ShakeProfitText();
        profitTextDisplayTimestamp = Clock.PhysicsTime;
        profitText.Alpha = 1;
        profitText.Write(value, Localized("GameplayUIProfit"));
    }

    void UpdateTexts()
    {
        var combo = Gameplay.levelStateController.comboController;
        comboText.Update(combo.DisplayComboCounter);
        if (combo.DisplayComboCounter && combo.CurrentComboValue != shownCombo)
        {
            shownCombo = combo.CurrentComboValue;
            comboText.Write(shownCombo, Localized("GameplayUICombo"));
        }
        profitText.Update(Clock.PhysicsTime - profitTextDisplayTimestamp < profitShowTimeout);
    }
}
