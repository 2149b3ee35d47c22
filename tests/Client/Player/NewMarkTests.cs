using Orrik.Foundation;
using Orrik.Host;

namespace Velmora.Tests;

public sealed class NewMarkTests : IDisposable
{
    int changes;

    public NewMarkTests() => StartAfresh(forget: true);

    public void Dispose()
    {
        NewMaker.song.SetOnChangeEvent(null);
        StartAfresh(forget: true);
    }

    static void StartAfresh(bool forget)
    {
        GameStateManager.Instance.Close();
        GameStateManager.Restart();
        if (forget)
            Machine.Preferences = new MemoryPreferences();
    }

    [Fact]
    public void Marks_outlive_a_restart_unless_all_local_data_goes()
    {
        NewMaker.song.SetOnChangeEvent(() => changes++);
        NewMaker.song.SetIsNew(5, true);
        NewMaker.song.SetIsNew(5, true);
        NewMaker.song.SetIsNew(6, false);
        NewMaker.menuContents.SetIsNew("SHOP", true);
        Assert.Equal((3, 1), (changes, NewMaker.song.Ids.Count));

        StartAfresh(forget: false);
        Assert.True(NewMaker.song.IsNew(5) && NewMaker.menuContents.IsNew("SHOP"));

        StartAfresh(forget: true);
        Assert.False(NewMaker.song.HasNew() || NewMaker.menuContents.HasNew());
        NewMaker.song.SetIsNew(7, true); // doesn't bring the old ones back
        StartAfresh(forget: false);
        Assert.Equal([7], GameStateManager.Instance.GetState<NewMaker.NewSongMarker>().Ids);
    }

    [Fact]
    public void The_story_keeps_its_marks_by_chapter()
    {
        NewMaker.mainStory.SetIsNew(1, 101, true);
        NewMaker.mainStory.SetIsNew(1, 102, true);
        NewMaker.mainStory.SetIsNew(2, 201, true);
        NewMaker.mainStory.SetIsNew(3, 301, true);
        NewMaker.mainStory.SetIsNew(3, 301, false);
        Assert.Equal("1-101,102|2-201", NewMaker.mainStory.SerializedNewQuestIds);

        StartAfresh(forget: false);
        Assert.True(NewMaker.mainStory.IsNew(1, 102) && NewMaker.mainStory.HasNew(2));
        Assert.False(NewMaker.mainStory.HasNew(3) || NewMaker.mainStory.HasNew(0));
    }

    [Theory]
    [InlineData("1-5|1-6", true, false)]
    [InlineData("x-5|1-5,y|1-6", false, true)]
    [InlineData("-1-5||1-6", false, true)]
    public void A_damaged_piece_takes_no_others_with_it(string text, bool five, bool six)
    {
        new NewMainStoryMarker { SerializedNewQuestIds = text }.Save();
        StartAfresh(forget: false);
        Assert.Equal((five, six), (NewMaker.mainStory.IsNew(1, 5), NewMaker.mainStory.IsNew(1, 6)));
    }

    [Fact]
    public void A_counted_mark_goes_when_it_was_taken_off_as_often_as_it_was_set()
    {
        var marks = new NewMarkCounter<int>("NEW_");
        marks.Set(5, true);
        marks.Set(5, true);
        marks.Set(5, false);
        Assert.Equal((true, false), (marks.IsNew(5), marks.IsNew(6)));
        marks.Set(5, false);
        Assert.False(Machine.Preferences.Has("NEW_5"));
    }

    [Fact]
    public void News_that_was_answered_does_not_come_again()
    {
        var news = GameStateManager.Instance.GetState<NewContentsState>();
        news.SetId(4);
        StartAfresh(forget: false);
        Assert.True(GameStateManager.Instance.GetState<NewContentsState>().GetId(4));
    }
}
