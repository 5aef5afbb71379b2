namespace Bravura.Game;

// The comments below the details. Their y is 0 at the top of the scrolled content, and negative below.
public partial class LoadLevelMenu
{
    public const string RuRegionCode = "RU", OtherRegionCode = "OTHER";

    const float ViewHeight = 480, Margin = 100; // comments up to Margin below the view are shown and fetched in advance
    const float FirstComment = -250.49f, CommentsDistance = 15, RoomBelowComments = 70;
    const float ScrollTime = 0.5f;

    public static bool CheckCommentForUrls = true, SplitCommentsRegions = true, SplitCommentsBasedOnDeviceLanguage = true;
    /// <summary>The region whose comments are read and written; empty for all regions.</summary>
    public static string CommentsRegion = "";
    /// <summary>Kept until the server has accepted it, even when this menu closes: the connection may take a while to come back.</summary>
    static (int LevelId, string Text)? unsentComment;

    readonly List<CommentBlockController> comments = []; // from top to bottom
    readonly HashSet<int> addedCommentsIds = [], pagedCommentsIds = [];
    int currentCommentsPage;
    int deletedFromPages; // comments deleted from pages already read: on the server all later ones have moved up by so many
    bool loadAdditionalComments;
    KeyboardSheet? keyboard;

    ScrollView Scroll => field ??= Owner.Need<ScrollView>("ScrollView");
    SceneObject UpButton => field ??= Owner.Need("UpButton");
    SceneObject LevelIdText => field ??= Owner.Need("LevelIdText");
    LoadingSpinnerController CommentsLoadingSpinner => field ??= LoadingSpinnerController.InstantiateNewSpinner(Scroll.Content.Owner);

    float NextCommentY => comments is [.., var lowest] ? lowest.Bottom - CommentsDistance : FirstComment;

    /// <summary>Players who read Russian have threads of their own. Developers see all.</summary>
    public static void ProcessCommentsRegionSelection(string countryCode)
    {
        if (!SplitCommentsRegions || Profile.EnableDM) return;
        bool russian = countryCode == "RU" || SplitCommentsBasedOnDeviceLanguage && Device.Language == SystemLanguage.Russian;
        CommentsRegion = russian ? RuRegionCode : OtherRegionCode;
    }

    void PrepareComments()
    {
        Scroll.Enabled = false; // until there is a comment
        Owner.Write("NoCommentsText", Localized("NoCommentsText"));
        UpdateBeTheFirstText();

        // A small wheel, placed by its upper edge like the comments
        var wheel = CommentsLoadingSpinner.Owner.Need<Rect>();
        wheel.AnchorMin = wheel.AnchorMax = wheel.Pivot = new(0.5f, 1);
        wheel.SizeDelta = new(128, 180);
        wheel.Position = Owner.Need<Rect>("NoCommentsText").Position;
        wheel.Owner.Scale = 0.4f;
    }

    protected override void LateUpdate()
    {
        float scrolled = Scroll.Content.Position.Y;
        foreach (var block in comments) block.Owner.Active = scrolled <= -block.Bottom && scrolled >= -block.PositionY - ViewHeight - Margin;
        UpButton.Active = scrolled > Margin;
        LevelIdText.Active = !UpButton.Active;

        if (!loadAdditionalComments || scrolled <= Scroll.Content.Size.Y - ViewHeight - Margin) return;
        loadAdditionalComments = false;
        CommentsLoadingSpinner.Owner.Need<Rect>().Position = new(0, NextCommentY);
        RequestComments();
    }

    void ProcessUpButtonClick()
    {
        Scroll.Stop();
        Scroll.Content.MoveYTo(0, ScrollTime).Ease(Ease.OutCubic);
    }

    // --- reading ---

    void RequestComments()
    {
        CommentsLoadingSpinner.Show();
        AsyncRestCaller.GetLevelComments(LoadedLevelInfo!.id, currentCommentsPage, ProcessCommentsReply, deletedFromPages);
    }

