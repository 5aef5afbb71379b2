using System.Collections.Concurrent;
using System.Net;
using System.Text;
using Bravura.Server;
using Microsoft.AspNetCore.Http;
using static Bravura.Tests.TestServer;

namespace Bravura.Tests;

public class ApiTests
{
    const string Ann = "DANN111111", Bob = "DBEB111111";
    const string Comments = "comments/getComments?level_id=1&offset=0&limit=10&featured_count=3&rating_threshold=1&region=OTHER";
    const string FirstPage = $"list_page_size=10&list_page_index=0&user_id={Bob}";

    /// <summary>Who asks, what, and the status and a part of the text that he gets.</summary>
    static readonly (string Who, string Request, int Status, string Text)[] story =
    [
        (Ann, $"comm=add_with_id&data=0440:1:0&user=Ann&level_name=';drop table x--&player_id={Ann}", 200, """{"levelid":1}"""),
        // Sent again, because the answer was lost or only the author's name is new: it stays one level
        (Ann, $"comm=add_with_id&data=0440:1:0&user=A:nn&level_name=';drop table x--&player_id={Ann}", 200, """{"levelid":1}"""),
        (Bob, $"handshake comm=handshake&user_id={Bob}", 200, "\"token_ttl\":604800"),
        (Admin, $"comm=get_server_messages&user_id={Admin}", 200, "[]"),
        (Bob, $"comm=track_purchase&user_id={Bob}&item_id=tankbank", 200, ""),
        (Bob, "auth auth_code=1", 404, ""),

        // Counts: not the author's, and never more wins than plays
        (Bob, "comm=track_level_win&id=1", 200, ""),
        (Bob, "comm=track_level_play&id=1", 200, ""),
        (Ann, "comm=track_level_play&id=1", 200, ""),
        (Ann, "comm=track_level_win&id=1", 200, ""),
        (Bob, "comm=load_level&level_id=1", 200, "\"play_count\":1,\"win_count\":0,\"user_id\":\"-\""),
        (Bob, "comm=track_level_win&id=1", 200, ""),
        (Ann, "comm=load_level&level_id=1", 200, $"\"win_count\":1,\"user_id\":\"{Ann}\""),
        (Bob, $"comm=like&level_id=1&user_id={Bob}", 200, ""),
        (Bob, $"comm=like&level_id=1&user_id={Bob}", 208, ""),
        (Bob, $"comm=report&level_id=1&user_id={Bob}", 200, ""),
        (Bob, $"comm=like&level_id=2&user_id={Bob}", 404, ""),
        (Bob, "comm=get_like_count&level_id=1", 200, """{"likescount":1}"""),
        (Bob, $"comm=list_hardest_weekly&{FirstPage}", 200, """[{"id":1,"nickname":"A:nn","level_name":"';drop table x--","app_version":0}]"""),
        (Bob, $"comm=list_random&{FirstPage}", 200, "A:nn"),
        (Bob, "comm=getrandomlevel", 200, "id:1::data:0440:1:0::levelname:';drop table x--::nickname:A nn::playcount:1::wincount:1"),
        (Bob, "comm=readext&id=7", 200, "none:"),

        // Bad input
        (Bob, $"comm=add_with_id&data={new string('0', 200_001)}&user=Bob&level_name=Huge&player_id={Bob}", 400, "data"),
        (Bob, $"comm=add_with_id&data=0&user=Bob&level_name={new string('a', 21)}&player_id={Bob}", 400, "level_name"),
        (Bob, $"comm=add_with_id&data=0&user=B%00b&level_name=Nil&player_id={Bob}", 400, ""),
        (Bob, "comm=add_with_id&data=0&user=Bob&level_name=Whose&player_id=-", 400, "player_id"),
        (Bob, $"comm=list_latest&list_page_size=51&list_page_index=0&user_id={Bob}", 400, "list_page_size"),
        (Bob, $"comm=list_everything&{FirstPage}", 400, ""),
        (Bob, $"comm=list_my&{FirstPage}", 200, "[]"),

        // Comments
        (Bob, $"comments/addComment user_id={Bob}&text=Hard&level_id=1&nickname=Bob&region=", 200, "1"),
        (Ann, $"comments/addComment user_id={Ann}&text=Thanks&level_id=1&nickname=Ann&region=OTHER", 200, "2"),
        (Ann, $"comments/addComment user_id={Ann}&text=Lost&level_id=2&nickname=Ann&region=", 404, ""),
        (Ann, $"comments/rateComment user_id={Ann}&comment_id=2&rating=1", 403, ""),
        (Bob, $"comments/rateComment user_id={Bob}&comment_id=2&rating=9", 400, ""),
        (Bob, $"comments/rateComment user_id={Bob}&comment_id=2&rating=-1", 200, ""),
        (Bob, $"comments/rateComment user_id={Bob}&comment_id=2&rating=1", 200, ""),
        (Bob, Comments, 200, $$"""[{"id":2,"user_id":"-","text":"Thanks","rating":1,"level_id":1,"nickname":"Ann"},{"id":1,"user_id":"{{Bob}}","""),
        (Ann, "comments/deleteComment comment_id=1", 403, ""),
        ("", "comments/deleteComment comment_id=1&token=40928361", 403, ""),
        (Bob, "comments/deleteComment comment_id=1", 200, ""),
        (Admin, "comments/deleteComment comment_id=2", 200, ""),
        (Bob, Comments, 200, "[]"),

        // Compensations: naming the admin as the receiver does not make one an admin
        (Bob, $"comm=add_compensation&player_id={Admin}&item_id=coins&item_count=9&token=40928361", 403, ""),
        (Bob, $"comm=add_compensation&player_id={Bob}&item_id=coins&item_count=9", 403, ""),
        (Admin, $"comm=add_compensation&player_id={Bob}&item_id=coins&item_count=5", 200, ""),
        (Ann, $"comm=get_compensation&user_id={Ann}", 200, "[]"),
        (Bob, $"comm=get_compensation&user_id={Bob}", 200, """[{"item_id":"coins","item_count":"5"}]"""),
        (Bob, $"comm=get_compensation&user_id={Bob}", 200, "[]"),

        // Disabling
        (Bob, "comm=mark_level_disabled&id=1", 403, ""),
        ("", "comm=mark_level_disabled&id=1&token=40928361", 403, ""),
        (Ann, "comm=mark_level_disabled&id=1", 200, ""),
        (Bob, "comm=load_level&level_id=1", 404, ""),
        (Bob, $"comm=add_with_id&data=0&user=Bob&level_name=Mine&player_id={Bob}", 200, """{"levelid":2}"""),
        (Admin, "comm=mark_level_disabled&id=2", 200, ""),
        (Bob, $"comm=list_latest&{FirstPage}", 200, "[]"),
    ];

