namespace Velmora.Data;

/// <summary>Proposes nicknames.</summary>
public interface INicknameRecommendMapper
{
    /// <summary>Loads the nicknames unless they are loaded, and calls back.</summary>
    IEnumerator<object?> CR_LoadNicknameRecommendString(Action? endEvent);

    /// <summary>Returns a random nickname, or an empty text if none are loaded.</summary>
    string GetRandomNickname();
}

/// <summary>Finds insults in texts that players write.</summary>
public interface IInsultWordsMapper
{
    /// <summary>Returns the text with every insult masked.</summary>
    string ReplaceInsult(string text);

    /// <summary>Returns whether the text contains an insult. The search is not case-sensitive.</summary>
    bool CheckForInsult(string text);
}

/// <summary>Finds tips to show while a song loads.</summary>
public interface ILoadingTipStringMapper
{
    /// <summary>Returns a random tip, or an empty text if there are none.</summary>
    string GetLoadingTipString(LoadingTipType type);
}

/// <summary>Finds message boxes for errors of the server.</summary>
public interface ISvcPopupStringsMapper
{
    /// <summary>Returns the key of the message box for an error code, or an empty text if it has none.</summary>
    string GetPopupStringKey(string errorId);
}

/// <summary>Finds notices about new features.</summary>
public interface INewContentsStringMapper
{
    /// <summary>Returns the notices for a version of the game in their order.</summary>
    IReadOnlyList<NewContentsStringBase> GetNewContentsStringList(string version);
}

/// <summary>Lists the languages that players can select.</summary>
public interface ILanguageDescriptionMapper
{
    IReadOnlyList<LanguageDescription> GetLanguageDescriptionList();
}

/// <summary>Finds titles of mails.</summary>
public interface IMailTitleStringMapper
{
    /// <summary>Returns the title that belongs to a key, or the argument itself if it is not a key.</summary>
    string SwitchCustomMailTitle(string title);
}
