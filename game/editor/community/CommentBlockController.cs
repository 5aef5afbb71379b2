using System.Text.RegularExpressions;
using Group = Bravura.Engine.Group;
using static Bravura.Game.UserLevelsMenuController;

namespace Bravura.Game;

/// <summary>One comment on a community level, with its score and the arrows to vote on it.</summary>
public partial class CommentBlockController : Component
{
    const int LongestWord = 45; // longer ones are cut, but not in Japanese, Thai and other scripts without spaces: those wrap anywhere
    const float Frame = 65; // canvas units by which a block is higher than its text

    /// <summary>Comments rated below this are faint.</summary>
    public static int LowRatingThreshold = -5;

    CommentInfo commentInfo = null!;
    LoadLevelMenu loadLevelMenu = null!;
    bool voting, deleting; // until the server has answered

    /// <summary>Where its top is, or will be when it has stopped sliding.</summary>
    public float PositionY { get; private set; }
    public int Id => commentInfo.id;
    public float Height => Rect.Size.Y;
    public float Bottom => PositionY - Height;
    public bool IsOwnComment => commentInfo.user_id == Profile.PlayerID;

    Rect Rect => field ??= Owner.Need<Rect>();
    int OwnVote => userRatingsSaveData.VoteOn(commentInfo.id);

    public static CommentBlockController SpawnCommentBlock(SceneObject parent, float positionY, CommentInfo commentInfo, LoadLevelMenu popup)
    {
        var block = Templates.CommentBlock.Spawn(parent).Need<CommentBlockController>();
        block.Init(commentInfo, positionY, popup);
        return block;
    }

    void Init(CommentInfo comment, float positionY, LoadLevelMenu popup)
    {
        commentInfo = comment;
        PositionY = positionY;
        loadLevelMenu = popup;
        Owner.Saying(comment.nickname, "AuthorNicknameText").Saying(comment.text, "CommentText");
        Rect.Position = new(0, positionY);
        Rect.SizeDelta = Rect.SizeDelta with { Y = Owner.Need<Label>("CommentText").PreferredHeight + Frame };

        Owner.Bind("LikeButton", () => ProcessRateClick(like: true));
        Owner.Bind("DislikeButton", () => ProcessRateClick(like: false));
        Owner.Bind("DeleteButton", ProcessDeleteClick).Active = IsOwnComment || Profile.EnableDM;
        var reply = Owner.Arm("ReplyButton", () => popup.OpenTouchScreenKeyboard(comment.nickname + ", "), Feel.Still);
        reply.Active = !IsOwnComment;
        if (Profile.EnableDM) reply.Need<Rect>().Position += new Vector2(40, 0); // else the bin would cover it
        ShowRating();
    }

    /// <summary>Slides up by this distance. Blocks with a higher index start a little later.</summary>
    public void MoveUp(float distance, int index)
    {
        Tween.KillAll(Rect, complete: true);
        Rect.MoveYTo(PositionY += distance, 0.5f).Delay(0.05f * index);
    }

    /// <summary>Cleans a text before it is shown or sent: no tags, no repeated spaces or line breaks, no endless words.</summary>
    public static string ProcessCommentString(string text)
    {
        text = Repeats().Replace(Tags().Replace(text.Trim(), ""), "$1");
        return Words().Replace(text, word => word.Value.CutTo(LongestWord));
    }

    [GeneratedRegex("<[^>]*>")] private static partial Regex Tags();
    [GeneratedRegex(@"([ \n])\1+")] private static partial Regex Repeats();
    [GeneratedRegex(@"[^ \n\u0e00-\u109f\u1780-\u17ff\u2e80-\uabff\uff00-\uffef]+")] private static partial Regex Words();

    // --- votes ---

    /// <summary>A second tap on the same arrow withdraws the vote.</summary>
    void ProcessRateClick(bool like)
    {
        if (voting) return;
        ControlsAnimator.BumpControl(Owner.Need(like ? "LikeButton" : "DislikeButton"));
        if (IsOwnComment)
        {
            Sound.PlayNotAvailableSound();
            return;
        }
        Sound.PlayButtonClickSound();
        int arrow = like ? 1 : -1, previous = OwnVote, requested = previous == arrow ? 0 : arrow;
        voting = true;
        AsyncRestCaller.RateComment(commentInfo.id, requested, answer => ProcessRateResponse(answer, requested, previous));
    }

    void ProcessRateResponse(WebAnswer answer, int requested, int previous)
    {
        voting = false;
        if (answer.Status != 200)
        {
            if (this.IsAlive()) Screens.Tell("MessageCloudSaveTimeout");
            return;
        }
        userRatingsSaveData.SetVote(commentInfo.id, requested); // it has been counted, even if nobody looks any more
        SaveCurrentUserRatingData();
        commentInfo.rating += requested - previous;
        foreach (var block in Screens.Root.GetAllBelow<CommentBlockController>()) // the details may have been closed and opened again
            if (block.Id == Id) block.ShowRating();
    }

    void ShowRating()
    {
        static Sprite? Arrow(bool chosen) => (chosen ? App.Sprites.UIArrow : App.Sprites.UIArrowEmpty)._Sprite;
        Owner.Need<Picture>("LikeButton").Sprite = Arrow(OwnVote > 0);
        Owner.Need<Picture>("DislikeButton").Sprite = Arrow(OwnVote < 0);
        Owner.Saying(FormattableString.Invariant($"{commentInfo.rating}"), "RatingText");
        Owner.Need<Group>().Alpha = commentInfo.rating < LowRatingThreshold ? 0.4f : 1;
    }

    // --- deleting ---

    void ProcessDeleteClick()
    {
        if (deleting) return;
        Sound.PlayButtonClickSound();
        deleting = true;
        AsyncRestCaller.DeleteComment(commentInfo.id, ProcessDeleteResponse);
    }

    void ProcessDeleteResponse(WebAnswer answer)
    {
        if (!this.IsAlive()) return;
        if (answer.Status != 200)
        {
            deleting = false;
            Screens.Tell("MessageCloudSaveTimeout");
            return;
        }
        loadLevelMenu.ProcessCommentDeletion(this);
        Rect.MoveXTo(3000, 2.5f).Then(Owner.Destroy);
    }

    // Plain labels: what players write is never markup.
    [Template("Templates/UI/LevelSelection/CommentBlock")]
    static SceneObject Block() => new("CommentBlock")
    {
        new Rect("T/T", 0, 0, 620, 90), new Group(), new CommentBlockController(),
        new SceneObject("Bubble") { new Rect("all", 0, -4, 0, 8), Looks.Sliced("ui-speech", 32, 0.9f) },
        Looks.Text("AuthorNicknameText", new("TL/L", 22, -27, 330, 30), 22, color: Looks.Gold, alignX: -1),
        new SceneObject("CommentText") { new Rect("T/T", 0, -46, 576, 0), new Label("", 21, TextWeight.Bold) { AlignX = -1, ShrinkToFit = false } },
        Small("ReplyButton", -226, "icon-reply"), Small("DeleteButton", -226, "icon-trash"),
        Small("LikeButton", -134, "ui-arrow-empty"),
        Looks.Text("RatingText", new("TR", -86, -27, 56, 30), 22),
        Small("DislikeButton", -38, "ui-arrow-empty", rotation: 180),
    };

    static SceneObject Small(string name, float x, string picture, float rotation = 0) => new(name, rotation: rotation)
    {
        new Rect("TR", x, -27, 32, 32), new Picture(picture), new Button(), EditorLooks.Reach(new("C", 0, 0, 44, 48)),
    };
}
