namespace Bravura.Engine;

/// <summary>Chooses for each frame the point lights that matter most: strong, wide, and near the middle of the view.</summary>
public static class Lights
{
    const int PlacesOfFlashes = 3;   // of all MostLights, kept free for brief lights in a scene that has any
    const float Daylight = 30;       // units. A light that reaches so far is left out: it means the general brightness, which pictures have anyway
    const float HalfWeightAt = 5;    // units from the middle of the view
    const float Lead = 0.2f;         // to shine fully, a lasting light must outweigh the first one left out by this share
    const float OnModels = 0.45f, OnPictures = 0.35f; // how much of a light's strength falls on them

    internal static readonly List<PointLight> Running = [];
    internal static int Flashes; // brief lights in the scene, shining or not
    static readonly List<PointLight> lasting = [], brief = [], shown = [];

    /// <summary>The lights of the last frame.</summary>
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
    /// A light fades as the first one left out comes near it in weight, so nobody sees them change places. Lights that overlap dim each
    /// other, or a row of fires would hide the ground.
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
