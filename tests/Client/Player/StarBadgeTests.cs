/*
 * Checks when the badges for improvements, awakening and finished lessons appear and disappear,
 * and how local notifications are reserved for lessons. A badge compares the current situation
 * with what the player has seen: the Apply methods store the seen counts, and
 * EvaluateCharacterTicker compares again. Tests therefore change the stars, evaluate, and then
 * read the badge by name. Lesson tests move the fixture's clock instead of waiting.
 */
using Orrik.Foundation;
using static Velmora.Tests.PlayerFixture;
using static Velmora.Tests.StarFixture;

namespace Velmora.Tests;

public sealed class StarBadgeTests : IDisposable
{
    readonly StarFixture fixture = new();

    VLUCharacterManager Stars => fixture.Stars;

    public void Dispose() => fixture.Dispose();

    /// <summary>
    /// Evaluates right after adding, so that the badges already reflect the new star when a test
    /// reads them.
    /// </summary>
    void Add(int id, int invenId)
    {
        Stars.AddCharacter(id, invenId, fromGacha: false);
        Stars.EvaluateCharacterTicker();
    }

    [Fact]
    public void A_badge_appears_when_more_stars_can_grow_than_the_player_has_seen()
    {
        // Two equal stars can each serve as material for the other, so both can grow.
        fixture.SetStars(CreateStar(), CreateStar());
        Assert.True(IsBadgeVisible("ENHANCE_NEW") && IsBadgeVisible("MANAGEMENT_NEW"));
        // Stores the current count as seen; the evaluation that follows then hides the badge.
        Stars.ApplyStatUpHolderCount();
        Stars.EvaluateCharacterTicker();
        Assert.False(IsBadgeVisible("MANAGEMENT_NEW"));

        // The third equal star raises the number that can grow above the two already seen.
        Add(Vocal, 10);
        Assert.True(IsBadgeVisible("ENHANCE_NEW"));
        // When a star leaves, the remaining improvements count as seen.
        Stars.RemoveCharacter(10);
        Stars.EvaluateCharacterTicker();
        Assert.False(IsBadgeVisible("ENHANCE_NEW"));
        // No further star can grow, but there is more material for it.
        Add(Material, 11);
        Assert.True(IsBadgeVisible("ENHANCE_NEW"));
    }

    [Fact]
    public void A_locked_star_room_has_no_badges()
    {
        fixture.MenuState = MenuState.ST_LOCK;
        // These stars would cause badges in an open room: they are duplicates, and the last one
        // has the maximum level of grade 1.
        fixture.SetStars(CreateStar(), CreateStar(), CreateStar(level: 12));
        Assert.False(IsBadgeVisible("MANAGEMENT_NEW"));
        Assert.Empty(GameStateManager.Instance.GetState<StatUpTickerCountHolder>().StarInvedIdBool);
    }

    [Fact]
    public void Awakening_requires_items_and_gold()
    {
        // The cost tables ask for three of item 7 and 500 gold for a VOCAL star of grade 1. There
        // is no cost row for SUPPORT, so only the first star is listed.
        fixture.SetStars(CreateStar(), CreateStar(Support));
        Assert.Equal(
            [Vocal],
            fixture.Awakening.LoadAwakableCharacterDataList().Select(static star => star.CharacterBase!.Id)
        );
        fixture.Items.AddItem(7, 3);
        // The items alone are not enough while the gold is missing.
        Assert.False(fixture.Awakening.IsAvailableAwake(1));
        fixture.Account.AddGold(500);
        // Star 2 is the Support star, and no star has inventory ID 9.
        Assert.True(
            fixture.Awakening.IsAvailableAwake(1)
                && !fixture.Awakening.IsAvailableAwake(2)
                && !fixture.Awakening.IsAvailableAwake(9)
        );
        Stars.EvaluateCharacterTicker();
        Assert.True(IsBadgeVisible("AWAKENING_SCENE"));
        Stars.awakeUpCharacter(1);
        Assert.False(fixture.Awakening.IsAvailableAwake(1));
    }

    [Fact]
    public void Completed_lessons_are_announced_once_and_keep_their_badge()
    {
        fixture.SetStars(CreateStar(), CreateStar());
        // Marks the possible improvements as seen, so that MANAGEMENT_NEW depends only on the
        // lessons below.
        Stars.ApplyAllHolderCount();
        Stars.EvaluateCharacterTicker();
        Stars.SetTrainingEndDate(1, ServerTimeHelper.GetTime().AddSeconds(100).FormatDateTime());
        Stars.SetTrainingEndDate(2, "soon"); // An invalid date is ignored.
        Assert.False(Stars.CheckTrainingComplete(showToast: true));
        Stars.ReserveLocalPush();
        // Only star 1 has a valid end date, so there is one notification, with key 500 and a delay
        // of 100 seconds.
        Assert.Equal([(500, 100)], fixture.UI.Pushes.Select(static push => (push.Key, push.Value.Seconds)));

        fixture.Advance(99.5);
        // Tuple elements are evaluated from left to right: the first call announces the lesson,
        // the second finds nothing new.
        Assert.Equal(
            (true, false),
            (Stars.CheckTrainingComplete(showToast: true), Stars.CheckTrainingComplete(showToast: true))
        );
        Assert.Single(fixture.UI.Shown);
        // The badge outlives the announcement and goes away only when the completed lesson is
        // removed.
        Assert.True(IsBadgeVisible("SCHEDULE_NEW"));
        Stars.RemoveTrainingComplete(1);
        Assert.False(IsBadgeVisible("MANAGEMENT_NEW") || Stars.ContainsCompleteList(1));
    }

    [Fact]
    public void Lessons_of_up_to_100_stars_have_notifications_which_can_be_canceled_after_a_restart()
    {
        var end = ServerTimeHelper.GetTime().AddHours(1).FormatDateTime();
        // With 120 stars, 20 exceed the limit; the 100 notifications use the keys 500 to 599.
        var stars = Enumerable.Range(0, 120).Select(static _ => CreateStar()).ToArray();
        foreach (var star in stars)
            star.StaffTrainingEndDate = end;
        fixture.SetStars(stars);
        Stars.ReserveLocalPush();
        Assert.Equal(
            (100, 500, 599),
            (fixture.UI.Pushes.Count, fixture.UI.Pushes.Keys.First(), fixture.UI.Pushes.Keys.Last())
        );
        // Canceling must work without the stars that reserved the notifications, so the list is
        // emptied first.
        Stars.SetCharacterList([]);
        Stars.CancelLocalPush();
        Assert.Empty(fixture.UI.Pushes);
    }
}
