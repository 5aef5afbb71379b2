namespace Bravura.Game;

/// <summary>How the game server answers a shared level.</summary>
public class UploadResponse
{
    public int levelid;
}
