namespace Velmora.Data;

/// <summary>All texts that belong to no record.</summary>
public sealed partial class VLMStringManager() : TableManager("String"),
    INicknameRecommendMapper, IInsultWordsMapper, ILoadingTipStringMapper, ISvcPopupStringsMapper, INewContentsStringMapper, ILanguageDescriptionMapper, IMailTitleStringMapper
{
    public override IEnumerable<GameTable[]> Waves() => [];

    public IEnumerator<object?> CR_LoadNicknameRecommendString(Action? endEvent) => Loading([]);
    public string GetRandomNickname() => "";

    public string ReplaceInsult(string text) => text;

    public string GetLoadingTipString(LoadingTipType type) => "";

    public string GetPopupStringKey(string errorId) => "";

    public IReadOnlyList<NewContentsStringBase> GetNewContentsStringList(string version) => [];

    public IReadOnlyList<LanguageDescription> GetLanguageDescriptionList() => [];

    public string SwitchCustomMailTitle(string title) => title;
}
