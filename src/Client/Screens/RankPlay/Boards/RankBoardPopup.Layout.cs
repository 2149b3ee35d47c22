using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

partial class RankBoardPopup
{
    const int Best = 0;
    const int Around = 1;
    const string Guide = "00352_dahlia_a";
    const float KindsTop = 134;
    const float KindsGap = 12;
    const float ListTop = 12;
    const float DatesRight = 120;
    const float DatesTop = 42;
    const float OffAlpha = 0.4f;

    /// <summary>Behind all that rank play ranks.</summary>
    public static readonly Gradient Colors = new(
        180,
        (0, Theme.Rgb(0xff7f3a)),
        (0.5f, Theme.Rgb(0xffc24d)),
        (1, Theme.Rgb(0xff8a3a))
    );

    readonly RankBoardDifficultyView[] RankBoardDifficulty =
    [
        .. Contests.Difficulties.Select(static difficulty => new RankBoardDifficultyView(difficulty)),
    ];
    readonly Column kinds = Column(KindsGap);
    readonly TabBar view = Tabs("CONTESTS_BEST".UiLocalize(), "CONTESTS_AROUND".UiLocalize());
    readonly Label dates = Text("", Theme.Text.Tab, Theme.SoftInk);
    readonly Label nothing = Text("GP_RANK_BOARD_EMPTY".UiLocalize(), Theme.Text.Message, Theme.SoftInk);
    LongList list = null!;

    public static FigurePlate Side(string title, params ReadOnlySpan<Component> things) =>
        FigureSheet.Figure(Guide, Colors, title, top: 500, things: things);

    protected override void Build()
    {
        var sheet = new FigureSheet(
            Side(
                "GP_RANK_BOARD".UiLocalize(),
                kinds.At(
                    0,
                    FigureSheet.SheetHeight / 2 - KindsTop - 2 * RankBoardDifficultyView.KindHeight - 1.5f * KindsGap
                )
            )
        );
        list = PlaceRow.List(
            sheet.Room.Height - ListTop,
            () =>
            {
                var slot = new RankBoardSlot();
                slot.SetClickAction((_, row) => OnClickRankBoardSlot(row));
                return slot;
            }
        );
        nothing.Object.Active = false;
        sheet.Head.With(view);
        sheet.Room.With(list.At(PlaceRow.RowGap / 2, -ListTop / 2), nothing);
        sheet.With(dates.Inside(top: DatesTop, right: DatesRight));
        CloseButton(sheet).Then(Close);
        Dress(sheet);

        view.Changed.Add(() =>
        {
            if (view.Chosen == Around != myRanking)
                OnClickMyRank();
        });
        foreach (var kind in RankBoardDifficulty)
            kind.Object.Need<Trigger>().Clicked.Add(() => OnClickDifficulty(kind.Difficulty));
    }

    /// <summary>The player's own difficulty first.</summary>
    void Arrange(StageDifficulty own) => kinds.With([.. RankBoardDifficulty.OrderBy(kind => kind.Difficulty != own)]);

    void ApplyDifficulty()
    {
        foreach (var kind in RankBoardDifficulty)
            kind.ApplyDifficulty(selectedDifficulty, playedDifficulty);
        view[Around].Alpha = selectedDifficulty == playedDifficulty ? 1 : OffAlpha;
    }
}

/// <summary>The tab of a difficulty. The one that the player plays has a star.</summary>
public sealed class RankBoardDifficultyView : Row
{
    public const float KindHeight = 82;
    const float KindWidth = 304;
    const float StarSize = 54;
    const float StarRight = 14;

    readonly Shape plate = new(0, 0, null, Shape.Round);
    readonly Label name;
    readonly Shape entered;

    public RankBoardDifficultyView(StageDifficulty difficulty)
    {
        Difficulty = difficulty;
        name = Text(StageDifficultyConverter.ToDescriptionString(difficulty), Theme.Text.Body, SKColors.White);
        entered = Dot("star", difficulty.Color(), StarSize);
        this.Sized(KindWidth, KindHeight).On(plate).With(name, entered.Inside(right: StarRight));
    }

    public StageDifficulty Difficulty { get; }

    public void ApplyDifficulty(StageDifficulty selected, StageDifficulty played)
    {
        bool isSelected = Difficulty == selected;
        (plate.Fill, name.Color) = isSelected
            ? (SKColors.White, Difficulty.Color())
            : (Theme.Rgb(0xb0480f, 0x70), SKColors.White);
        plate.Shadows = isSelected
            ? [new(0, 0, SKColors.White) { Spread = 5 }, new(10, 24, Theme.Rgb(0x5a1a00, 0x70))]
            : [];
        entered.Object.Active = Difficulty == played;
    }
}
