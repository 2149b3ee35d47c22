using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora.Tests;

public sealed class PlayChatTests
{
    /// <summary>Nothing may take time there: the play isn't blurred, and the notices stay as they are.</summary>
    [Fact]
    public void The_chat_over_a_play_leaves_it_alone()
    {
        using var world = new InGameWorld();
        world.Begin(StageSubModeType.Quick_Normal);
        var chat = ChatPopup.Create(new());
        world.Pass();
        Assert.Null(chat.Object.Below<BlurredScreen>(inactive: true));
        var notices = chat.Object.Below<ChatNoticeTextArea>()!;
        notices.AddNotice(new(9, 'C', 0, (uint)ServerTimeHelper.GetUnixTime() + 5, "Soon"));
        world.Pass(21);
        Assert.Contains("Soon", notices.Object.AllBelow<Label>().Select(static label => label.Text));
    }
}
