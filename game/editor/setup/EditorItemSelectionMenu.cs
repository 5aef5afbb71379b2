using static Bravura.Game.EditorCharsHolder;

namespace Bravura.Game;

/// <summary>The palette: three pages of parts, of which the player picks what to place next. Winning levels unlocks the stronger ones.</summary>
public partial class EditorItemSelectionMenu : Component
{
    const int ButtonsInARow = 11;
    const float SlotDelay = 0.003f, TabPull = 5, DoubleClickTime = 0.4f;

    // From which items level on a part is offered: "Boss7" and other numbered foes from 7, these from the number given, all others always.
    static readonly string[] numberedKinds = ["Spawner", "Turret", "Boss", "EnemySimpleTank"];
    static readonly Dictionary<string, int> LevelRestrictedItems = new()
    {
        ["SinglePlayerShotgun"] = 1,
        ["SinglePlayerMinigun"] = 2,
        ["SinglePlayerCannon"] = 3,
        ["SinglePlayerFlamethrower"] = 3,
        ["SinglePlayerHoming"] = 4,
        ["SinglePlayerMine"] = 5,
        ["SinglePlayerGuided"] = 6,
        ["SinglePlayerLaser"] = 7,
        ["SinglePlayerRailgun"] = 8,
        ["SinglePlayerRicochet"] = 9,
        ["SinglePlayerBlaster"] = 10,
        ["SinglePlayerPrism"] = 11,
    };

    static readonly (string Name, int Page, float Delay)[] pageTexts =
        [("NoUpgradesText", 2, 0), ("LevelTargetDescText", 3, 0.3f), ("BulldozerDescText", 3, 0.3f)];

    readonly List<SelectorItem?> selectorItems = []; // one for each slot of the page; none in an empty one
    Action<char, SelectorItem>? pick;
    int currentPageIndex = 1;
    bool isLocked; // while it fades out

    static IEnumerable<int> Pages => Enumerable.Range(1, EditorChars.Pages.Length);
    SceneObject TabOf(int page) => Owner.Need($"Page{page}Button");

    public void InitializeMenu(LevelEditorController editor)
    {
        pick = (itemChar, button) => ItemButtonClick(editor, itemChar, button);
        Owner.Need<Group>("ScaledBG").Alpha = Owner.Need<Label>("HeaderText").Alpha = 0;
        foreach (var (name, _, _) in pageTexts) Owner.Need<Label>(name).Alpha = 0;
        foreach (int page in Pages) TabOf(page).Arm(() => ProcessPageButtonClick(page), Feel.Still).Need<Group>().Alpha = 0;
        Owner.Arm("BackButton", () => FadeOut(chosen: null));
        InitPage();
        ShowTabs(seconds: 0);
    }

    void InitPage()
    {
        var board = Owner.Need("Board");
        selectorItems.Clear();
        foreach (var (name, itemChar) in EditorChars.Pages[currentPageIndex - 1].Where(entry => entry.Value != SPECCHAR_FILL))
        {
            var (row, column) = Math.DivRem(selectorItems.Count, ButtonsInARow);
            selectorItems.Add(itemChar == Placeholder ? null : AddButton(board, name, itemChar, SlotAt(column, row)));
        }
    }

    SelectorItem AddButton(SceneObject board, string name, char itemChar, Vector2 place)
    {
        var button = Templates.levelEditorItemTemplate.Spawn(board);
        button.Name = name;
        button.Need<Picture>().Sprite = EditorItem.GetItemSpriteFromChar(itemChar);
        var item = new SelectorItem(place, button);
        bool available = CheckButtonAvailable(name);
        button.Add(new Button(available ? () => pick?.Invoke(itemChar, item) : UnavailableItemClick));
        if (!available) button.Add(Lock());
        return item;
    }

    static bool CheckButtonAvailable(string name) => Profile.IsPayingPlayer || EditorItemsLevelResolver.ItemsLevel >= RequiredLevel(name);

    static int RequiredLevel(string name) =>
        Array.Find(numberedKinds, name.StartsWith) is { } kind ? int.Parse(name[kind.Length..]) : LevelRestrictedItems.GetValueOrDefault(name);

    // --- taps ---

