using System.IO.Compression;
using System.Text;

namespace Bravura.Tests;

public class CodecTests
{
    record Notes(List<string>? Lines = null);

    [Fact]
    public void Texts_survive_every_codec()
    {
        var random = new Random(1);
        foreach (int length in (int[])[0, 1, 3, 4, 5, 1000, 150_000])
        {
            var text = new StringBuilder();
            for (int i = 0; i < length; i++) text.Append(RandomRune(random));
            string original = text.ToString();
            Assert.Equal(original, Extensions.Unzip(Extensions.Zip(original)));
            Assert.Equal(original, Extensions.ScrambleUnzip(Extensions.ScrambleZip(original)));
            Assert.Equal(original, EncryptString.Decrypt(EncryptString.Encrypt(original)));
        }

        static Rune RandomRune(Random random)
        {
            while (true)
                if (Rune.TryCreate(random.Next(random.Next(2) == 0 ? 0x80 : 0x110000), out var rune)) return rune;
        }
    }

    [Fact]
    public void What_the_game_has_not_packed_reads_as_empty()
    {
        string packed = Extensions.ScrambleZip("Some text that is a little longer, so that it is worth the packing, and longer, and longer");
        byte[] zipped = Extensions.Zip("Some text that is a little longer, so that it is worth the packing, and longer, and longer");
        for (int length = 0; length < packed.Length; length++) Assert.Equal("", Extensions.ScrambleUnzip(packed[..length]));
        for (int length = 0; length < zipped.Length; length++) Assert.Equal("", Extensions.Unzip(zipped[..length]));
        foreach (string foreign in (string[])["", "x", "äöü!", "SGVsbG8gd29ybGQ=", new('A', 4000)]) Assert.Equal("", Extensions.ScrambleUnzip(foreign));

        // Small to send, huge to unpack
        Assert.Equal("", Extensions.ScrambleUnzip(Extensions.ScrambleZip(new string(' ', 9 << 20))));
    }

    [Fact]
    public void Data_files_outlive_the_loss_of_one_copy()
    {
        using var game = new HeadlessGame();
        const string Name = FileSystemHelper.identificator_editorlevels;
        List<string>? Load()
        {
            Preferences.Reset();
            return FileSystemHelper.LoadData<Notes>(Name)?.Lines;
        }

        Assert.Null(Load());
        FileSystemHelper.SaveData(new Notes(["one"]), Name);
        Assert.Equal(["one"], Load());

        DataFolder.Write(Name, "nonsense");
        Assert.Equal(["one"], Load());
        Assert.True(DataFolder.Exists(Name + ".damaged"));

        FileSystemHelper.SaveData(new Notes(["two"]), Name);
        Directory.CreateDirectory(DataFolder.In(Name + ".new"));
        FileSystemHelper.SaveData(new Notes(["three"]), Name); // the file still says two
        Assert.Equal(["three"], Load());

        string folder = DataFolder.Path, away = folder + ".away"; // as a memory stick that is pulled out and comes back
        Directory.Delete(DataFolder.In(Name + ".new"));
        FileSystemHelper.SaveData(new Notes(["four"]), Name);
        foreach (var (awayAtStart, kept) in ((bool, string)[])[(false, "five"), (true, "four")])
        {
            Directory.Move(folder, away);
            File.WriteAllText(folder, "in the way");
            if (awayAtStart) Assert.Null(Load());
            FileSystemHelper.SaveData(new Notes(["five"]), Name);
            File.Delete(folder);
            Directory.Move(away, folder);
            Preferences.Save();
            Assert.Equal([kept], Load());
        }
    }

    [Fact]
    public void The_settings_of_a_levels_things_travel_under_short_names()
    {
        var mirror = new EditorItemMetadata(7) { editorItemDirection = EditorItemMetadata.EditorItemDirection.Left, coords = new(3, 5), itemChar = 'x' };
        Assert.Equal("""{"fdr":1,"id":7,"bt":0,"cds":{"x":3,"y":5},"chr":"x","as":true}""", Json.Write(mirror));

        mirror.pressLevelItemMetadata = new() { Speed = 0.3f };
        var unpacked = Extensions.UnpackLevelMetadata(Extensions.PackLevelMetadata([mirror]))!.Single();
        Assert.Equal(Json.Write(mirror), Json.Write(unpacked));
        Assert.Equal(0.1f, unpacked.pressLevelItemMetadata!.ModifiedSpeed, 5);
        Assert.Null(Extensions.UnpackLevelMetadata(Extensions.ScrambleZip("null")));
    }

    [Fact]
    public void Null_packs_to_nothing_and_two_packed_texts_in_a_row_read_as_one()
    {
        Assert.Null(Extensions.Zip(null));
        Assert.Equal(["", "", ""], [Extensions.Unzip(null), Extensions.ScrambleZip(null), Extensions.ScrambleUnzip(null)]);
        Assert.Equal("one two", Extensions.Unzip([.. Extensions.Zip("one "), .. Extensions.Zip("two")]));
    }
}
