namespace Bravura.Tests;

public class PictureTests
{
    [Fact]
    public void Every_name_stands_for_a_picture() =>
        Assert.All(Sprite.Names, name => Assert.NotNull(Sprite.Load(name)));
}
