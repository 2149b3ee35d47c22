using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

partial class FriendsPopupPageSearch
{
    const string FoundClip = "Found";
    const float ButtonWidth = 220;
    const float ButtonGap = 18;
    const float FieldHeight = Theme.Controls.LargeInputHeight;
    const float FieldTop = 28;
    const float ListTop = FieldTop + FieldHeight + 28;
    const float ColumnWidth = (RowWidth - FriendColumn.Gap) / 2;

    /// <summary>
    /// Before the first search the field stands lower and is larger, and those who may be liked have all the room below
    /// it.
    /// </summary>
    const float FirstScale = 1.2f;
    const float FirstDown = 56;
    const float FirstListTop = ListTop + 84;

    readonly InputField searchInput = Input(RowWidth, "SOCIAL_SEARCHFRIEND_INPUT_DEFAULT".UiLocalize(), LongestName)
        .Large();
    readonly VL2ButtonDirection searchButton = Button(
        "FRIENDS_TAB_SEARCH".UiLocalize(),
        Look.Go,
        ButtonWidth,
        FieldHeight
    );
    readonly Widget searchWidget = new();
    readonly FriendColumn found;
    readonly FriendColumn firstRecommended;
    readonly FriendColumn recommended;
    readonly ClipPlayer clips;

    public FriendsPopupPageSearch()
    {
        found = new(
            ColumnWidth,
            Height - ListTop,
            "FRIENDS_FOUND".UiLocalize(),
            CreateSlot,
            "search",
            "FRIENDS_NOBODY_FOUND"
        );
        recommended = new(
            ColumnWidth,
            Height - ListTop,
            "FRIENDS_RECOMMENDED".UiLocalize(),
            CreateSlot,
            "people",
            "FRIENDS_NOBODY_RECOMMENDED"
        )
        {
            HasCount = false,
        };
        firstRecommended = new(
            RowWidth,
            Height - FirstListTop,
            "FRIENDS_RECOMMENDED".UiLocalize(),
            CreateSlot,
            "people",
            "FRIENDS_NOBODY_RECOMMENDED",
            columns: 2
        )
        {
            HasCount = false,
        };
        found.Object.Active = recommended.Object.Active = false;
        this.With(
            searchWidget.With(searchInput, searchButton.Then(OnSubmitSearchNickname)),
            firstRecommended.At(0, -FirstListTop / 2),
            found.At(-(ColumnWidth + FriendColumn.Gap) / 2, -ListTop / 2),
            recommended.At((ColumnWidth + FriendColumn.Gap) / 2, -ListTop / 2)
        );
        searchInput.Input.Submitted += OnSubmitSearchNickname;
        PlaceField(0);

        clips = Object.Add<ClipPlayer>();
        clips.Add(
            new Clip(FoundClip, 0.5, Repeat.Hold)
                .Number(PlaceField, 0, 1, Ease.OutCubic, (0, 0.2))
                .Fade(found, 0, 1, Ease.OutQuad, (0.2, 0.4))
                .Fade(recommended, 0, 1, Ease.OutQuad, (0.2, 0.4))
        );
    }

    /// <summary>Once: from then on there is room for what is found.</summary>
    IEnumerator<object?> MoveToTop()
    {
        if (alreadyAnimated)
            yield break;
        alreadyAnimated = true;
        using var locked = InputLock.Take(this);
        firstRecommended.Object.Active = false;
        found.Object.Active = recommended.Object.Active = true;
        yield return clips.Play(FoundClip);
    }

    /// <param name="share">How far it has come on its way up.</param>
    void PlaceField(float share)
    {
        float scale = Blend.Mix(FirstScale, 1, share);
        float width = RowWidth / scale;
        searchInput.Width = width - ButtonWidth - ButtonGap;
        searchInput.At((searchInput.Width - width) / 2, 0);
        searchButton.At((width - ButtonWidth) / 2, 4);
        searchWidget.Object.Scale = new(scale);
        searchWidget.At(0, (Height - FieldHeight) / 2 - FieldTop - Blend.Mix(FirstDown, 0, share));
    }

    void ShowRecommended()
    {
        firstRecommended.Update(recommFriendDataList);
        recommended.Update(recommFriendDataList);
    }
}
