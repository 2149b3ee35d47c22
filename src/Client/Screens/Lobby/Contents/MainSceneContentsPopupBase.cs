using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>The entries of one part of the game: large pictures, and below them smaller ways.</summary>
public abstract class MainSceneContentsPopupBase : DataPopup
{
    const float SheetWidth = 1500;
    const float SheetHeight = 760;
    const float EntryWidth = 261;
    const float EntryHeight = 112;
    const float WholeHeight = SheetHeight - Theme.Popups.SheetTop - Theme.Popups.SheetSide;

    /// <summary>For the pictures, with the gaps between them.</summary>
    protected const float WholeWidth = SheetWidth - 2 * Theme.Popups.SheetSide;

    float cardHeight = WholeHeight;

    protected ScreenInitData Data => InitData!;

    /// <summary>The key of its title.</summary>
    protected abstract string Title { get; }

    protected static IFront Front => WebRequest2.Front;

    /// <summary>Shows which entries are open, unless a story leads the player.</summary>
    public virtual void SetUnlockContents()
    {
        if (ScenarioPlayer.Inst is { MainQuestData: not null })
            return;
        foreach (var entry in Object.AllBelow<VL2UnlockableMenuContents>(inactive: true))
            entry.Initialize();
    }

    protected sealed override void Build()
    {
        VL2ButtonDirection[] entries = [.. Entries()];
        if (entries.Length > 0)
            cardHeight -= EntryHeight + Theme.Gap;
        VL2ButtonDirection[] cards = [.. Cards()];
        float height = cards.Length > 0 ? SheetHeight : SheetHeight - WholeHeight + EntryHeight;
        var sheet = PopupSheet(
            SheetWidth,
            height,
            Layout.Title(Title.UiLocalize()),
            Row(Theme.Gap, cards),
            new Row
            {
                Gap = Theme.Gap,
                Width = WholeWidth,
                Along = Align.Start,
            }.With(entries)
        );
        sheet.Gap = cards.Length > 0 ? Theme.Gap : 0;
        CloseButton(sheet).Then(Close);
        Dress(sheet);
    }

    /// <summary>From left to right.</summary>
    protected abstract IEnumerable<VL2ButtonDirection> Cards();

    protected virtual IEnumerable<VL2ButtonDirection> Entries() => [];

    protected override void OnOpen() => SetUnlockContents();

    protected override void OnClose() { }

    protected VL2ButtonDirection Card(string key, float width, string picture, Action clicked)
    {
        var card = new PictureCard(width, cardHeight, key.UiLocalize(), $"{key}_TEXT".UiLocalize());
        OnDemandTextureLoader.Instance.LoadTexture(picture, card.Picture);
        card.Clicked.Add(clicked);
        return card;
    }

    protected static VL2ButtonDirection Entry(string key, string icon, SKColor color, Action clicked) =>
        new VL2ButtonDirection(key.UiLocalize(), Look.Plain, EntryWidth, EntryHeight, icon, Theme.Buttons.TileIcon)
        {
            Radius = Theme.Buttons.LargeRadius,
            IconTile = color,
            Label = { Size = Theme.Text.Input },
        }
            .Sounding(eSoundList.SFX_Com_Btn)
            .Then(clicked);

    /// <summary>From the lobby that opened it, else from the present scene.</summary>
    protected void Go(int scene, params object?[] param)
    {
        if (
            ((InitData as MainSceneContentsPopupInitData)?.ParentSceneConfig?.m_Scene ?? SceneManager.GetCurrentScene())
            is SceneHost from
        )
            from.OpenScene(scene, param);
    }
}

public sealed class MainSceneContentsPopupInitData : PopupInitData
{
    public MainSceneConfig? ParentSceneConfig { get; init; }
}

public sealed class MainSceneContentsPopupLoadingBlock : VL2PopupLoadingBlock
{
    public override PopupInitData MakePopupInitData(PopupParam? param) =>
        new MainSceneContentsPopupInitData
        {
            ParentSceneConfig = ((MainSceneContentsPopupParam)param!).ParentSceneConfig,
        };
}
