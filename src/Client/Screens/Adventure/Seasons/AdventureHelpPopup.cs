using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>Explains the adventures on three pages, with the map's own fields and figures.</summary>
[LoadingBlockDefinition(typeof(AdventureHelpPopupLoadingBlock))]
public sealed class AdventureHelpPopup : DataPopup
{
    const float PictureWidth = 512;
    const float PictureHeight = 320;
    const float PageWidth = 700;
    const float PageHeight = 500;
    const float CardWidth = 1020;

    public override void OnInitialize()
    {
        var tables = InitData!.Tables;
        var window = PopupCard(
            "help",
            new PageView(
                PageWidth,
                PageHeight,
                Page(
                    1,
                    Field(1, -140, isCleared: true, stars: 2),
                    Field(2, 140, isCleared: false, stars: 0),
                    new Icon("foot", 54, Theme.Gold).At(0, 70)
                ),
                Page(2, Field(101, 0, isCleared: false, stars: 0), Boss(tables)),
                Page(
                    3,
                    Field(4, -110, isCleared: true, stars: 3),
                    Chip("fast", "ADVENTURE_QUICKCLEAR".UiLocalize(), Theme.Pink).At(110, 20)
                )
            )
        );
        window.Width = CardWidth;
        CloseButton(window).Then(Close);
        Dress(window);

        // A page as it stands in the texts, with a picture above.
        Widget Page(int number, params ReadOnlySpan<Component> things) =>
            new Widget()
                .Sized(PageWidth, PageHeight)
                .With(
                    new Shape(
                        PictureWidth,
                        PictureHeight,
                        new Gradient(180, (0, Theme.Rgb(0x4a2aa8)), (1, Theme.Rgb(0xff8f9c))),
                        Theme.Cards.Radius
                    )
                        .With(things)
                        .At(0, (PageHeight - PictureHeight) / 2),
                    Column(
                            10,
                            Title($"ADVENTURE_HELP_TITLE_{number}".UiLocalize()),
                            new Label($"ADVENTURE_HELP_TEXT_{number}".UiLocalize().WithLines())
                            {
                                Size = Theme.Text.Input,
                                Bold = false,
                                Color = Theme.Ink,
                            }
                        )
                        .At(0, -PageHeight / 2 + 86)
                );

        MapNodeUI Field(int stage, float x, bool isCleared, int stars)
        {
            var row =
                tables
                    .AdventureManager.GetStageBase(AdventureStageType.MaxStageType)
                    .FirstOrDefault(row => row.StageId == stage)
                ?? new() { StageId = stage };
            var place = new MapNode(stage);
            place.AddNode(new(0) { IsCleared = true }); // so it is open
            var field = new MapNodeUI(place).At(x, -40);
            field.UpdateUI(
                new(
                    new AdventureUserStage(row)
                    {
                        StageId = stage,
                        Record = new AdventureStageRecord
                        {
                            StageId = stage,
                            ClearYN = isCleared,
                            StarCount = stars,
                        },
                    },
                    row
                )
            );
            field.Touchable = false;
            return field;
        }
    }

    protected override void OnOpen() { }

    protected override void OnClose() { }

    static AdventurePiece Boss(VL2DataManager tables)
    {
        const int rival = 146;
        var boss = new AdventurePiece(1) { BossStageId = 1, Touchable = false }.At(0, -40);
        if (StarPreview.Of(rival, tables) is { } star)
            boss.InitData(star, showShadow: false);
        boss.UpdateHp(60, 100);
        boss.Object.Scale = new(0.58f, 0.58f, 1);
        boss.Show(showEffect: false, null);
        return boss;
    }
}

public sealed class AdventureHelpPopupInitData : PopupInitData;

public sealed class AdventureHelpPopupLoadingBlock : PopupLoadingBlock<AdventureHelpPopupInitData>;
