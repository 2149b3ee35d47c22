/*
 * Builds the search page and switches it between two arrangements. At first, an enlarged search
 * field stands above one wide list of recommended players. The first search that leaves rows to
 * show runs MoveToTop, which swaps that list for two columns and plays the clip that shrinks and
 * raises the field. UpdateFieldLayout computes the field's place for both arrangements and each
 * step between them, and ShowRecommended keeps both recommendation lists equal.
 */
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
    /// Size of the search field before the first search. Until then, it is larger and lower, and the recommended
    /// players fill the space below it.
    /// </summary>
    const float InitialScale = 1.2f;
    const float InitialOffset = 56;
    /// <summary>
    /// Of the additional 84, the lowered field uses 56. The other 28 make room for its larger
    /// scale, which moves its lower edge down by another tenth of FieldHeight.
    /// </summary>
    const float InitialListTop = ListTop + 84;

    readonly InputField searchInput = Input(RowWidth, "SOCIAL_SEARCHFRIEND_INPUT_DEFAULT".UiLocalize(), MaxNameLength)
        .Large();
    readonly VL2ButtonDirection searchButton = Button(
        "FRIENDS_TAB_SEARCH".UiLocalize(),
        ButtonStyles.Primary,
        ButtonWidth,
        FieldHeight
    );
    readonly Widget searchWidget = new();
    readonly FriendColumn foundColumn;
    readonly FriendColumn initialRecommendedColumn;
    readonly FriendColumn recommendedColumn;
    readonly AnimationPlayer animationPlayer;

    public FriendsPopupPageSearch()
    {
        foundColumn = new(
            ColumnWidth,
            Height - ListTop,
            "FRIENDS_FOUND".UiLocalize(),
            CreateSlot,
            "search",
            "FRIENDS_NOBODY_FOUND"
        );
        recommendedColumn = new(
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
        initialRecommendedColumn = new(
            RowWidth,
            Height - InitialListTop,
            "FRIENDS_RECOMMENDED".UiLocalize(),
            CreateSlot,
            "people",
            "FRIENDS_NOBODY_RECOMMENDED",
            columns: 2
        )
        {
            HasCount = false,
        };
        // Hidden until MoveToTop shows them, since they overlap the initial list.
        foundColumn.Object.Active = recommendedColumn.Object.Active = false;
        this.With(
            searchWidget.With(searchInput, searchButton.OnClick(OnSubmitSearchNickname)),
            initialRecommendedColumn.At(0, -InitialListTop / 2),
            foundColumn.At(-(ColumnWidth + FriendColumn.Gap) / 2, -ListTop / 2),
            recommendedColumn.At((ColumnWidth + FriendColumn.Gap) / 2, -ListTop / 2)
        );
        searchInput.Input.Submitted += OnSubmitSearchNickname;
        // Puts the field in its initial place, because the clip that calls this method doesn't
        // play until the first successful search.
        UpdateFieldLayout(0);

        animationPlayer = Object.Add<AnimationPlayer>();
        // The time ranges follow each other: the field moves first, and the columns fade in once
        // it has made room.
        animationPlayer.Add(
            new Clip(FoundClip, 0.5, Repeat.Hold)
                .Animate(UpdateFieldLayout, 0, 1, Ease.OutCubic, (0, 0.2))
                .Fade(foundColumn, 0, 1, Ease.OutQuad, (0.2, 0.4))
                .Fade(recommendedColumn, 0, 1, Ease.OutQuad, (0.2, 0.4))
        );
    }

    /// <summary>
    /// Moves the search field to the top after the first search, and shows the columns of found and recommended players
    /// below it.
    /// </summary>
    IEnumerator<object?> MoveToTop()
    {
        if (alreadyAnimated)
            yield break;
        // Set before the animation starts, so that another search result arriving while it plays
        // leaves at the check above. The input lock is held until the iterator ends, which is
        // after the animation.
        alreadyAnimated = true;
        using var locked = InputLock.Acquire(this);
        initialRecommendedColumn.Object.Active = false;
        foundColumn.Object.Active = recommendedColumn.Object.Active = true;
        yield return animationPlayer.Play(FoundClip);
    }

    /// <param name="progress">Progress of the movement, from 0 to 1.</param>
    void UpdateFieldLayout(float progress)
    {
        float scale = Blend.Lerp(InitialScale, 1, progress);
        // Dividing by the scale keeps the visible width at RowWidth. With a RowWidth of 1200 and a
        // scale of 1.2, the inner width is 1000 and the input gets 1000 - 220 - 18 = 762. Scaled
        // up, input, gap and button cover 914.4 + 21.6 + 264 = 1200 again.
        float width = RowWidth / scale;
        searchInput.Width = width - ButtonWidth - ButtonGap;
        searchInput.At((searchInput.Width - width) / 2, 0);
        searchButton.At((width - ButtonWidth) / 2, 4);
        searchWidget.Object.Scale = new(scale);
        searchWidget.At(0, (Height - FieldHeight) / 2 - FieldTop - Blend.Lerp(InitialOffset, 0, progress));
    }

    /// <summary>
    /// Updates the hidden column too, so that the recommendations are already in place when
    /// MoveToTop swaps the columns. Update keeps the scroll position, unlike Show.
    /// </summary>
    void ShowRecommended()
    {
        initialRecommendedColumn.Update(recommFriendDataList);
        recommendedColumn.Update(recommFriendDataList);
    }
}
