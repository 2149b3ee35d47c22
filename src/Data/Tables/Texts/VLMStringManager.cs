using Orrik.Foundation;
using Orrik.Host;

namespace Velmora.Data;

/// <summary>
/// The tables with the texts of the game, apart from names and descriptions that other tables contain.
/// </summary>
public sealed class VLMStringManager()
    : TableManager("String"),
        INicknameRecommendMapper,
        IInsultWordsMapper,
        ILoadingTipStringMapper,
        ISvcPopupStringsMapper,
        INewContentsStringMapper,
        ILanguageDescriptionMapper,
        IMailTitleStringMapper
{
    readonly GameTable<string, UIString> uiStrings = new(
        "String/ui_strings_",
        static row => row.Id.Trim(),
        DuplicateKeys.KeepFirst
    )
    {
        DuplicateKeyMessage = "UIString key already exist!! : {0}",
    };

    readonly GameTable<string, PopupString> popupStrings = new(
        "String/popup_strings_",
        static row => row.Id.Trim(),
        DuplicateKeys.KeepFirst
    )
    {
        DuplicateKeyMessage = "PopupString key already exist!! : {0}",
    };

    readonly GameTable<string, MailTitleStringBase> mailTitles = new("String/MailTitlePack_", static row => row.Key);
    readonly GameTable<LoadingTipStringBase> loadingTips = new("String/loading_tip_strings_");
    readonly GameTable<LanguageDescription> languages = new("String/language_strings");
    readonly GameTable<InsultWord> insultWords = new("String/insult_words_");
    readonly GameTable<string, SvcPopupStrings> errorPopups = new(
        "String/svc_popup_strings",
        static row => row.ErrorId
    );
    readonly GameTable<int, NewContentsStringBase> notices = new(
        "String/new_contents_strings_",
        static row => row.Id,
        DuplicateKeys.KeepFirst
    )
    {
        RowFilter = static row => row.Status,
    };

    readonly GameTable<NicknameRecommendBase> nicknames = new("String/nicknames_recommend");

    InsultFilter insultFilter = new([]);

    public override IEnumerable<GameTable[]> GetLoadBatches()
    {
        // The first batch is also loaded on its own, before all other tables.
        yield return [uiStrings, popupStrings];
        UpdateAccessor();

        yield return [mailTitles, loadingTips, languages, insultWords, errorPopups, notices];
        insultFilter = new(insultWords.Rows);
    }

    /// <summary>Adds texts of another language for keys that this one lacks.</summary>
    public void FallbackProcess(IEnumerable<UIString> uiRows, IEnumerable<PopupString> popupRows)
    {
        uiStrings.AddMissingRows(uiRows);
        popupStrings.AddMissingRows(popupRows);
        UpdateAccessor();
    }

    public IEnumerator<object?> CR_LoadNicknameRecommendString(Action? endEvent)
    {
        // If the table can't be loaded, the caller continues without proposals.
        if (!nicknames.IsLoaded)
            Log.TryRun(() => LoadImmediately(nicknames), "the recommended nicknames");
        endEvent?.Invoke();
        yield break;
    }

    /// <summary>
    /// Returns a random nickname, or an empty text if none are loaded. The last one is only chosen if it is the only
    /// one.
    /// </summary>
    public string GetRandomNickname()
    {
        int count = nicknames.Rows.Count;
        return count == 0 ? "" : nicknames.Rows[GameRandom.NextInt(Math.Max(1, count - 1))].Nickname;
    }

    public string ReplaceInsult(string text) => insultFilter.Replace(text);

    public bool CheckForInsult(string text) => insultFilter.Contains(text);

    public string GetLoadingTipString(LoadingTipType type)
    {
        var tips = loadingTips.Rows.Where(row => row.Type == type).ToArray();
        return tips.Length == 0 ? "" : tips[GameRandom.NextInt(tips.Length)].Text;
    }

    public string GetPopupStringKey(string errorId) => errorPopups.Find(errorId)?.PopupStringKey ?? "";

    /// <summary>Returns the notices for a version in their order. Those for version 1.2 also apply to 1.2.3.</summary>
    public IReadOnlyList<NewContentsStringBase> GetNewContentsStringList(string version)
    {
        int lastDot = version.LastIndexOf('.');
        var shortVersion = lastDot < 0 ? version : version[..lastDot];
        return
        [
            .. notices
                .ByKey.Values.Where(row => row.Version == version || row.Version == shortVersion)
                .OrderBy(static row => row.Sequence),
        ];
    }

    public IReadOnlyList<LanguageDescription> GetLanguageDescriptionList() => languages.Rows;

    public string SwitchCustomMailTitle(string title) => mailTitles.Find(title)?.Text ?? title;

    void UpdateAccessor()
    {
        StringAccessor.UI = new UITexts(uiStrings);
        StringAccessor.Popup = new PopupTexts(popupStrings);
        StringAccessor.IsOpened = true;
    }
}
