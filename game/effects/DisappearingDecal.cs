namespace Bravura.Game;

/// <summary>Removes a mark on the ground, if possible while nobody looks.</summary>
public class DisappearingDecal : Component
{
    const float removeTimeout = 10, forcedRemoveTimeout = 20; // seconds, unseen and in sight
    const float alphaEffectTime = 1;

    public required Sprite ExplosionDecal2;
    SpriteRenderer sr = null!;
    float spawnedTimestamp;

    protected override void Started()
    {
        sr = Owner.Need<SpriteRenderer>();
        if (Dice.Chance(0.5f)) sr.Sprite = ExplosionDecal2;
        spawnedTimestamp = Clock.PhysicsTime;
    }

    protected override void Update()
    {
        float age = Clock.PhysicsTime - spawnedTimestamp;
        if (age > forcedRemoveTimeout || age > removeTimeout && !App.IsOnScreenPlusOneCell(Owner.Position)) Owner.Destroy();
        else if (age > forcedRemoveTimeout - alphaEffectTime) sr.Alpha = (forcedRemoveTimeout - age) / alphaEffectTime;
    }
}
