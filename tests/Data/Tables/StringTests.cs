/*
 * Checks the texts of screens and popups, and the smaller tables for insults, notices, mail
 * titles, tips, errors and nicknames. Loading a VLMStringManager also makes its texts available
 * through the static StringAccessor and UiLocalize, so a later manager affects what they return.
 * The tests that load in steps replace the static TableSource.Current, run the enumerator to its
 * end and restore the source in a finally block.
 */
using Orrik.Foundation;
using Velmora.Data;

namespace Velmora.Tests;

public class StringTests
{
    [Fact]
    public void Texts_of_screens_and_popups_are_available_after_opening_the_string_table()
    {
        using var folder = new TestFolder();
        TestTables.Write(
            folder,
            "String/ui_strings_cn",
            "id,text_KR\n GREETING ,Hello {0}!\\nWelcome\nGREETING,Late\nBROKEN,{0} of {\n"
        );
        TestTables.Write(
            folder,
            "String/popup_strings_cn",
            "id,title_KR,text_KR,button_1,button_2\nLEAVE,Leave?,,Go,\nDEFAULT_BUTTON_TEXT,,,OK,Cancel\n"
        );
        var source = TableSource.Current;
        try
        {
            TableSource.Current = new(TableFormat.Csv, folder.Path);
            for (var steps = VL2DataManager.OpenStringTable(); steps.MoveNext(); ) { }

            Assert.Equal("Hello Mira!\nWelcome", "GREETING".UiLocalize("Mira"));
            // Without arguments the text is not formatted, so {0} stays.
            Assert.Equal("Hello {0}!\nWelcome", "GREETING".UiLocalize());
            // A broken format is returned as it stands instead of throwing an error.
            Assert.Equal("{0} of {", "BROKEN".UiLocalize(1));
            Assert.Equal("", "UNKNOWN".UiLocalize(1));
            var leave = StringAccessor.Popup.GetPopupString("LEAVE");
            Assert.Equal(("Leave?", "Go", "Cancel"), (leave.Title, leave.PositiveButtonText, leave.NegativeButtonText));
            // The default button text is only for known popups; an unknown one gives an empty
            // text.
            Assert.Equal("", StringAccessor.Popup.GetPositiveButtonText("UNKNOWN"));
        }
        finally
        {
            TableSource.Current = source;
        }
    }

    [Fact]
    public void Missing_texts_are_replaced_by_those_of_another_language()
    {
        var strings = new VLMStringManager().With(
            ("String/ui_strings_cn", "id,text_KR\nHERE,here\n"),
            ("String/popup_strings_cn", "id,text_KR,button_1\nDEFAULT_BUTTON_TEXT,,OK\n")
        );
        // HERE is already loaded and keeps its text, so only missing keys are filled in.
        strings.FallbackProcess(
            [new() { Id = "HERE", Text = "there" }, new() { Id = "THERE", Text = "there" }],
            [new() { Id = "BOX", Text = "{{there}}" }]
        );
        Assert.Equal(("here", "there"), ("HERE".UiLocalize(), "THERE".UiLocalize()));
        // Even an empty argument list causes formatting, which turns doubled braces into single
        // ones. BOX has no button text and gets the loaded default.
        Assert.Equal(
            ("{there}", "OK"),
            (StringAccessor.Popup.GetText("BOX", []), StringAccessor.Popup.GetPositiveButtonText("BOX"))
        );
    }

