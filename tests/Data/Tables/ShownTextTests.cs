/*
 * Loads two small text tables through VLMStringManager, then reads them back through the static
 * StringAccessor and the UiLocalize extension. Since loading replaces that shared state, Dispose
 * has to put the earlier mappers back.
 */
using Orrik.Foundation;
using Velmora.Data;

namespace Velmora.Tests;

/// <summary>The texts that every screen asks for by key.</summary>
public sealed class ShownTextTests : IDisposable
{
    readonly (IUIStringMapper, IPopupStringMapper) before = (StringAccessor.UI, StringAccessor.Popup);

    public void Dispose() => (StringAccessor.UI, StringAccessor.Popup, StringAccessor.IsOpened) = (before.Item1, before.Item2, false);

    [Fact]
    public void Are_there_once_their_tables_are_loaded()
    {
        using var folder = new TestFolder();
        Directory.CreateDirectory(folder.File("String"));
        // The first HELLO row wins although its key has a leading space, so keys are trimmed
        // before duplicates are dropped.
        File.WriteAllText(folder.File("String/ui_strings_cn.csv"), "id,text_KR\n HELLO,Hello {0}\\nthere\nHELLO,Twice\n");
        File.WriteAllText(folder.File("String/popup_strings_cn.csv"), "id,title_KR,text_KR,button_1,button_2\nASK,Sure?,,Yes,\nDEFAULT_BUTTON_TEXT,,,OK,Cancel\n");
        new VLMStringManager().Load(new(TableForm.Texts, folder.Path));

        Assert.Equal(("Hello you\nthere", ""), ("HELLO".UiLocalize("you"), "NOBODY".UiLocalize()));
        var words = StringAccessor.Popup.GetPopupString("ASK");
        // ASK has no second button, so Cancel comes from DEFAULT_BUTTON_TEXT.
        Assert.Equal(("Sure?", "Yes", "Cancel"), (words.Title, words.PositiveButtonText, words.NegativeButtonText));
        Assert.Equal("", StringAccessor.Popup.GetTitle("NOBODY"));
    }
}
