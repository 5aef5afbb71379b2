namespace Bravura.Game;

/// <summary>Makes one effect a part of another.</summary>
static class EffectRecipes
{
    /// <summary>With each particle of the system above, so many of this part's start at the same place.</summary>
    public static SceneObject Joining(this SceneObject part, int count, float size = 1)
    {
        var system = part.Need<ParticleSystem>();
        system.Joins = Joins.AtBirth;
        system.Burst = count;
        part.Scale = size;
        return part;
    }

    /// <summary>Plays the same in less time. Covers the effect and its direct children, just as ParticleSystemWrapper sets the speed.</summary>
    public static SceneObject Hurried(this SceneObject effect, float times)
    {
        foreach (var system in effect.Children.Prepend(effect).Select(part => part.Need<ParticleSystem>()))
        {
            (system.Life, system.Delay) = (Times(system.Life, 1 / times), Times(system.Delay, 1 / times));
            (system.Speed, system.Spin) = (Times(system.Speed, times), Times(system.Spin, times));
            system.Drag *= times;
            system.Gravity *= times * times;
        }
        return effect;
    }

    static Spread Times(Spread spread, float factor) => new(spread.From * factor, spread.To * factor);
}
