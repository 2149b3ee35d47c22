namespace Velmora.Data;

public interface INicknameRecommendMapper
{
    /// <summary>Loads the nicknames when they are first wanted, then calls back.</summary>
    IEnumerator<object?> CR_LoadNicknameRecommendString(Action? endEvent);

    /// <summary>Empty while none are loaded.</summary>
    string GetRandomNickname();
}

public interface IInsultWordsMapper
{
    /// <summary>The text with every insult masked.</summary>
    string ReplaceInsult(string text);

    /// <summary>Whether there is one in it, whatever its letter case.</summary>
    bool CheckForInsult(string text);
}

public interface ILoadingTipStringMapper
{
    /// <summary>Another one with each call; empty when there are none.</summary>
    string GetLoadingTipString(LoadingTipType type);
}

public interface ISvcPopupStringsMapper
{
    /// <summary>The key of the message box for an error code; empty when it has none.</summary>
    string GetPopupStringKey(string errorId);
}

public interface INewContentsStringMapper
{
    /// <summary>What players of this version are told, in order.</summary>
    IReadOnlyList<NewContentsStringBase> GetNewContentsStringList(string version);
}

public interface ILanguageDescriptionMapper
{
    IReadOnlyList<LanguageDescription> GetLanguageDescriptionList();
}

public interface IMailTitleStringMapper
{
    /// <summary>The title itself when it is no key.</summary>
    string SwitchCustomMailTitle(string title);
}
