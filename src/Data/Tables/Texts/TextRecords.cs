using Orrik.Foundation;

namespace Velmora.Data;

// csharpier-ignore-start
/// <summary>A text on a screen.</summary>
public class UIString
{
    [CsvColumn("id")] public string Id { get; set; } = "";
    [CsvColumn("text_KR")] public string Text { get; set; } = "";
}

/// <summary>The texts of a message box.</summary>
public sealed class PopupString : UIString, IPopupString
{
    [CsvColumn("title_KR")] public string Title { get; set; } = "";
    [CsvColumn("button_1")] public string PositiveButtonText { get; set; } = "";
    [CsvColumn("button_2")] public string NegativeButtonText { get; set; } = "";
}

/// <summary>The title of mails for which the server sends only a key.</summary>
public sealed class MailTitleStringBase
{
    [CsvColumn("KEY")] public string Key { get; set; } = "";
    [CsvColumn("TEXT")] public string Text { get; set; } = "";
}

/// <summary>A tip to show while a song loads.</summary>
public sealed class LoadingTipStringBase
{
    [CsvColumn("type")] public LoadingTipType Type { get; set; }
    [CsvColumn("text_KR")] public string Text { get; set; } = "";
}

/// <summary>A language that players can select.</summary>
public sealed class LanguageDescription
{
    [CsvColumn("idx")] public int Idx { get; set; }
    [CsvColumn("language_id")] public string LanguageId { get; set; } = "";
    [CsvColumn("short_name")] public string ShortName { get; set; } = "";
    [CsvColumn("full_name")] public string FullName { get; set; } = "";
    [CsvColumn("description")] public string Description { get; set; } = "";
}

/// <summary>A word that is masked in texts of players.</summary>
public sealed class InsultWord
{
    [CsvColumn("insult_words")] public string Word { get; set; } = "";
}

/// <summary>The message box for an error code of the server.</summary>
public sealed class SvcPopupStrings
{
    [CsvColumn("error_id")] public string ErrorId { get; set; } = "";
    [CsvColumn("popup_string_key")] public string PopupStringKey { get; set; } = "";
}

/// <summary>A notice about new features in a version of the game.</summary>
public sealed class NewContentsStringBase
{
    [CsvColumn("id")] public int Id { get; set; }
    [CsvColumn("version")] public string Version { get; set; } = "";
    [CsvColumn("sequence")] public int Sequence { get; set; }
    [CsvColumn("title")] public string Title { get; set; } = "";
    [CsvColumn("text")] public string Text { get; set; } = "";
    [CsvColumn("button")] public string Button { get; set; } = "";
    [CsvColumn("status")] public CustomBoolean Status { get; set; }
}

/// <summary>A nickname to propose to new players.</summary>
public sealed class NicknameRecommendBase
{
    [CsvColumn("id")] public int Id { get; set; }
    [CsvColumn("nickname")] public string Nickname { get; set; } = "";
}
// csharpier-ignore-end
