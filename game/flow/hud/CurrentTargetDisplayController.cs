using static Bravura.Game.LittleTarget.TargetTypes;

namespace Bravura.Game;

/// <summary>Tells at the start of a level which objective runs on across levels, and how far it is.</summary>
public class CurrentTargetDisplayController : Component
{
    static readonly Dictionary<LittleTarget.TargetTypes, string> words = new()
    {
        [CollectCoins] = "ObjectiveType1", [DestroySpawners] = "ObjectiveType4", [DestroyTanks] = "ObjectiveType5", [DestroyCrates] = "ObjectiveType3",
        [DestroyBricks] = "ObjectiveType2", [ExplodeBarrels] = "ObjectiveType7", [DestroyTowers] = "ObjectiveType6",
    };

    protected override void Started()
    {
        if (Mode is not (GameplayMode.RegularLevel or GameplayMode.ArenaLevel))
        {
            Owner.Destroy();
            return;
        }
        Owner.Scale *= 0.8f;
        var tracker = Profile.LittleTargetsTracker;
        var target = tracker.CurrentTarget;
        Owner.Need<Picture>("CurrentTargetImage").Sprite = App.Sprites.ObjectiveSprites[(int)target.targetType]._Sprite;
        Owner.Write("CurrentTargetTypeText", Localized(words[target.targetType]));
        Owner.Need<Label>("CurrentTargetDetailsText").Text = $"{tracker.CurrentTargetValue} / {target.valueNeeded}";
        Owner.Need<Label>("CurrentTargetRewardText").Text = $"{tracker.CurrentLittleTargetCoinsBonus}";

        var group = Owner.Need<Group>("CurrentTargetBackground");
        new Sequence().Append(group.FadeTo(1, 0.33f)).Pause(2).Append(group.FadeTo(0, 0.33f)).Unscaled().Then(Owner.Destroy);
    }

    [Template("Templates/UI/Ingame/CurrentTargetController")]
    static SceneObject Panel() => new("CurrentTargetController")
    {
        new Rect("T", 0, -76, 440, 112), new CurrentTargetDisplayController(),
        new SceneObject("CurrentTargetBackground")
        {
            new Rect("all"), new Group { Alpha = 0 }, Looks.Panel(1),
            Looks.Image("CurrentTargetImage", new("L", 62, 2, 92, 92), "medal-tanks"),
            Looks.Text("CurrentTargetTypeText", new("L/L", 120, 22, 180, 30), 21, weight: TextWeight.Bold, alignX: -1),
            Looks.Text("CurrentTargetDetailsText", new("L/L", 120, -16, 180, 38), 32, color: Looks.Gold, alignX: -1),
            Looks.Image("CoinIcon", new("R", -112, -1, 46, 50), "coin"),
            Looks.Text("CurrentTargetRewardText", new("R/L", -86, 1, 64, 36), 28, alignX: -1),
        },
    };
}
