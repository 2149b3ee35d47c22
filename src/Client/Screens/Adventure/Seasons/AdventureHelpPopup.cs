using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// Explains adventures on three pages, with images that consist of real stages and pieces of the map.
/// </summary>
[LoadingBlockDefinition(typeof(AdventureHelpPopupLoadingBlock))]
public sealed class AdventureHelpPopup : DataPopup
{
    const float ImageWidth = 512;
    const float ImageHeight = 320;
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
                CreatePage(
                    1,
                    CreateStage(1, -140, isCleared: true, stars: 2),
                    CreateStage(2, 140, isCleared: false, stars: 0),
                    new Icon("foot", 54, Theme.Gold).At(0, 70)
                ),
                CreatePage(2, CreateStage(101, 0, isCleared: false, stars: 0), CreateBoss(tables)),
                CreatePage(
                    3,
                    CreateStage(4, -110, isCleared: true, stars: 3),
                    Chip("fast", "ADVENTURE_QUICKCLEAR".UiLocalize(), Theme.Pink).At(110, 20)
                )
            )
        );
        window.Width = CardWidth;
        CloseButton(window).OnClick(Close);
        SetContent(window);
        Widget CreatePage(int number, params ReadOnlySpan<Component> components) =>
            new Widget()
                .Sized(PageWidth, PageHeight)
                .With(
                    new Shape(
                        ImageWidth,
                        ImageHeight,
                        new Gradient(180, (0, Theme.Rgb(0x4a2aa8)), (1, Theme.Rgb(0xff8f9c))),
                        Theme.Cards.Radius
                    )
                        .With(components)
                        .At(0, (PageHeight - ImageHeight) / 2),
                    Column(
                            10,
                            Title($"ADVENTURE_HELP_TITLE_{number}".UiLocalize()),
                            new Label($"ADVENTURE_HELP_TEXT_{number}".UiLocalize().UnescapeNewLines())
                            {
                                Size = Theme.FontSizes.Input,
                                Bold = false,
                                Color = Theme.TextColor,
                            }
                        )
                        .At(0, -PageHeight / 2 + 86)
                );

        MapNodeUI CreateStage(int stageId, float x, bool isCleared, int stars)
        {
            var row =
                tables
                    .AdventureManager.GetStageBase(AdventureStageType.MaxStageType)
                    .FirstOrDefault(row => row.StageId == stageId)
                ?? new() { StageId = stageId };
            var node = new MapNode(stageId);
            // A cleared stage next to it opens the stage.
            node.AddNode(new(0) { IsCleared = true });
            var field = new MapNodeUI(node).At(x, -40);
            field.UpdateUI(
                new(
                    new AdventureUserStage(row)
                    {
                        StageId = stageId,
                        Record = new AdventureStageRecord
                        {
                            StageId = stageId,
                            ClearYN = isCleared,
                            StarCount = stars,
                        },
                    },
                    row
                )
            );
            field.IsTouchable = false;
            return field;
        }
    }

    protected override void OnOpen() { }

    protected override void OnClose() { }

    static AdventurePiece CreateBoss(VL2DataManager tables)
    {
        const int starId = 146;
        var boss = new AdventurePiece(1) { BossStageId = 1, IsTouchable = false }.At(0, -40);
        if (CharacterDataFactory.Create(starId, tables) is { } star)
            boss.InitData(star, showShadow: false);
        boss.UpdateHp(60, 100);
        boss.Object.Scale = new(0.58f, 0.58f, 1);
        boss.Show(showEffect: false, null);
        return boss;
    }
}

public sealed class AdventureHelpPopupInitData : PopupInitData;

public sealed class AdventureHelpPopupLoadingBlock : PopupLoadingBlock<AdventureHelpPopupInitData>;
