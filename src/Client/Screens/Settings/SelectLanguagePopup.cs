/*
 * Lists the languages from the loaded tables and asks for confirmation before one is applied. The
 * loading block supplies the list, Build lays out an empty column, and OnOpen fills it with one
 * row per language. A tap highlights the row and, unless that language is already in use, opens
 * the question. The popup stores nothing itself: only the OK answer passes the language to the
 * callback given to Create, which has to save it and restart.
 */
using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// Lets the player select a language. The player has to confirm the change, because the game restarts for it.
/// </summary>
[LoadingBlockDefinition(typeof(SelectLanguagePopupLoadingBlock))]
public sealed class SelectLanguagePopup : DataPopup
{
    const float IconSize = 42;

    /// <summary>
    /// Pairs each row with its language ID, so that SelectRow can compare IDs. It is empty until
    /// OnOpen has run.
    /// </summary>
    readonly List<(string Id, ListRow Row)> languageList = [];
    readonly Column grid = Column(Theme.ListGap);
    Action<LanguageDefine.Languages>? onSetLanguage;

    public static SelectLanguagePopup Create(Action<LanguageDefine.Languages> onSetLanguage)
    {
        var popup = CreatePopup<SelectLanguagePopup>();
        popup.onSetLanguage = onSetLanguage;
        popup.Initialize(null);
        return popup;
    }

    protected override void Build()
    {
        var card = PopupCard("book", Title("OPTION_ITEM_LANGUAGE".UiLocalize()), grid);
        card.Gap = TextGap;
        CloseButton(card).OnClick(Close);
        SetContent(card);
    }

    protected override void OnOpen()
    {
        var languages = ((SelectLanguagePopupInitData)InitData!).LanguageDescriptionMapper;
        foreach (var language in languages.GetLanguageDescriptionList())
        {
            string id = language.LanguageId;
            var row = ListRow(
                    ContentWidth,
                    RoundIcon(language.ShortName, Theme.SecondaryGradient, IconSize),
                    language.FullName,
                    language.Description
                )
                .OnClick(() => OnClick(id));
            languageList.Add((id, row));
            grid.With(row);
        }
        // If no listed ID equals the current language, no row is highlighted.
        SelectRow(LanguageDefine.LanguageString);
    }

    protected override void OnClose() { }

    void OnClick(string id)
    {
        // The highlight moves before the player has answered, so a refusal has to move it back.
        SelectRow(id);
        if (id == LanguageDefine.LanguageString)
            return;
        NestedTrack.Show(
            NewCommonPopup.CreateTwoEx(
                "OPTION_LANGUAGE_RESTART",
                answer =>
                {
                    // Any answer but OK returns the highlight to the language in use, so the list
                    // doesn't show a choice that was not made.
                    if (answer == NewCommonPopup.POPUP_RESULT.RESULT_TWO_OK)
                        onSetLanguage?.Invoke(LanguageDefine.LanguageFromString(id));
                    else
                        SelectRow(LanguageDefine.LanguageString);
                }
            )
        );
    }

    /// <summary>Highlights the row of a language.</summary>
    void SelectRow(string id)
    {
        foreach (var (other, row) in languageList)
            row.State = other == id ? ListRowState.Selected : ListRowState.Normal;
    }
}

public sealed class SelectLanguagePopupInitData : PopupInitData
{
    public required ILanguageDescriptionMapper LanguageDescriptionMapper { get; init; }
}

public sealed class SelectLanguagePopupLoadingBlock : VL2PopupLoadingBlock
{
    /// <summary>
    /// The parameter is not needed, because the list is the same for each caller.
    /// </summary>
    public override PopupInitData MakePopupInitData(PopupParam? param) =>
        new SelectLanguagePopupInitData { LanguageDescriptionMapper = tableDataManager.StringManager };
}