    /// <summary>On an empty database. With several servers, the players ask different ones.</summary>
    internal static void PlayStory(params string[] servers)
    {
        string[] ids = [Ann, Bob, Admin];
        var browsers = ids.Append("").Index().ToDictionary(it => it.Item, it => new Browser(servers[it.Index % servers.Length]));
        foreach (var (who, request, status, text) in story)
        {
            var answer = browsers[who].Ask(request);
            Assert.True(answer.Status == status && answer.Text.Contains(text), $"{request[..Math.Min(request.Length, 120)]} got {answer}");
            Assert.DoesNotContain(ids, id => id != who && answer.Text.Contains(id));
        }
    }

    [Fact]
    public void Each_request_does_what_its_caller_may_and_no_id_is_told_logged_or_stored()
    {
        using var server = new TestServer();
        PlayStory(server.Address);
        server.Stop();
        string kept = string.Concat(Directory.GetFiles(server.Folder).Select(File.ReadAllText).Concat(server.Lines));
        Assert.Contains("drop table", kept);
        Assert.DoesNotMatch($"{Ann}|{Bob}|{Admin}", kept);
    }

    [Fact]
    public void Lists_rank_the_levels_of_their_week_or_month_and_their_pages_repeat_nothing()
    {
        using var server = new TestServer();
        var (levels, bob) = (server.Levels, new Browser(server.Address));
        (int Days, int Plays, int Wins, int Likes)[] uploads = [(30, 9, 0, 3), (20, 8, 8, 2), (2, 1, 0, 1), (1, 6, 1, 0), (0, 7, 7, 0)];
        foreach (var (daysToNext, plays, wins, likes) in uploads)
        {
            int id = Wait(levels.Add(new(plays == 6 ? Bob : Ann), "Somebody", "Level", "0"));
            for (int i = 0; i < plays; i++) Wait(levels.CountPlay(id, Caller.Unknown));
            for (int i = 0; i < wins; i++) Wait(levels.CountWin(id, Caller.Unknown));
            for (int i = 0; i < likes; i++) Wait(levels.Add(Levels.Mark.Like, id, new($"{i}")));
            server.LetPass(TimeSpan.FromDays(daysToNext));
        }
        Assert.Equal([5, 4, 3, 2, 1], bob.Ids($"comm=list_latest&{FirstPage}"));
        Assert.Equal([4], bob.Ids($"comm=list_my&{FirstPage}"));
        Assert.Equal([5, 4, 3], bob.Ids($"comm=list_mostplayed_weekly&{FirstPage}"));
        Assert.Equal([2, 5, 4, 3], bob.Ids($"comm=list_mostplayed_monthly&{FirstPage}"));
        Assert.Equal([2, 3, 5, 4], bob.Ids($"comm=list_mostliked_monthly&{FirstPage}"));
        Assert.Equal([4, 3, 5], bob.Ids($"comm=list_hardest_weekly&{FirstPage}")); // one defeat in one play proves less than five in six
        foreach (string list in Levels.Lists)
            Assert.Equal(bob.Ids($"comm={list}&{FirstPage}"),
                Enumerable.Range(0, 4).SelectMany(page => bob.Ids($"comm={list}&list_page_size=2&list_page_index={page}&user_id={Bob}")));
        Assert.Equal([1, 2, 3, 4, 5], bob.Ids($"comm=list_random&{FirstPage}").Order());
    }