    /// <summary>
    /// Longer words take precedence, otherwise "Badly" would end as "●●●ly". In "bbadad", masking
    /// "bad" yields "b●●●ad", which is itself a listed word, so the masked text has to be searched
    /// again. Letter case is ignored, and the empty entry must not match anything.
    /// </summary>
    [Theory]
    [InlineData("Badly bad", "●●●●● ●●●")]
    [InlineData("badlybadly", "●●●●●●●●●●")]
    [InlineData("A ToAd, a bad TOAD", "A ●●●●, a ●●● ●●●●")]
    [InlineData("Nothing here ●", "Nothing here ●")]
    [InlineData("bbadad", "●●●●●●")]
    public void Insults_are_masked(string text, string expected)
    {
        var strings = new VLMStringManager().With(
            ("String/insult_words_cn", "insult_words\nbad\n Badly \n●●\n\"\"\ntoad\nb●●●ad\n")
        );
        // CheckForInsult must return true exactly when masking changes the text.
        Assert.Equal((expected, text != expected), (strings.ReplaceInsult(text), strings.CheckForInsult(text)));
    }

    /// <summary>
    /// Version 2.0.1 includes the rows of 2.0 but not of 2.1, ordered by sequence. Rows with status
    /// N are dropped before duplicate ids, otherwise Hidden would displace Early. Again loses to
    /// Early, the first remaining row with id 2.
    /// </summary>
    [Fact]
    public void Notices_of_a_version_are_also_shown_for_its_patch_versions()
    {
        var strings = new VLMStringManager().With(
            (
                "String/new_contents_strings_cn",
                "id,version,sequence,title,status\n1,2.0,3,Late,Y\n2,2.0.1,1,Hidden,N\n2,2.0.1,2,Early,Y\n2,2.0.1,1,Again,Y\n3,2.1,1,Other,Y\n4,7,1,Whole,Y\n"
            )
        );
        Assert.Equal(["Early", "Late"], strings.GetNewContentsStringList("2.0.1").Select(row => row.Title));
        Assert.Equal(["Whole"], strings.GetNewContentsStringList("7").Select(row => row.Title));
    }

    [Fact]
    public void Mail_titles_loading_tips_and_error_texts_are_found_or_have_a_default()
    {
        var strings = new VLMStringManager().With(
            ("String/MailTitlePack_cn", "KEY,TEXT\nGIFT,A gift\n"),
            ("String/loading_tip_strings_cn", "type,text_KR\nSOLO,Breathe\nSOLO,Breathe\n"),
            ("String/svc_popup_strings", "error_id,popup_string_key\nSVC.1,TIMEOUT\n")
        );
        // A title that is not a key is returned unchanged.
        Assert.Equal(
            ("A gift", "Hello"),
            (strings.SwitchCustomMailTitle("GIFT"), strings.SwitchCustomMailTitle("Hello"))
        );
        // Both SOLO rows have the same text, so the result does not depend on which one is chosen.
        Assert.Equal(
            ("Breathe", ""),
            (strings.GetLoadingTipString(LoadingTipType.Solo), strings.GetLoadingTipString(LoadingTipType.GhostPvp))
        );
        Assert.Equal(("TIMEOUT", ""), (strings.GetPopupStringKey("SVC.1"), strings.GetPopupStringKey("SVC.2")));
    }

    /// <summary>
    /// In the null case there is no file: loading must still finish and call back, and the nickname
    /// stays empty.
    /// </summary>
    [Theory]
    [InlineData("id,nickname\n1,Comet\n2,Nova\n", "Comet")]
    [InlineData("id,nickname\n1,Comet\n", "Comet")]
    [InlineData(null, "")]
    public void Recommended_nicknames_are_loaded_on_demand(string? text, string expected)
    {
        using var folder = new TestFolder();
        if (text != null)
            TestTables.Write(folder, "String/nicknames_recommend", text);
        var source = TableSource.Current;
        TableSource.Current = new(TableFormat.Csv, folder.Path);
        try
        {
            var strings = new VLMStringManager();
            // Creating the manager loads no nicknames, so the answer is empty until the steps
            // below have run.
            Assert.Equal("", strings.GetRandomNickname());
            bool called = false;
            for (var steps = strings.CR_LoadNicknameRecommendString(() => called = true); steps.MoveNext(); ) { }
            Assert.True(called);
            Assert.Equal(expected, strings.GetRandomNickname());
        }
        finally
        {
            TableSource.Current = source;
        }
    }
}
