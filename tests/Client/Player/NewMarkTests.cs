using Orrik.Foundation;
using Orrik.Host;

namespace Velmora.Tests;

public sealed class NewMarkTests : IDisposable
{
    int changes;

    public NewMarkTests() => Restart(deletePreferences: true);

    public void Dispose()
    {
        NewMaker.song.SetOnChangeEvent(null);
        Restart(deletePreferences: true);
    }

    static void Restart(bool deletePreferences)
    {
        GameStateManager.Instance.Close();
        GameStateManager.Restart();
        if (deletePreferences)
            Platform.Preferences = new MemoryPreferences();
    }

    [Fact]
    public void Marks_are_kept_after_a_restart_unless_all_local_data_is_deleted()
    {
        NewMaker.song.SetOnChangeEvent(() => changes++);
        NewMaker.song.SetIsNew(5, true);
        NewMaker.song.SetIsNew(5, true);
        NewMaker.song.SetIsNew(6, false);
        NewMaker.menuContents.SetIsNew("SHOP", true);
        Assert.Equal((3, 1), (changes, NewMaker.song.Ids.Count));

        Restart(deletePreferences: false);
        Assert.True(NewMaker.song.IsNew(5) && NewMaker.menuContents.IsNew("SHOP"));

        Restart(deletePreferences: true);
        Assert.False(NewMaker.song.HasNew() || NewMaker.menuContents.HasNew());
        // Setting another mark doesn't restore the deleted ones.
        NewMaker.song.SetIsNew(7, true);
        Restart(deletePreferences: false);
        Assert.Equal([7], GameStateManager.Instance.GetState<NewMaker.NewSongMarker>().Ids);
    }

    [Fact]
    public void The_marks_of_the_story_are_stored_by_chapter()
    {
        NewMaker.mainStory.SetIsNew(1, 101, true);
        NewMaker.mainStory.SetIsNew(1, 102, true);
        NewMaker.mainStory.SetIsNew(2, 201, true);
        NewMaker.mainStory.SetIsNew(3, 301, true);
        NewMaker.mainStory.SetIsNew(3, 301, false);
        Assert.Equal("1-101,102|2-201", NewMaker.mainStory.SerializedNewQuestIds);

        Restart(deletePreferences: false);
        Assert.True(NewMaker.mainStory.IsNew(1, 102) && NewMaker.mainStory.HasNew(2));
        Assert.False(NewMaker.mainStory.HasNew(3) || NewMaker.mainStory.HasNew(0));
    }

    [Theory]
    [InlineData("1-5|1-6", true, false)]
    [InlineData("x-5|1-5,y|1-6", false, true)]
    [InlineData("-1-5||1-6", false, true)]
    public void An_invalid_entry_does_not_affect_the_others(string text, bool isFirstNew, bool isSecondNew)
    {
        new NewMainStoryMarker { SerializedNewQuestIds = text }.Save();
        Restart(deletePreferences: false);
        Assert.Equal((isFirstNew, isSecondNew), (NewMaker.mainStory.IsNew(1, 5), NewMaker.mainStory.IsNew(1, 6)));
    }

    [Fact]
    public void A_counted_mark_is_removed_when_it_has_been_cleared_as_often_as_it_was_set()
    {
        var marks = new NewMarkCounter<int>("NEW_");
        marks.Set(5, true);
        marks.Set(5, true);
        marks.Set(5, false);
        Assert.Equal((true, false), (marks.IsNew(5), marks.IsNew(6)));
        marks.Set(5, false);
        Assert.False(Platform.Preferences.Has("NEW_5"));
    }

    [Fact]
    public void A_flag_is_stored_and_reports_only_changes()
    {
        var marker = new TestMarker();
        marker.SetOnChangeEvent(() => changes++);
        marker.SetFlag(true);
        marker.SetFlag(true);
        Assert.Equal((1, true), (changes, new TestMarker().GetFlag()));
    }

    sealed class TestMarker : NewMaker.NewMarkerByFlag;

    [Fact]
    public void Notices_that_the_player_has_seen_are_remembered_after_a_restart()
    {
        var news = GameStateManager.Instance.GetState<NewContentsState>();
        news.SetId(4);
        Restart(deletePreferences: false);
        Assert.True(GameStateManager.Instance.GetState<NewContentsState>().GetId(4));
    }
}
