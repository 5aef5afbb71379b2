namespace Bravura.Game;

/// <summary>The small bar over something that was hit or selected.</summary>
public class SmallHPBar(SceneObject owner)
{
    protected readonly SceneObject owner = owner;
    public void Show() { }
    /// <summary>So much is left, from 0 to 1.</summary>
    public void ShowHit(float left) { }
    /// <summary>Once a frame, with the place of its owner.</summary>
    public void Update(Vector2 position, bool visible = true) { }
}