    void ProcessCommentsReply(WebAnswer answer)
    {
        if (Closed) return;
        CommentsLoadingSpinner.Hide();
        if (answer.Status != 200)
        {
            Owner.Write("NoCommentsText", Localized("MessageCloudSaveTimeout"));
            UpdateBeTheFirstText();
            return;
        }
        if (Json.TryReadWhole<List<CommentInfo>>(answer.Text)?.Take(AsyncRestCaller.CommentsPageSize).ToList() is not { } page) return;
        if (page.Exists(comment => comment.text == null || comment.nickname == null)) return;

        foreach (var comment in page)
        {
            comment.text = CommentBlockController.ProcessCommentString(comment.text.CutTo(Wire.LongestComment));
            comment.nickname = comment.nickname.CutTo(Wire.LongestNickname);
            pagedCommentsIds.Add(comment.id);
            AddComment(comment);
        }
        UpdateBeTheFirstText();
        loadAdditionalComments = page.Count == AsyncRestCaller.CommentsPageSize;
        if (loadAdditionalComments) currentCommentsPage++;
    }

    /// <summary>Shows it below the others, unless it is there already: the player's own new comment comes again with the last page.</summary>
    public void AddComment(CommentInfo commentInfo)
    {
        if (!addedCommentsIds.Add(commentInfo.id)) return;
        comments.Add(CommentBlockController.SpawnCommentBlock(Scroll.Content.Owner, NextCommentY, commentInfo, this));
        Scroll.Enabled = true;
        FitContent();
    }

    /// <summary>Takes a deleted comment off the list and closes the gap.</summary>
    public void ProcessCommentDeletion(CommentBlockController block)
    {
        if (pagedCommentsIds.Contains(block.Id)) deletedFromPages++;
        int index = comments.IndexOf(block);
        comments.RemoveAt(index);
        for (int i = index; i < comments.Count; i++) comments[i].MoveUp(block.Height + CommentsDistance, i - index);
        FitContent();
    }

    void FitContent()
    {
        float height = comments is [.., var lowest] ? RoomBelowComments - lowest.Bottom : ViewHeight;
        Scroll.Content.SizeDelta = Scroll.Content.SizeDelta with { Y = height };
        UpdateBeTheFirstText();
    }

    public void UpdateBeTheFirstText() => Owner.Need("NoCommentsText").Active = comments.Count == 0 && LoadedLevelInfo != null;

    // --- writing ---

    /// <summary>The field begins with this text, or with a comment that could not be sent, unless the player now replies to somebody else.</summary>
    public void OpenTouchScreenKeyboard(string text)
    {
        if (unsentComment is var (levelId, unsent) && levelId == LoadedLevelInfo!.id && unsent.StartsWith(text, StringComparison.Ordinal))
            text = unsent;
        keyboard = KeyboardSheet.Show(text, ProcessKeyboardCommentInput);
    }

    public void ProcessKeyboardCommentInput(string text)
    {
        text = CommentBlockController.ProcessCommentString(text);
        if (string.IsNullOrWhiteSpace(text))
        {
            if (unsentComment?.LevelId == LoadedLevelInfo!.id) unsentComment = null; // the player has erased it
            return;
        }
        unsentComment = (LoadedLevelInfo!.id, text); // kept before the check for links, which also stops "Hard...but fun": the player can correct it
        if (CheckCommentForUrls && Extensions.ContainsURL(text))
        {
            Sound.PlayNotAvailableSound();
            return;
        }
        text = WordFilter.ToFamilyFriendlyString(text, text.Length);
        var comment = new CommentInfo(0, Profile.PlayerID, text, 0, LoadedLevelInfo.id, Profile.FilteredNickname);
        var locker = InputLockerController.SpawnLocker(coverAlpha: 0.4f, showSpinner: true);
        AsyncRestCaller.PostLevelComment(comment, answer =>
        {
            locker.DestroyLocker();
            if (answer.Status == 200) unsentComment = null;
            if (!Closed) ProcessPostReply(comment, answer);
        });
    }

    void ProcessPostReply(CommentInfo comment, WebAnswer answer)
    {
        if (answer.Status != 200)
        {
            Screens.Tell("CommentNotSent");
            return;
        }
        if (!int.TryParse(answer.Text, out comment.id)) return;
        AddComment(comment);
        Scroll.Stop();
        Tween.Value(Scroll, () => Scroll.NormalizedPosition.Y, y => Scroll.NormalizedPosition = new(0, y), 0, ScrollTime).Ease(Ease.OutCubic);
        Sound.PlaySwooshInSound();
    }
}
