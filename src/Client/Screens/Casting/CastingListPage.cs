using Orrik.Host;

namespace Velmora;

/// <summary>
/// A page that shows castings as a row of cards, with an image in the remaining space. If the cards don't fit, the row
/// can be scrolled.
/// </summary>
public abstract class CastingListPage : CastingPageBase
{
    const float AvailableWidth = Screen.Width - 2 * Theme.Margin;
    const float ContentHeight = Theme.ContentBottom - Theme.ContentTop;

    readonly string imageName;
    readonly Image image = new() { Height = ContentHeight, Radius = Theme.Cards.LargeRadius };
    readonly CardCarousel carousel = new(ContentHeight);
    readonly SceneHostDynamicSlot<GachaData, CastingSlot>.Grid grid;

    /// <param name="imageName">Name of the image beside the cards, or an empty string for none.</param>
    protected CastingListPage(string imageName)
    {
        this.imageName = imageName;
        grid = new(
            data =>
            {
                var slot = CreateSlot();
                carousel.Add(slot);
                slot.SetData(data);
                return slot;
            },
            static slot => slot.Object.Destroy()
        );
    }

    /// <summary>The castings to show, in their order from left to right.</summary>
    protected abstract IEnumerable<GachaData> Castings { get; }

    protected abstract CastingSlot CreateSlot();

    public override void Initialize()
    {
        CreateList();
        initData!.Player.User.Observe(
            this,
            (_, _, _) => grid.ForEach(static slot => slot.InvalidateData()),
            "PrismPoint",
            "Gold"
        );
    }

    public override void Refresh()
    {
        if (IsActivated)
            CreateList();
    }

    protected override void Build()
    {
        carousel.Add(image);
        Object.With(
            carousel
                .At(0, (Screen.Height - Theme.ContentTop - Theme.ContentBottom) / 2)
                .Anchored(left: Theme.Margin - CardCarousel.ShadowMargin, right: 0)
        );
    }

    protected override void Enabled() => carousel.Reset();

    protected override void OnShow() => CreateList();

    /// <summary>Updates the cards, and shows the image if there is enough space beside them.</summary>
    protected void CreateList()
    {
        var castings = Castings.ToList();
        grid.ApplyList(castings);
        float remainingWidth = AvailableWidth - castings.Count * (CastingSlot.CardWidth + Theme.Gap);
        image.Object.Active = imageName != "" && remainingWidth > CastingSlot.CardWidth / 2;
        if (!image.Object.Active || image.Width == remainingWidth)
            return;
        image.Width = remainingWidth;
        VL2Util.SetStarCastingImage(TextureTarget.CropToFill(image), imageName);
    }

    protected void PerformGacha(GachaData casting, int count) =>
        parentSceneConfig?.PerformGacha(casting, count, isFree: false);

    protected void ShowProbabilityPopup(GachaData casting) =>
        sceneConfig?.ScenePopupTrack.Show(NewProbabilityPopup.Create(casting));
}
