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
                    CreateStage(tables, stageId: 1, x: -140, isCleared: true, stars: 2),
                    CreateStage(tables, stageId: 2, x: 140, isCleared: false, stars: 0),
                    new Icon("foot", 54, Theme.Gold).At(0, 70)
                ),
                CreatePage(2, CreateStage(tables, stageId: 101, x: 0, isCleared: false, stars: 0), CreateBoss(tables)),
                CreatePage(
                    3,
                    CreateStage(tables, stageId: 4, x: -110, isCleared: true, stars: 3),
                    Chip("fast", "ADVENTURE_QUICKCLEAR".UiLocalize(), Theme.Pink).At(110, 20)
                )
            )
        );
        window.Width = CardWidth;
        CloseButton(window).OnClick(Close);
        SetContent(window);
    }

    protected override void OnOpen() { }

    protected override void OnClose() { }

    /// <summary>Creates a page that shows one of the help texts below an image.</summary>
    /// <param name="components">The contents of the image.</param>
    static Widget CreatePage(int number, params ReadOnlySpan<Component> components)
    {
        var sky = new Gradient(180, (0, Theme.Rgb(0x4a2aa8)), (1, Theme.Rgb(0xff8f9c)));
        var picture = new Shape(ImageWidth, ImageHeight, sky, Theme.Cards.Radius).With(components);
        var text = new Label($"ADVENTURE_HELP_TEXT_{number}".UiLocalize().UnescapeNewLines())
        {
            Size = Theme.FontSizes.Input,
            Bold = false,
            Color = Theme.TextColor,
        };
        return new Widget()
            .Sized(PageWidth, PageHeight)
            .With(
                picture.At(0, (PageHeight - ImageHeight) / 2),
                Column(10, Title($"ADVENTURE_HELP_TITLE_{number}".UiLocalize()), text).At(0, -PageHeight / 2 + 86)
            );
    }

    /// <summary>Creates an open stage of the map.</summary>
    static MapNodeUI CreateStage(VL2DataManager tables, int stageId, float x, bool isCleared, int stars)
    {
        var row =
            tables
                .AdventureManager.GetStageBase(AdventureStageType.MaxStageType)
                .FirstOrDefault(row => row.StageId == stageId)
            ?? new() { StageId = stageId };
        var node = new MapNode(stageId);
        // A cleared stage next to it opens the stage.
        node.AddNode(new(0) { IsCleared = true });
        var record = new AdventureStageRecord
        {
            StageId = stageId,
            ClearYN = isCleared,
            StarCount = stars,
        };
        var userStage = new AdventureUserStage(row) { StageId = stageId, Record = record };
        var stage = new MapNodeUI(node).At(x, -40);
        stage.UpdateUI(new(userStage, row));
        stage.IsTouchable = false;
        return stage;
    }

    static AdventurePiece CreateBoss(VL2DataManager tables)
    {
        const int starId = 146;
        var boss = new AdventurePiece(1) { BossStageId = 1, IsTouchable = false }.At(0, -40);
        if (CharacterDataFactory.Create(starId, tables) is { } star)
            boss.InitData(star, showShadow: false);
        boss.UpdateHp(curHp: 60, maxHp: 100);
        boss.Object.Scale = new(0.58f, 0.58f, 1);
        boss.Show(showEffect: false, endEvent: null);
        return boss;
    }
}

public sealed class AdventureHelpPopupInitData : PopupInitData;

public sealed class AdventureHelpPopupLoadingBlock : PopupLoadingBlock<AdventureHelpPopupInitData>;
