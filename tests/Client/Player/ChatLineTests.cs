/*
 * Builds chat line objects directly, without a chat manager, and compares their two markup
 * strings, ChatString and PreviewString, after Markup.Strip has been applied. Links are checked in
 * the raw markup instead: FindLinks takes out their targets, and ChatLink.Parse turns a target
 * into a record that is compared by value. Lines that announce a star share the Star property,
 * which asks the fixture's character manager for a dummy star.
 */
using System.Text.RegularExpressions;
using Orrik.Host;

namespace Velmora.Tests;

/// <summary>Tests the texts of chat lines, their previews and the links in them.</summary>
public sealed class ChatLineTests : IDisposable
{
    const int Kit = 146;

    readonly PlayerFixture fixture = new();

    public void Dispose() => fixture.Dispose();

    /// <summary>
    /// The numbers all differ, so two levels that are mixed up on the way into a link show up in
    /// the comparison with StarLink. Each access asks the manager again.
    /// </summary>
    CharacterData Star =>
        fixture.Player.CharacterManager.GetDummyGradeCharacterData(
            Kit,
            6,
            awaken: true,
            costumeId: 3,
            level: 60,
            skillLevel: 5,
            statUpLevel: 9,
            superStatUpLevel: 2,
            typeLevel: 4
        );

    [Fact]
    public void Every_line_has_a_full_text_and_a_preview()
    {
        // The name comes from the loaded tables, so the expected texts follow a change of the game
        // data.
        string name = Star.CharacterBase!.Name;
        // csharpier-ignore
        (ChatContextBase Line, string Whole, string Short)[] lines =
        [
            (new RawChattingContext("Hello"), "Hello", "Hello"),
            (new ChattingNoticeContext("Careful"), "Careful", "Careful"),
            (new ChattingContext("Ivy", 5, "Hi"), "Ivy\nHi", "Ivy\nHi"),
            (new ChattingMyContext("Lumi", "Hi"), "Hi", "Lumi\nHi"),
            (new ChattingPrivateSendContext("Ivy", 5, "Hi"), "To Ivy\nHi", "To Ivy\nHi"),
            (new ChattingPrivateReceiveContext("Ivy", 5, "Hi"), "Ivy whispers\nHi", "Ivy whispers\nHi"),
            (new ChattingConnectNotifyContext(ClientAuthInfo.NationType.CN, 5), "You joined channel CN-5", "Channel CN-5"),
            (new ChattingDisconnectNotifyContext(), "You left the channel.", "Chat is offline"),
            (new GetCharacterContext("Ivy", 5, Star), $"Ivy cast ★6 {name}!", $"Ivy cast ★6 {name}!"),
            (new GetCharacterAwakenContext("Ivy", 5, Star), $"Ivy awakened ★6 {name}!", $"Ivy awakened ★6 {name}!"),
            (new GetGrade6CharacterContext("Ivy", 5, Star), $"Ivy raised ★5 {name} to grade 6!", $"Ivy raised ★5 {name} to grade 6!"),
            (new Upgrade9CharacterContext("Ivy", 0, Star), $"Ivy gave ★6 {name} every boost there is!", $"Ivy gave ★6 {name} every boost there is!"),
            (new UpgradeSuperStatUp9CharacterContext("Ivy", 0, Star), $"Ivy boosted ★6 {name} to SUPER +9!", $"Ivy boosted ★6 {name} to SUPER +9!"),
        ];
        Assert.All(
            lines,
            static line =>
                Assert.Equal(
                    (line.Whole, line.Short),
                    (Markup.Strip(line.Line.ChatString), Markup.Strip(line.Line.PreviewString))
                )
        );
        // The sender ID 5 gives some of these lines a link in the full text, but the preview must
        // not have any.
        Assert.All(lines, static line => Assert.Empty(FindLinks(line.Line.PreviewString)));
    }

    /// <summary>
    /// Nicknames and messages appear exactly as the players have written them, and never become links.
    /// </summary>
    [Theory]
    [InlineData("[[u]url=user|1|]x")]
    [InlineData("[url=url|http://x][u]x")]
    [InlineData("{0} {1}")]
    [InlineData("星光 😀")]
    [InlineData("|a|\\n")]
    public void Markup_written_by_players_is_shown_literally(string text)
    {
        // The text serves as nickname and as message wherever a line takes both, so each place has
        // to escape it.
        ChatContextBase[] lines =
        [
            new ChattingContext(text, 5, text),
            new ChattingPrivateSendContext(text, 5, text),
            new ChattingPrivateReceiveContext(text, 5, text),
            new GetCharacterContext(text, 5, Star),
            new ChattingMyContext(text, text),
        ];
        foreach (var line in lines)
        {
            // Strip may remove the markup that the line itself adds, but the brackets typed by the
            // player have to survive it.
            Assert.Contains(text, Markup.Strip(line.ChatString));
            Assert.Contains(text, Markup.Strip(line.PreviewString));
            Assert.Equal(
                line switch
                {
                    ChattingMyContext => 0,
                    GetCharacterContext => 2,
                    _ => 1,
                },
                FindLinks(line.ChatString).Length
            );
        }
        // The link contains the message, because a report about the player quotes it.
        Assert.Equal(new UserLink(5, text), ChatLink.Parse(FindLinks(lines[0].ChatString)[0]));
    }

    [Fact]
    public void The_link_to_a_star_contains_the_state_of_the_star()
    {
        // Announcements about the player's own stars have the sender ID 0, so they contain no link to a player.
        string[] links = FindLinks(new GetCharacterContext("Ivy", 0, Star).ChatString);
        // Assert.Single also fails if a link to the player is present beside the one to the star.
        Assert.Equal(
            new StarLink(
                Kit,
                Grade: 6,
                Awaken: true,
                CostumeId: 3,
                Level: 60,
                SkillLevel: 5,
                StatUpLevel: 9,
                TypeLevel: 4,
                SuperStatUpLevel: 2
            ),
            ChatLink.Parse(Assert.Single(links))
        );
    }

    /// <summary>
    /// The expected text is that of the record, and a null result is formatted as an empty string.
    /// The message of a user link is transferred encoded: SGk= is read as Hi, a missing message as
    /// empty text, and a message that cannot be decoded makes the whole link invalid. The longest
    /// star link has the values of Star, but its last field is not a number.
    /// </summary>
    [Theory]
    [InlineData("url|https://velmora.example/a", "PageLink { Address = https://velmora.example/a }")]
    [InlineData("webview|NEWS", "WebViewLink { Type = NEWS }")]
    [InlineData("user|7|SGk=", "UserLink { Guid = 7, Message = Hi }")]
    [InlineData("user|7", "UserLink { Guid = 7, Message =  }")]
    [InlineData("user|0|", "")]
    [InlineData("user|7|no code", "")]
    [InlineData("character|146", "")]
    [InlineData("character|146|6|1|3|60|5|9|4|x", "")]
    [InlineData("party|3", "")]
    [InlineData(null, "")]
    public void Only_valid_links_are_read(string? link, string expected) =>
        Assert.Equal(expected, $"{ChatLink.Parse(link)}");

    /// <summary>
    /// The group ends at the first closing bracket, and the targets are returned in the order in
    /// which they occur in the line.
    /// </summary>
    static string[] FindLinks(string line) =>
        [.. Regex.Matches(line, @"\[url=([^\]]*)\]").Select(static link => link.Groups[1].Value)];
}