    [Fact]
    public void The_best_comments_of_a_region_come_first_and_only_once()
    {
        using var server = new TestServer();
        Wait(server.Levels.Add(new(Ann), "Ann", "Level", "0"));
        foreach (var (region, votes) in new[] { ("OTHER", 0), ("", 2), ("RU", 5), ("OTHER", 1), ("OTHER", 2), ("OTHER", 3) })
        {
            int id = Wait(server.Comments.Add(1, region, new(Ann), "Ann", "Text"))!.Value;
            for (int i = 0; i < votes; i++) Wait(server.Comments.Rate(id, new($"{i}"), 1));
        }
        var bob = new Browser(server.Address);
        int[] Page(int offset, string region) =>
            bob.Ids($"comments/getComments?level_id=1&offset={offset}&limit=3&featured_count=2&rating_threshold=2&region={region}");
        Assert.Equal([[6, 2, 1], [4, 5], [3, 6, 1]], [Page(0, "OTHER"), Page(3, "OTHER"), Page(0, "")]);
    }

    [Fact]
    public void Garbled_forms_are_answered_or_refused_but_never_break_anything()
    {
        using var server = new TestServer();
        var (pest, dice) = (new Browser(server.Address), new Random(1));
        string[] forms = [.. story.Select(step => step.Request).Where(request => request.Length < 1000)];
        string[] pieces = ["&", "=", "%", "%00", "%FF", "%ED%A0%80", "'", "-", "99999999999", "2147483647", "ß", "&comm=like", "&ID=1", ""];
        for (int i = 0; i < 2000; i++)
        {
            string form = forms[dice.Next(forms.Length)];
            for (int left = dice.Next(1, 4); left > 0; left--)
            {
                int at = dice.Next(form.IndexOf('=') + 1, form.Length + 1);
                form = form[..at] + pieces[dice.Next(pieces.Length)] + form[Math.Min(at + dice.Next(4), form.Length)..];
            }
            Assert.True(pest.Ask(form).Status < 500, form);
        }
    }

    [Fact]
    public void One_address_that_asks_too_often_is_turned_away_but_not_this_machine()
    {
        using var limiter = GameServer.RateLimiter();
        int Admitted(string from) => Enumerable.Range(0, 2000)
            .Count(_ => limiter.AttemptAcquire(new DefaultHttpContext { Connection = { RemoteIpAddress = IPAddress.Parse(from) } }).IsAcquired);
        Assert.InRange(Admitted("192.0.2.1"), 600, 1500);
        Assert.InRange(Admitted("192.0.2.2"), 600, 1500);
        Assert.Equal(2000, Admitted("127.0.0.1"));
    }

