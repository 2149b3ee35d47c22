using Orrik.Host;

namespace Velmora;

/// <summary>Castings side by side, and a picture in the room that they leave. They slide when they need more.</summary>
public abstract class CastingListPage : CastingPageBase
{
    const float RoomWidth = Screen.Width - 2 * Theme.Margin;
    const float PictureHeight = Theme.ContentBottom - Theme.ContentTop;

    readonly string pictureName;
    readonly Image picture = new() { Height = PictureHeight, Radius = Theme.Cards.LargeRadius };
    readonly Shelf shelf = new(PictureHeight);
    readonly SceneHostDynamicSlot<GachaData, CastingSlot>.Grid grid;

    /// <param name="pictureName">Empty for castings that show who comes by themselves.</param>
    protected CastingListPage(string pictureName)
    {
        this.pictureName = pictureName;
        grid = new(
            data =>
            {
                var slot = MakeSlot();
                shelf.Add(slot);
                slot.SetData(data);
                return slot;
            },
            static slot => slot.Object.Destroy()
        );
    }

    protected abstract IEnumerable<GachaData> Castings { get; }
    protected abstract CastingSlot MakeSlot();

    public override void Initialize()
    {
        CreateList();
        initData!.Player.User.Follow(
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
        shelf.Add(picture);
        Object.With(
            shelf
                .At(0, (Screen.Height - Theme.ContentTop - Theme.ContentBottom) / 2)
                .Hung(left: Theme.Margin - Shelf.Edge, right: 0)
        );
    }

    protected override void Enabled() => shelf.Reset();

    protected override void OnShow() => CreateList();

    protected void CreateList()
    {
        var castings = Castings.ToList();
        grid.ApplyList(castings);
        float width = RoomWidth - castings.Count * (CastingSlot.CardWidth + Theme.Gap);
        shelf.Start = width < 0 ? Pivot.Left : Pivot.Center;
        picture.Object.Active = pictureName != "" && width > CastingSlot.CardWidth / 2;
        if (!picture.Object.Active || picture.Width == width)
            return;
        picture.Width = width;
        VL2Util.SetStarCastingImage(PictureTarget.Filling(picture), pictureName);
    }

    protected void PerformGacha(GachaData casting, int count) =>
        parentSceneConfig?.PerformGacha(casting, count, isFree: false);

    protected void ShowProbabilityPopup(GachaData casting) =>
        sceneConfig?.ScenePopupTrack.Show(NewProbabilityPopup.Create(casting));
}
