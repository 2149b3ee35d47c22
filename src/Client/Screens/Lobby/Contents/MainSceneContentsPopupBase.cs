using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>
/// Base class of popups that lead to several screens. They have a row of large cards with images and below it a row of
/// small buttons. Both are optional.
/// </summary>
public abstract class MainSceneContentsPopupBase : DataPopup
{
    const float SheetWidth = 1500;
    const float SheetHeight = 760;
    const float EntryWidth = 261;
    const float EntryHeight = 112;
    const float BodyHeight = SheetHeight - Theme.Popups.SheetPaddingTop - Theme.Popups.SheetPaddingSide;

    /// <summary>Total width of the cards, including the gaps between them.</summary>
    protected const float BodyWidth = SheetWidth - 2 * Theme.Popups.SheetPaddingSide;

    /// <summary>
    /// Width of each of three cards. They are equal, because a narrower one would cut off the stars in its image.
    /// </summary>
    protected const float ThirdWidth = (BodyWidth - 2 * Theme.Gap) / 3;

    float cardHeight = BodyHeight;

    protected ScreenInitData Data => InitData!;

    /// <summary>Key of the title.</summary>
    protected abstract string Title { get; }

    protected static IWebUI UI => WebRequest2.UI;

    /// <summary>
    /// Updates which entries are locked. Does nothing while a story is running, which controls the entries itself.
    /// </summary>
    public virtual void SetUnlockContents()
    {
        if (ScenarioPlayer.Inst is { MainQuestData: not null })
            return;
        foreach (var entry in Object.FindAllInChildren<VL2UnlockableMenuContents>(includeInactive: true))
            entry.Initialize();
    }

    protected sealed override void Build()
    {
        VL2ButtonDirection[] entries = [.. CreateEntries()];
        if (entries.Length > 0)
            cardHeight -= EntryHeight + Theme.Gap;
        VL2ButtonDirection[] cards = [.. CreateCards()];
        // Without cards, the sheet is only as large as its buttons.
        float entriesWidth = entries.Length * (EntryWidth + Theme.Gap) - Theme.Gap;
        float bodyWidth = cards.Length > 0 ? BodyWidth : entriesWidth;
        float height = cards.Length > 0 ? SheetHeight : SheetHeight - BodyHeight + EntryHeight;
        var sheet = PopupSheet(
            bodyWidth + 2 * Theme.Popups.SheetPaddingSide,
            height,
            Layout.Title(Title.UiLocalize()),
            Row(Theme.Gap, cards),
            new Row { Gap = Theme.Gap, Width = bodyWidth }.With(entries)
        );
        sheet.Gap = cards.Length > 0 ? Theme.Gap : 0;
        CloseButton(sheet).OnClick(Close);
        SetContent(sheet);
    }

    /// <summary>Creates the cards, from left to right.</summary>
    protected abstract IEnumerable<VL2ButtonDirection> CreateCards();

    protected virtual IEnumerable<VL2ButtonDirection> CreateEntries() => [];

    protected override void OnOpen() => SetUnlockContents();

    protected override void OnClose() { }

    protected VL2ButtonDirection CreateCard(string key, float width, string texturePath, Action clicked)
    {
        var card = new ImageCard(width, cardHeight, key.UiLocalize(), $"{key}_TEXT".UiLocalize());
        OnDemandTextureLoader.Instance.LoadTexture(texturePath, card.ImageTarget);
        card.Clicked.Add(clicked);
        return card;
    }

    protected static VL2ButtonDirection CreateEntry(string key, string icon, SKColor color, Action clicked) =>
        new VL2ButtonDirection(
            key.UiLocalize(),
            ButtonStyles.Plain,
            EntryWidth,
            EntryHeight,
            icon,
            Theme.Buttons.TileIconSize
        )
        {
            Radius = Theme.Buttons.LargeRadius,
            IconBackground = color,
            Label = { Size = Theme.FontSizes.Input },
        }
            .WithSound(eSoundList.SFX_Com_Btn)
            .OnClick(clicked);

    /// <summary>
    /// Opens a scene from the lobby that opened the popup or, if there is none, from the current scene.
    /// </summary>
    protected void OpenScene(int scene, params object?[] param)
    {
        var lobby = (InitData as MainSceneContentsPopupInitData)?.ParentSceneConfig;
        var currentScene = lobby?.m_Scene ?? SceneManager.GetCurrentScene();
        if (currentScene is SceneHost host)
            host.OpenScene(scene, param);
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
