using System.Text.Json.Serialization;

namespace Bravura.Game;

/// <summary>How far and how brightly things shine. The remote settings replace the whole record, by the names of its fields.</summary>
public class LightingSettings
{
    public class LightColor
    {
        public float r = 1, g = 1, b = 1, a = 1;
    }

    public static LightingSettings? instance;
    public static LightingSettings Instance { get => instance ??= new(); set => instance = value; }

    /// <summary>Drawn anew each time, so that no two lights are quite alike.</summary>
    public static float lightAmountScatter => Dice.Aside(() => Dice.Range(0.95f, 1.05f));

    public float globalLightIntensity = 0.4f;
    public LightColor GlobalLightColor = new();
    public bool glowEnabled;
    public float PlayerLightRange = 70, PlayerLightIntensity = 0.7f;
    public float enemyLightRange = 3, enemyLightIntensity = 1.5f;
    public float spawnerLightRange = 3, spawnerLightIntensity = 1.9f;
    public float destructableObstacleLightRange = 2, destructableObstacleLightIntensity = 2.5f;
    public float menuVertexSpotightIntensity = 0.75f, menuVertexSpotightRange = 15;

    [JsonIgnore] public float GlobalLightIntensity => globalLightIntensity + (TiltedLook && Stage.SceneName != Scenes.SCENECODE_GAMEPLAY ? 0.2f : 0);
    /// <summary>Enemies, spawners and obstacles may glow.</summary>
    [JsonIgnore] public bool GlowEnabled => Profile.EnableGlowEffect && glowEnabled;

    // The settings above, times lightAmountScatter
    [JsonIgnore] public float EnemyLightRange => enemyLightRange * lightAmountScatter;
    [JsonIgnore] public float EnemyLightIntensity => enemyLightIntensity * lightAmountScatter;
    [JsonIgnore] public float SpawnerLightRange => spawnerLightRange * lightAmountScatter;
    [JsonIgnore] public float SpawnerLightIntensity => spawnerLightIntensity * lightAmountScatter;
    [JsonIgnore] public float DestructableObstacleLightRange => destructableObstacleLightRange * lightAmountScatter;
    [JsonIgnore] public float DestructableObstacleLightIntensity => destructableObstacleLightIntensity * lightAmountScatter;
    [JsonIgnore] public float MenuVertexSpotightIntensity => menuVertexSpotightIntensity * lightAmountScatter;
    [JsonIgnore] public float MenuVertexSpotightRange => menuVertexSpotightRange * lightAmountScatter;
}
