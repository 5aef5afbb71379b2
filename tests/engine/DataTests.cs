using System.Net;
using System.Net.Sockets;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Bravura.Tests;

public class DataTests
{
    public DataTests() => GameLoop.Reset();

    [Fact]
    public void Preferences_survive_a_restart()
    {
        Preferences.Set("volume", 0.1f);
        Preferences.Set("name", "Ёж \"1\"");
        Preferences.Set("lives", -3);
        Preferences.Set("gone", 1);
        Preferences.Remove("gone");
        GameLoop.Frame();

        GameLoop.Reset(keepFiles: true);
        Assert.Equal((0.1f, "Ёж \"1\"", -3, 7),
            (Preferences.GetFloat("volume"), Preferences.GetText("name"), Preferences.GetInt("lives"), Preferences.GetInt("gone", 7)));
    }

    [Fact]
    public void A_write_that_was_cut_off_or_fails_leaves_the_old_file()
    {
        Preferences.Set("coins", 5);
        Preferences.Save();
        File.WriteAllText(DataFolder.In("preferences.json.new"), "{\"coi"); // killed while writing
        GameLoop.Reset(keepFiles: true);
        Assert.Equal(5, Preferences.GetInt("coins"));

        File.Delete(DataFolder.In("preferences.json.new"));
        Directory.CreateDirectory(DataFolder.In("preferences.json.new")); // no room for the temporary file
        Assert.False(DataFolder.Write("preferences.json", "{}"));
        GameLoop.Reset(keepFiles: true);
        Assert.Equal(5, Preferences.GetInt("coins"));

        Directory.CreateDirectory(DataFolder.In("save")); // nothing can be renamed to this
        Assert.False(DataFolder.Write("save", "x"));
        Assert.False(DataFolder.Exists("save.new")); // within a quota, it would take the room of the next file
    }

    [Theory]
    [InlineData("{\"coins\":\"5")]
    [InlineData("")]
    [InlineData("[1]")]
    [InlineData("null")]
    public void Damaged_preferences_are_set_aside(string damaged)
    {
        DataFolder.Write("preferences.json", damaged);
        Assert.Equal(9, Preferences.GetInt("coins", 9));
        Preferences.Set("coins", 1);
        Preferences.Save();
        Assert.Equal(damaged, DataFolder.ReadText("preferences.json.damaged"));
    }

    enum Colour { Red, Green }

    sealed class Entry
    {
        [JsonPropertyName("c")] public Colour Colour = Colour.Green;
        [JsonPropertyName("n")] public int Number { get; set; } = 7;
        public List<int> List = [1, 2];
        public string? Note = null;
    }

    [Fact]
    public void Json_leaves_out_nulls_and_also_reads_numbers_in_quotes()
    {
        Assert.Equal("""{"n":7,"c":1,"List":[1,2]}""", Json.Write(new Entry()));

        var read = Json.Read<Entry>("""{"n":"12","List":[3.0],"unknown":{}}""")!;
        Assert.Equal((Colour.Green, 12), (read.Colour, read.Number));
        Assert.Equal([3], read.List);

        Assert.Throws<JsonException>(() => Json.Read<Entry>("""{"n":true}"""));
        Assert.Equal(4, Json.Read<Dictionary<int, int>>("""{"2":4}""")![2]);
    }

    [Fact]
    public void Every_web_request_is_answered_on_the_games_own_thread()
    {
        int port;
        using (var free = new TcpListener(IPAddress.Loopback, 0))
        {
            free.Start();
            port = ((IPEndPoint)free.LocalEndpoint).Port;
        }
        using var server = new HttpListener();
        server.Prefixes.Add($"http://127.0.0.1:{port}/");
        server.Start();
        _ = Task.Run(async () =>
        {
            while (true)
            {
                var call = await server.GetContextAsync();
                if (call.Request.Url!.AbsolutePath == "/silent") continue;
                using var body = new StreamReader(call.Request.InputStream);
                string text = await body.ReadToEndAsync();
                call.Response.StatusCode = call.Request.Url.AbsolutePath == "/missing" ? 404 : 200;
                call.Response.Close(System.Text.Encoding.UTF8.GetBytes("got " + text), false);
            }
        });

        var main = Environment.CurrentManagedThreadId;
        WebAnswer Await(Action<Action<WebAnswer>> ask)
        {
            WebAnswer? answer = null;
            ask(it => { Assert.Equal(main, Environment.CurrentManagedThreadId); answer = it; });
            for (int i = 0; answer == null && i < 1000; i++)
            {
                Thread.Sleep(5);
                GameLoop.Frame();
            }
            return answer!;
        }

        string at = $"http://127.0.0.1:{port}";
        Assert.Equal(new(true, 200, "got a=1+%26", ""), Await(tell => Web.PostForm(at, new Dictionary<string, string> { ["a"] = "1 &" }, tell)));
        Assert.Equal(new(false, 404, "got ", "404 Not Found"), Await(tell => Web.Get(at + "/missing", tell)));
        Assert.Equal(new(false, 0, "", "No answer in time"), Await(tell => Web.Get(at + "/silent", tell, timeout: 0.1f)));
        Assert.False(Await(tell => Web.Get("no address", tell)).Success);
    }
}
