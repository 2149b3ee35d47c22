using Orrik.Foundation;

namespace Velmora.Data;

/// <summary>All texts that belong to no record.</summary>
public sealed partial class VLMStringManager() : TableManager("String"),
    INicknameRecommendMapper, IInsultWordsMapper, ILoadingTipStringMapper, ISvcPopupStringsMapper, INewContentsStringMapper, ILanguageDescriptionMapper, IMailTitleStringMapper
{
    readonly GameTable<string, UIString> uiStrings = new("String/ui_strings_", static row => row.Id.Trim(), Repeated.FirstWins);
    readonly GameTable<string, PopupString> popupStrings = new("String/popup_strings_", static row => row.Id, Repeated.FirstWins);

    public override IEnumerable<GameTable[]> Waves()
    {
        // The first wave is also loaded alone, before all other tables.
        yield return [uiStrings, popupStrings];
        StringAccessor.UI = new UITexts(uiStrings.ByKey);
        StringAccessor.Popup = new PopupTexts(popupStrings.ByKey);
        StringAccessor.IsOpened = true;
    }

    public IEnumerator<object?> CR_LoadNicknameRecommendString(Action? endEvent) => Loading([]);
    public string GetRandomNickname() => "";

    public string ReplaceInsult(string text) => text;

    public string GetLoadingTipString(LoadingTipType type) => "";

    public string GetPopupStringKey(string errorId) => "";

    public IReadOnlyList<NewContentsStringBase> GetNewContentsStringList(string version) => [];

    public IReadOnlyList<LanguageDescription> GetLanguageDescriptionList() => [];

    public string SwitchCustomMailTitle(string title) => title;
}
