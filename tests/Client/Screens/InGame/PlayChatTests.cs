using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora.Tests;

public sealed class PlayChatTests
{
    /// <summary>Blurring the play and updating the notices would cost time during the song.</summary>
    [Fact]
    public void The_chat_does_not_blur_the_play_and_does_not_update_its_notices()
    {
        using var fixture = new InGameFixture();
        fixture.Start(StageSubModeType.Quick_Normal);
        var chat = ChatPopup.Create(new());
        fixture.Advance();
        Assert.Null(chat.Object.FindInChildren<BlurredScreen>(includeInactive: true));
        var notices = chat.Object.FindInChildren<ChatNoticeTextArea>()!;
        uint endTime = (uint)ServerTimeHelper.GetUnixTime() + 5;
        notices.AddNotice(new(Id: 9, Type: 'C', StartTime: 0, endTime, "Soon"));
        fixture.Advance(21); // Otherwise, the notices are updated every ten seconds.
        Assert.Contains("Soon", notices.Object.FindAllInChildren<Label>().Select(static label => label.Text));
    }
}
