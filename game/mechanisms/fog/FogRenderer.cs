namespace Bravura.Game;

/// <summary>Keeps the covers of a level by their cells, and fades them out. <see cref="CloudFog"/> draws them.</summary>
public class FogRenderer(int width, int height) : Component
{
    readonly VisibilityCover?[,] covers = new VisibilityCover?[width, height];
    readonly List<VisibilityCover> fading = [];

    /// <summary>Counts up whenever a cover begins to go, and when the secret room opens.</summary>
    public int Changes { get; private set; }
    public bool SecretRoomShown { get; private set; }

    /// <summary>To be called when all covers have been added.</summary>
    public void ShowClouds() => Owner.Add(new CloudFog(this, width, height));

    public VisibilityCover? CoverAt(IntVector2 cell) =>
        cell.x >= 0 && cell.y >= 0 && cell.x < width && cell.y < height ? covers[cell.x, cell.y] : null;

    public void Add(VisibilityCover cover) => covers[cover.Cell.x, cover.Cell.y] = cover;

    public void FadeOut(VisibilityCover cover)
    {
        cover.proceedWithDisappear = true;
        LetThrough(cover);
    }

    /// <summary>Fades the fog over its cell for the eye only: to the rules of the game the cell stays hidden.</summary>
    public void LetThrough(VisibilityCover cover)
    {
        if (!fading.Contains(cover)) fading.Add(cover);
    }

    public void Remove(VisibilityCover cover)
    {
        covers[cover.Cell.x, cover.Cell.y] = null;
        Changes++;
        cover.Owner.Destroy();
    }

    public void ShowSecretRoom() => (SecretRoomShown, Changes) = (true, Changes + 1);

    protected override void LateUpdate()
    {
        for (int i = fading.Count - 1; i >= 0; i--)
        {
            if (fading[i].alpha == 1) Changes++;
            fading[i].Fade();
            if (fading[i].alpha > 0) continue;
            if (fading[i].proceedWithDisappear) covers[fading[i].Cell.x, fading[i].Cell.y] = null;
            fading.RemoveAt(i);
        }
    }
}
