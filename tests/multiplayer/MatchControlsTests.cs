namespace Bravura.Tests;

public class MatchControlsTests
{
    static Bot? bot; // each game has its own

    [Fact]
    public void Who_clicks_to_drive_plays_a_match_with_keys_and_mouse_and_keeps_his_choice()
    {
        using var party = new Party(2);
        var game = party.Game;
        game.Boot();
        Profile.SimpleControlsChosen = true;
        party.MeetAsFriends();
        Assert.Equal([true, false], party.AskAll(_ => Stage.First<Lobby>()!.Owner.Find("ControlsHint") != null));
        NetplayMultiplayerController.SmallMultiplayerMaps = [new() { lc = ["99999999", "90000009", "90400409", "90000009", "99999999"], sc = 0 }];
        party.StartCountdown();
        party.RunUntilAll(_ => Session!.IsUnderWay, atMost: 20);

        // One after the other, so that luck decides nothing
        foreach (int shooter in (int[])[0, 1])
        {
            party.Do(shooter, game => bot = new(game, Bot.Skill.Expert));
            game.RunUntil(() =>
            {
                party.Do(shooter, _ => bot!.PlayFrame());
                return Session!.ReadScore().ScoreRecords.Count(record => record.Score > 0) > shooter;
            }, atMost: 60);
            party.Do(shooter, _ => Controls.ReleaseAll());
        }

        Session!.LeaveForMainMenu();
        game.WaitForScene(Scenes.SCENECODE_MAINMENU);
        game.StartLevel("999999", "940009", "999999");
        new ClickPilot(game).Click(Player.TankBase.Position2D + new Vector2(2, 0));
        Assert.True(Player.HasPath);
    }
}