    [Fact]
    public void An_address_has_a_daily_amount_and_what_an_author_deletes_is_freed()
    {
        using var server = new TestServer();
        var (glutton, neighbour) = (new Browser(server.Address, "127.0.0.9"), new Browser(server.Address, "127.0.0.10"));
        string upload = $"comm=add_with_id&data={new string('0', 200_000)}&user=Bob&player_id={Bob}&level_name=Huge";
        string comment = $"comments/addComment user_id={Bob}&text={new string('a', 2000)}&level_id=1&nickname=Bob&region=";
        Assert.Equal(99, Enumerable.Range(0, 110).Count(i => glutton.Ask(upload + i).Status == 200));
        Assert.Single(server.Lines, line => line.Contains("127.0.0.9 has used up"));
        Assert.Equal(200, neighbour.Ask(upload).Status);
        Assert.Equal(200, neighbour.Ask(comment).Status);

        var bob = new Browser(server.Address);
        Assert.All(bob.Ids($"comm=list_my&list_page_size=50&list_page_index=1&user_id={Bob}"), id => bob.Ask($"comm=mark_level_disabled&id={id}"));
        Assert.Equal("[]", bob.Ask(Comments).Text);
        server.Stop();
        Assert.InRange(new FileInfo(Path.Combine(server.Folder, "server.db")).Length, 50 * 200_000, 52 * 200_000);
    }

    [Theory]
    [InlineData("; charset=utf-7\r\nContent-Length: 6\r\n\r\ncomm=a")]
    [InlineData("\r\nTransfer-Encoding: chunked\r\n\r\nffffffffff\r\ncomm")]
    public void A_form_that_cannot_be_read_is_answered_as_a_bad_request(string rest)
    {
        using var server = new TestServer();
        using var line = Browser.Call(server.Address, "127.0.0.1");
        line.Write(Encoding.ASCII.GetBytes($"POST /api HTTP/1.1\r\nHost: a\r\nContent-Type: application/x-www-form-urlencoded{rest}"));
        Assert.Contains("400", new StreamReader(line).ReadLine());
    }

    [Fact]
    public void A_failing_database_is_logged_once_and_a_password_never()
    {
        using var server = new TestServer();
        using (var database = Database.InFolder(server.Folder)) Wait(database.Change("drop table levels", new { }));
        var bob = new Browser(server.Address);
        for (int i = 0; i < 3; i++) Assert.Equal(503, bob.Ask($"comm=list_latest&{FirstPage}").Status);
        Assert.Contains("server.db", Assert.Single(server.Lines));

        foreach (string address in new[] { "postgres://ann:secret@db", "Host=db;Port=secret", "Host=db;Username=ann Password=secret" })
            Assert.DoesNotContain("secret", Assert.Throws<IOException>(() => Database.OnPostgres(address)).ToString());
    }

    [Fact]
    public void While_the_server_runs_its_file_alone_has_everything()
    {
        using var server = new TestServer();
        Parallel.For(0, 30, _ => Wait(server.Levels.Add(new(Ann), "Ann", "Level", "data")));
        Assert.Equal(0, new FileInfo(Path.Combine(server.Folder, "server.db-wal")).Length);
    }

    [Fact]
    public void A_server_killed_amid_uploads_has_every_level_that_got_an_id()
    {
        using var after = new TestServer();
        after.Stop();
        var shared = new ConcurrentDictionary<int, string>();
        Thread[] uploaders;
        using (var doomed = new ServerProcess(["--port", "0", "--data", after.Folder]))
        {
            uploaders = [.. Enumerable.Range(0, 4).Select(_ => new Thread(() => Record.Exception(() => UploadForEver(doomed.Address, shared))))];
            foreach (var uploader in uploaders) uploader.Start();
            Assert.True(SpinWait.SpinUntil(() => shared.Count >= 40, TimeSpan.FromMinutes(1)));
        }
        foreach (var uploader in uploaders) uploader.Join();
        after.Start();
        Assert.All(shared, level => Assert.Equal(level.Value, Wait(after.Levels.Load(level.Key))?.Data));
    }

    static void UploadForEver(string server, ConcurrentDictionary<int, string> shared)
    {
        var ann = new Browser(server);
        while (true)
        {
            string data = Guid.NewGuid().ToString();
            string answer = ann.Ask($"comm=add_with_id&data={data}&user=Ann&level_name=Level&player_id={Ann}").Text;
            shared[Json.Read<UploadResponse>(answer)!.levelid] = data;
        }
    }
}
