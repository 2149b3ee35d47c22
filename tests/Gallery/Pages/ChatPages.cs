/*
 * Fills a chat with sample lines and shows popups on it, along with the channel selection and the
 * report form. Each page hands PopupPage a static function that builds its popup. Both chat pages
 * go through SampleChat.Open, where the order counts: connect, store the history, create the
 * ticker and popup, subscribe, then receive one more line.
 */
using Orrik.Host;

namespace Velmora.Gallery;

/// <summary>The chat with messages of every kind. New messages also appear in the ticker.</summary>
sealed class ChatPage() : PopupPage(static () => SampleChat.Open(new()));

/// <summary>The chat while the player whispers to a friend.</summary>
sealed class WhisperPage()
    : PopupPage(static () =>
        SampleChat.Open(
            new()
            {
                IsWhisperMode = true,
                WhisperTargetGuid = 1_000_000_001,
                WhisperTargetNickname = "Juniper",
            }
        )
    );

static class SampleChat
{
    public static void Open(ChatPopupParam param)
    {
        var chat = OfflineChat.Connect();
        chat.ReceiveChat("Theo", 7, "New best on Tide of Gold!");
        chat.ReceiveNotifyGetCharacter(8, "Ada", 3);
        // The message ends in nested brackets: taking out the inner [u] would leave [url=x], so it
        // shows how the chat treats tags typed by a player.
        chat.ReceiveChat(
            "Mochi",
            9,
            "Who is up for a duel? Hard songs only, and nobody laughs at my slides. [[u]url=x]"
        );
        chat.Chat("Give me five minutes!");
        chat.ReceiveNotifyRaiseCharacter(
            senderGuid: 9,
            senderNick: "Mochi",
            characterBaseId: 1,
            VLUChatManager.StarAchievement.GradeUp,
            grade: 6,
            awaken: true,
            costumeId: 2,
            level: 1,
            skillLevel: 1,
            statUpLevel: 0,
            typeLevel: 0,
            superStatUpLevel: 0
        );
        chat.ReceivePrivateChat("Ada", 8, "Shall we tour together? I'll send Pearl.");
        chat.PrivateChat(8, "Ada", "Yes! The bus leaves at eight.");
        if (param.IsWhisperMode)
        {
            // This returns a string with the name in it, so it can stand in the same raw line as
            // the links.
            string star = ChatCharacterContextBase.MakeTouchCharacterName("Pearl", 3, 5);
            chat.Add(
                new RawChattingContext(
                    "[url=url|https://velmora.example/][u]Our page[/u][/url], "
                        + $"[url=webview|NEWS][u]news[/u][/url], and {star}"
                )
            );
        }
        var ticker = new ChatTicker().At(Screen.Width / 2 - 400, Screen.Height / 2 - 60);
        ChatPopup.Create(param).Object.With(ticker);
        // The callback can still run after the ticker is destroyed, hence the check. Line breaks
        // become spaces to keep the preview on one line.
        chat.RegisterChatSubscriber(line =>
        {
            if (ticker.IsAlive)
                ticker.UpdateMessage(line.PreviewString.Replace('\n', ' '));
        });
        // This comes after the subscription, so that the callback above has a line to pass on.
        chat.ReceiveChat("Theo", 7, "Wait for me!");
    }
}

/// <summary>The selection of a channel. Three nations have channels.</summary>
sealed class ChannelPage()
    : PopupPage(static () =>
    {
        var popup = ChatChannelSelectPopup.Create(10, 10, static _ => { });
        /// <summary>
        /// The |= keeps a nation on if the popup has already turned it on.
        /// </summary>
        foreach (var nation in popup.ChatNationObjects)
            nation.IsOn |= nation.Nation is ClientAuthInfo.NationType.KR or ClientAuthInfo.NationType.JP;
        return popup;
    });

sealed class ReportPage()
    : PopupPage(static () =>
        ChatReportPopup.Create(
            new()
            {
                TargetGuid = 5,
                TargetNickname = "Grumble",
                ChatMessage = "Your singing is worse than my goat's.",
            }
        )
    );
