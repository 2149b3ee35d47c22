using Orrik.Foundation;
using Velmora.Data;

namespace Velmora.Tests;

/// <summary>Replaces the texts of the game with a few others, written as "key,text", until it is disposed.</summary>
sealed class TestTexts : IDisposable
{
    readonly (IUIStringMapper UI, IPopupStringMapper Popup, bool IsOpened) previous = (
        StringAccessor.UI,
        StringAccessor.Popup,
        StringAccessor.IsOpened
    );

    public TestTexts(params string[] rows) =>
        new VLMStringManager().With(("String/ui_strings_cn", "id,text_KR\n" + string.Join('\n', rows)));

    public void Dispose() => (StringAccessor.UI, StringAccessor.Popup, StringAccessor.IsOpened) = previous;
}
