namespace Bravura.Engine;

/// <summary>Chooses for each picture the point lights that matter most: strong, wide, and near the middle of the view.</summary>
public static class Lights
{
    const int PlacesOfFlashes = 3;   // kept free in a scene that has any
    const float Daylight = 30;       // a light of such a range lights all alike: it is the brightness that everything has anyway
    const float HalfWeightAt = 5;    // units from the middle of the view
    const float Lead = 0.2f;         // by so much must a lasting light outweigh the first that is left out, to shine fully
    const float OnModels = 0.45f, OnPictures = 0.35f;

    internal static readonly List<PointLight> Running = [];
    internal static int Flashes; // shining or not
    static readonly List<PointLight> lasting = [], brief = [], shown = [];

    /// <summary>Those of the last picture.</summary>
    public static IReadOnlyList<PointLight> Shown => shown;

    /// <summary>Before anything is recorded.</summary>
    internal static void Choose(Pass pass)
    {
        lasting.Clear();
        brief.Clear();
        shown.Clear();
        foreach (var light in Running)
            if (Weigh(light, pass)) Rank(light, light.Brief ? brief : lasting);

        ChooseLasting();
        for (int i = 0; i < brief.Count && shown.Count < Solids.MostLights; i++)
        {
            brief[i].Strength = brief[i].FullStrength;
            shown.Add(brief[i]);
        }
        if (!pass.Tilted) return;
        foreach (var light in shown) pass.Solids.AddLight(light.At, light.Reach, light.Strength * light.Glare * OnModels);
    }

    /// <summary>
    /// The last ones fade as the first light that is left out comes near them in weight: so two change places unseen. Those that overlap dim
    /// each other, or a row of fires would hide the ground.
    /// </summary>
    static void ChooseLasting()
    {
        int count = Math.Min(lasting.Count, Solids.MostLights - (Flashes > 0 ? PlacesOfFlashes : 0));
        float leftOut = lasting.Count > count ? lasting[count].Weight : 0;
        for (int i = 0; i < count; i++) shown.Add(lasting[i]);
        foreach (var light in shown)
        {
            float crowd = 0;
            foreach (var other in shown)
                if (other != light)
                    crowd += Faded(other) * Math.Max(0, 1 - Vector2.Distance(light.At.XY(), other.At.XY()) / (light.PoolRadius + other.PoolRadius));
            light.Strength = Faded(light) / (1 + crowd);
        }

        float Faded(PointLight light) => light.FullStrength * Math.Min(1, (1 - leftOut / light.Weight) / Lead);
    }

    /// <summary>False if nothing of it can be seen.</summary>
    static bool Weigh(PointLight light, Pass pass)
    {
        light.Strength = 0;
        var world = light.Owner.World;
        (light.At, light.Reach) = (world.Translation, light.Range * world.X.Length());
        float away = Vector2.Distance(light.At.XY(), (pass.SeenFrom + pass.SeenTo) / 2) / HalfWeightAt;
        light.Weight = light.FullStrength * light.Reach / (1 + away * away);
        return light.Weight > 0 && light.Range < Daylight && pass.Sees(light.At.XY(), new(light.PoolRadius)) && !light.World.Hides(light.At);
    }

    static void Rank(PointLight light, List<PointLight> heaviestFirst)
    {
        int place = heaviestFirst.Count;
        while (place > 0 && heaviestFirst[place - 1].Weight < light.Weight) place--;
        heaviestFirst.Insert(place, light);
    }

    /// <summary>How far the picture of a thing that stands there is turned towards white.</summary>
    internal static float LightenAt(Vector2 place)
    {
        float most = 0;
        foreach (var light in shown)
            most = Math.Max(most, light.Strength * light.Glare * (1 - Vector2.Distance(place, light.At.XY()) / light.Reach));
        return most * OnPictures;
    }
}
