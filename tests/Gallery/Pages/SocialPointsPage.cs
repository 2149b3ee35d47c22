/*
 * Fills a SocialPointPage with six sample mails. They pass through the player's MailManager, which
 * turns them into the list that the widget takes, and the sample game is disposed with the page.
 */
using Velmora.Data;

namespace Velmora.Gallery;

/// <summary>The mails with the friendship points of a day, which can't be claimed one by one.</summary>
sealed class SocialPointsPage : Page
{
    const int FriendshipPoints = 6;

    readonly SampleGame game = new();

    protected override void Build()
    {
        var page = new SocialPointPage(1144, 544);
        Object.With(new NightSky(), Card(1200, 600, page));
        // Amounts and times grow with the number: mail 1 has a reward of 10 and a RemainTime of
        // 40,000, mail 6 has 60 and 240,000. Both callbacks do nothing.
        page.OnPropertyChanged(
            game.Player.MailManager.GetMailDataList([
                .. Enumerable
                    .Range(1, 6)
                    .Select(static i => new UserMailItem
                    {
                        MailId = i,
                        Title = $"A greeting from friend {i}",
                        RewardType = RewardType.RT_ASSET,
                        RewardId = FriendshipPoints,
                        RewardValue = 10 * i,
                        ExpireDate = "20991231000000",
                        RemainTime = i * 40_000,
                    }),
            ]),
            static _ => { },
            static _ => { }
        );
    }

    protected override void Destroyed() => game.Dispose();
}
