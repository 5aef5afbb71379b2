namespace Bravura.Tests;

public class PictureTests
{
    [Fact]
    public void Every_name_stands_for_a_picture() =>
        Assert.All(Sprite.Names, name => Assert.NotNull(Sprite.Load(name)));

    [Fact]
    public void Every_picture_that_code_asks_for_is_there()
    {
        var sprites = new Sprites();
        var wanted = typeof(Sprites).GetFields().Select(field => field.GetValue(sprites))
            .SelectMany(value => value switch { SpriteInfo one => [one], SpriteInfo[] several => several, _ => Array.Empty<SpriteInfo>() });
        Assert.All(wanted, info => Assert.True(info._Sprite != null, info.SpritePath));
    }
}