    void ItemButtonClick(LevelEditorController editor, char itemChar, SelectorItem button)
    {
        Sound.PlayButtonClickSound();
        if (isLocked) return;
        var portals = EditorCharRanges.Portals; // 61 characters; but both ends of a pair count below, so that 30 pairs are the limit
        if (itemChar == SPECCHAR_TELEPORT && editor.GetAllCurrentlyUsedPortalChars().Count >= portals.RangeEnd - portals.RangeStart)
        {
            Screens.Tell("CantPlacePortalMaxReached");
            return;
        }
        button.FlashItem();
        editor.SelectItem(itemChar, button.ItemImage.Sprite);
        FadeOut(button);
    }

    void UnavailableItemClick()
    {
        if (isLocked) return;
        Sound.PlayCantPlaceMineSound();
        Screens.Tell("EditorItemLockedTxt");
    }

    void ProcessPageButtonClick(int page)
    {
        if (isLocked || page == currentPageIndex) return;
        currentPageIndex = page;
        FadeOutItems(chosen: null, destroy: true);
        InitPage();
        FadeInPageItems(delay: 0);
        ShowTabs(seconds: 0.2f);
        UpdateAdditionalTextElements();
    }

    // --- coming and going ---

    public void FadeIn()
    {
        Owner.Active = Owner.Need<Group>().BlocksTaps = true;
        isLocked = false;
        Fade(Owner.Need<Group>("ScaledBG"), 1, 0.1f);
        Fade(Owner.Need<Label>("HeaderText"), 1, 0.1f);
        foreach (int page in Pages) Fade(TabOf(page).Need<Group>(), 1, 0.1f);
        UpdateAdditionalTextElements();
        FadeInPageItems(delay: 0.1f);
    }

    void FadeOut(SelectorItem? chosen)
    {
        if (isLocked) return;
        isLocked = true;
        After(DoubleClickTime, () => Owner.Need<Group>().BlocksTaps = false); // the level behind it can be seen, and be built
        float delay = FadeOutItems(chosen, destroy: false);
        foreach (int page in Pages) Fade(TabOf(page).Need<Group>(), 0, 0.1f);
        foreach (var (name, _, _) in pageTexts) Fade(Owner.Need<Label>(name), 0, 0.1f);
        Fade(Owner.Need<Label>("HeaderText"), 0, 0.1f).Delay(delay);
        Fade(Owner.Need<Group>("ScaledBG"), 0, 0.6f).Delay(delay).Then(() => Owner.Active = false);
    }

    void FadeInPageItems(float delay)
    {
        for (int slot = 0; slot < selectorItems.Count; slot++) selectorItems[slot]?.FadeIn(delay + slot * SlotDelay);
    }

    /// <summary>Returns the seconds until all of them have started to fade.</summary>
    float FadeOutItems(SelectorItem? chosen, bool destroy)
    {
        float delay = 0;
        foreach (var item in selectorItems.Where(item => item == null || item != chosen))
        {
            item?.FadeOut(delay, destroy);
            delay += SlotDelay;
        }
        return delay;
    }

    void ShowTabs(float seconds)
    {
        foreach (int page in Pages)
        {
            bool open = page == currentPageIndex;
            var tab = TabOf(page).Need<Rect>();
            Tween.KillAll(tab);
            tab.MoveYTo(TabHeight + (open ? -TabPull : TabPull), seconds);
            EditorLooks.PaintTab(tab.Owner, open);
            tab.Owner.Need<Button>().Keys.Clear();
            if (Math.Abs(page - currentPageIndex) == 1) tab.Owner.OnKey(page < currentPageIndex ? Key.Left : Key.Right);
            Fade(Owner.Need<Group>($"Page{page}Mats"), open ? 1 : 0, seconds);
        }
    }

    void UpdateAdditionalTextElements()
    {
        foreach (var (name, page, delay) in pageTexts)
        {
            bool shown = page == currentPageIndex;
            Fade(Owner.Need<Label>(name), shown ? 1 : 0, 0.2f).Delay(shown ? delay : 0);
        }
    }

    static Tween Fade(Group group, float alpha, float seconds)
    {
        Tween.KillAll(group);
        return group.FadeTo(alpha, seconds);
    }

    static Tween Fade(Label label, float alpha, float seconds)
    {
        Tween.KillAll(label);
        return label.FadeTo(alpha, seconds);
    }
}
